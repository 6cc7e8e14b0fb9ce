import { EnrolmentState } from '../../src/domain/enrolment'
import type { WorkerCv } from '../../src/domain/farmWork'
import { HireState } from '../../src/domain/hireOrder'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { hasPast, type Village } from '../core/village'
import { steady } from '../seed/places'

const { unpaid, cancelled, refunded } = SupplyOrderState

/** What a record had gathered before the village's first day. */
const before = (id: string, what: string, most: number, least = 0) =>
  (hasPast(id) ? Math.round(least + (most - least) * steady(id, what)) : 0)

export function addView(db: Village, id: string) {
  db.views.set(id, (db.views.get(id) ?? 0) + 1)
}

/** More people have looked than bought. */
export const viewsOf = (db: Village, id: string) => before(id, 'views', 900, 400) + (db.views.get(id) ?? 0)

/** How often a machine has been hired and has done its work. */
export const hiresDone = (db: Village, id: string) =>
  before(id, 'tasks', 60) + db.hireOrders.filter(one => one.machineryId === id && one.orderStatus === HireState.confirmed).length

/** How many pieces of a product have been paid for and kept. */
export const piecesSold = (db: Village, id: string) =>
  db.supplyOrders.filter(one => one.amId === id && ![unpaid, cancelled, refunded].includes(one.agriculturalOrderStatus))
    .reduce((sum, one) => sum + one.orderQuantity, before(id, 'sold', 400))

/** How many farm works a worker has done. */
export const worksDone = (db: Village, { id, createBy }: WorkerCv) =>
  before(id, 'tasks', 40) + db.enrolments.filter(one =>
    one.workerNumber === createBy && [EnrolmentState.confirmed, EnrolmentState.closed].includes(one.workingCondition)).length
