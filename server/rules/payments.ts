// How orders of all kinds are paid. Each kind registers its own part with `onPayment`, next to its other rules.
import { allChannels, type Channel, channels } from '../../src/domain/payChannel'
import { refuse } from '../core/on'
import type { Database } from '../core/database'
import type { Due, Trade } from '../seed/payments'
import type { User } from '../seed/users'
import { bookPayment } from './ledger'

interface Payable {
  /** The open payments for these ids, which are ids of orders, main orders or farm works. Refuses orders that the user can't pay. */
  due: (call: { db: Database; user: User; ids: string[] }) => Due[]
  /** Whether the order still waits for its payment. */
  isOpen: (db: Database, due: Due) => boolean
  /** Marks the order as paid. */
  settle: (db: Database, due: Due, channel: Channel) => void
  /** Channels with which an order stays unpaid until the app reports the payment. */
  reportedByApp?: Channel[]
}

const payables = new Map<string, Payable>()

export const onPayment = (type: string, payable: Payable) => void payables.set(type, payable)

export const payableOf = (type: unknown) => payables.get(String(type)) ?? refuse('这类订单不能付款')

/** Marks the open orders of a payment as paid, and books the money. */
function settle(db: Database, { type, channel, payer, dues }: Trade) {
  const payable = payableOf(type)
  for (const due of dues.filter(one => payable.isOpen(db, one))) {
    payable.settle(db, due, channel)
    bookPayment(db, { ...due, payer, payWay: channels[channel].text })
  }
}

/** The payment service has taken the user's money. It returns the money if the orders were paid or cancelled in the meantime. */
export function receiveMoney(db: Database, trade: Trade) {
  const { isOpen, reportedByApp } = payableOf(trade.type)
  trade.state = trade.dues.some(due => isOpen(db, due)) ? 'paid' : 'returned'
  if (trade.state === 'paid' && !reportedByApp?.includes(trade.channel)) settle(db, trade)
}

/** The app reports that the user has paid an order. */
export function receiveReport(db: Database, user: User, type: string, orderId: string) {
  const isFor = (one: Trade) => one.payer === user.id && one.type === type && one.dues.some(due => due.orderId === orderId)
  settle(db, db.trades.find(one => one.state === 'paid' && isFor(one)) ?? refuse('还没有收到付款'))
}

/** How the server says which payment channels are open: 1, or null for the others. */
export const channelFlags = (open: Channel[] = []) => Object.fromEntries(allChannels.map(one => [one, open.includes(one) ? 1 : null]))
