// View, sales and job counts. Demo records start with made-up numbers, new records with 0.
import { EnrolmentState } from '../../src/domain/enrolment'
import type { WorkerProfileRecord } from '../../src/domain/farmWork'
import { HireState } from '../../src/domain/hireOrder'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { isDemoRecord, type Database } from '../core/database'
import { stableRandom } from '../seed/places'

const { unpaid, cancelled, refunded } = SupplyOrderState

const startCount = (id: string, what: string, most: number, least = 0) =>
  (isDemoRecord(id) ? Math.round(least + (most - least) * stableRandom(id, what)) : 0)

export function addView(db: Database, id: string) {
  db.views.set(id, (db.views.get(id) ?? 0) + 1)
}

// Starts at 400, because `piecesSold` starts at 400 or less: a product must have more views than sales
export const viewsOf = (db: Database, id: string) => startCount(id, 'views', 900, 400) + (db.views.get(id) ?? 0)

export const hiresDone = (db: Database, id: string) =>
  startCount(id, 'tasks', 60) + db.hireOrders.filter(one => one.machineryId === id && one.orderStatus === HireState.confirmed).length

export const piecesSold = (db: Database, id: string) =>
  db.supplyOrders.filter(one => one.amId === id && ![unpaid, cancelled, refunded].includes(one.agriculturalOrderStatus))
    .reduce((sum, one) => sum + one.orderQuantity, startCount(id, 'sold', 400))

export const worksDone = (db: Database, { id, createBy }: WorkerProfileRecord) =>
  startCount(id, 'tasks', 40) + db.enrolments.filter(one =>
    one.workerNumber === createBy && [EnrolmentState.confirmed, EnrolmentState.closed].includes(one.workingCondition)).length
