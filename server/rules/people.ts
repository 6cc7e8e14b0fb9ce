// What users can see of each other.
import { PostState } from '../../src/domain/circle'
import { MachineState } from '../../src/domain/machine'
import { SupplyState } from '../../src/domain/supply'
import { refuse } from '../core/on'
import type { Database } from '../core/database'
import { isVisible } from './workers'
import { worksPublished } from './works'

/** How many farm works, leases, machines and posts a user has published. */
export const publishedBy = (db: Database, id: string) => worksPublished(db, id) + [
  db.landLeases,
  db.machines.filter(one => ![MachineState.inReview, MachineState.rejected].includes(one.onState)),
  db.posts.filter(one => one.state === PostState.visible),
].flat().filter(one => one.createBy === id).length

/** Whether the user sells products, looks for farm work or gives advice. The pages for these show the phone number anyway. */
const offersService = (db: Database, id: string) =>
  [db.supplies.filter(one => one.productStatus === SupplyState.onSale), db.workers.filter(isVisible), db.experts].flat().some(one => one.createBy === id)

/** What everybody may see of a user. The phone number is only included if the user has published or offers something. */
export function publicPerson(db: Database, userId: unknown) {
  const { id, realname, avatar, phone } = db.users.find(one => one.id === userId) ?? refuse('该用户已注销')
  return { id, realname, avatar, phone: publishedBy(db, id) || offersService(db, id) ? phone : '' }
}
