import type { DrivingLicence } from '../../src/domain/licence'
import { removedOnClosing } from '../core/closing'
import { seed } from '../core/village'
import { people } from './users'

/** A driving licence, as its owner has filed it; of the first owners only the name is known. */
export type Licence = Partial<DrivingLicence> & { createBy: string }

declare module '../core/village' {
  interface Village {
    licences: Licence[]
  }
}

/** Who hires out machines has one; the neighbour and those who own none have not. */
const without: string[] = [people.neighbour.id, people.farmer.id, people.newcomer.id]

seed('licences', ({ users }) => users.filter(one => !without.includes(one.id)).map(one => ({ createBy: one.id, name: one.realname })))
removedOnClosing('licences')
