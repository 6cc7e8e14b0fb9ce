import { removedOnClosing } from '../core/closing'
import { seed } from '../core/village'
import { people } from './users'

/** Somebody's application to be paid as a merchant. */
export interface SettleIn {
  createBy: string
  /** 1 a person, 2 an enterprise, 3 an individual business */
  subMerType: 1 | 2 | 3
  /** 1 settled in */
  examineStatus: number
}

declare module '../core/village' {
  interface Village {
    settleIns: SettleIn[]
  }
}

seed('settleIns', () => [
  { createBy: people.shopkeeper.id, subMerType: 3, examineStatus: 1 },
  { createBy: people.driver.id, subMerType: 2, examineStatus: 1 },
  { createBy: people.neighbour.id, subMerType: 2, examineStatus: 1 },
])
removedOnClosing('settleIns')
