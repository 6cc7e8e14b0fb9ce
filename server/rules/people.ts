import { PostState } from '../../src/domain/circle'
import { MachineState } from '../../src/domain/machine'
import { SupplyState } from '../../src/domain/supply'
import { refuse } from '../core/on'
import type { Village } from '../core/village'
import { isFound } from './workers'
import { worksPublished } from './works'

/** How much of a person's has been out for everybody to see. */
export const publishedBy = (db: Village, id: string) => worksPublished(db, id) + [
  db.landLeases,
  db.machines.filter(one => ![MachineState.inReview, MachineState.rejected].includes(one.onState)),
  db.posts.filter(one => one.state === PostState.visible),
].flat().filter(one => one.createBy === id).length

/** What is offered elsewhere, with a way to call whoever offers it. */
const offers = (db: Village, id: string) =>
  [db.supplies.filter(one => one.productStatus === SupplyState.onSale), db.workers.filter(isFound), db.experts].flat().some(one => one.createBy === id)

/** What everybody may know of a person: whoever offers nothing is not to be called by strangers. */
export function publicPerson(db: Village, userId: unknown) {
  const { id, realname, avatar, phone } = db.users.find(one => one.id === userId) ?? refuse('该用户已注销')
  return { id, realname, avatar, phone: publishedBy(db, id) || offers(db, id) ? phone : '' }
}
