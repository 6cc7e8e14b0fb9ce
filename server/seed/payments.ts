import { seed } from '../core/village'
import type { PayWay } from './bills'

/** One order that waits for its money. */
export interface Due {
  orderId: string
  /** yuan, by the server's own records */
  amount: number
  /** user id */
  payee: string
  ofShop?: boolean
  /** nothing is left to agree on: the payee can take it out at once */
  isOver?: boolean
}

/** A payment that somebody has begun. */
export interface Trade {
  /** known to the phone that pays, and to nobody else */
  key: string
  payWay: PayWay
  /** user id of who pays */
  payer: string
  type: string
  /** the ids for which it was asked */
  ids: string[]
  dues: Due[]
  /** returned: nothing was waiting for the money any more */
  state: 'open' | 'paid' | 'returned'
}

declare module '../core/village' {
  interface Village {
    /** the newest first */
    trades: Trade[]
  }
}

seed('trades', () => [])
