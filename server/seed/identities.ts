import type { IdentityRecord } from '../../src/domain/identity'
import { removedOnClosing } from '../core/closing'
import { seed } from '../core/village'
import { idCardOf } from './papers'

declare module '../core/village' {
  interface Village {
    /** one for each user with a verified identity */
    identities: IdentityRecord[]
  }
}

seed('identities', ({ users }) => users.filter(one => one.verified).map(user => ({
  userId: user.id, cardFront: '/documents/id-front.svg', cardOpposite: '/documents/id-back.svg', ...idCardOf(user),
})))
removedOnClosing('identities', 'userId')
