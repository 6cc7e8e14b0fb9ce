import type { DrivingLicence } from '../../src/domain/licence'
import { deletedWithAccount } from '../core/closing'
import { seed } from '../core/database'
import { people } from './users'

/** A user's driving licence. In the demo data only its name is set. */
type Licence = Partial<DrivingLicence> & { createBy: string }

declare module '../core/database' {
  interface Database {
    licences: Licence[]
  }
}

const usersWithoutLicence: string[] = [people.neighbour.id, people.farmer.id, people.newcomer.id]

seed('licences', ({ users }) => users.filter(one => !usersWithoutLicence.includes(one.id)).map(one => ({ createBy: one.id, name: one.realname })))
deletedWithAccount('licences')
