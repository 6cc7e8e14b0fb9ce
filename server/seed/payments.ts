import type { Channel } from '../../src/domain/payChannel'
import { seed } from '../core/database'

/** What has to be paid for an order. */
export interface Due {
  orderId: string
  /** yuan, by the server's own records */
  amount: number
  /** user id */
  payee: string
  ofShop?: boolean
  /** the payee can withdraw the money at once */
  isOver?: boolean
}

/** A payment that a user has started. */
export interface Trade {
  /** a secret that only the paying phone knows */
  key: string
  channel: Channel
  /** user id */
  payer: string
  type: string
  /** the ids that the app sent */
  ids: string[]
  dues: Due[]
  /** "returned" if the orders were paid or cancelled in the meantime */
  state: 'open' | 'paid' | 'returned'
}

declare module '../core/database' {
  interface Database {
    /** the newest first */
    trades: Trade[]
  }
}

seed('trades', () => [])
