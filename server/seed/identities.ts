import type { IdentityRecord } from '../../src/domain/identity'
import { deletedWithAccount } from '../core/closing'
import { seed } from '../core/database'
import { idCardOf } from './papers'

declare module '../core/database' {
  interface Database {
    /** one for each user with a verified identity */
    identities: IdentityRecord[]
  }
}

seed('identities', ({ users }) => users.filter(one => one.verified).map(user => ({
  userId: user.id, cardFront: '/documents/id-front.svg', cardOpposite: '/documents/id-back.svg', ...idCardOf(user),
})))
deletedWithAccount('identities', 'userId')
