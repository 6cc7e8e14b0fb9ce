// How orders of all kinds are paid. Each kind registers its own part with `onPayment`, next to its other rules.
import { allChannels, type Channel } from '../../src/domain/payChannel'
import { refuse } from '../core/on'
import type { Database } from '../core/database'
import type { Due } from '../seed/payments'
import type { User } from '../seed/users'

interface Payable {
  /** The open payments for these ids, which are ids of orders, main orders or farm works. Refuses orders that the user can't pay. */
  due: (call: { db: Database; user: User; ids: string[] }) => Due[]
  /** Marks the order as paid. Returns false if it was paid or cancelled in the meantime. */
  settle: (db: Database, due: Due, channel: Channel) => boolean
}

const payables = new Map<string, Payable>()

export const onPayment = (type: string, payable: Payable) => void payables.set(type, payable)

export const payableOf = (type: unknown) => payables.get(String(type)) ?? refuse('这类订单不能付款')

/** How the server says which payment channels are open: 1, or null for the others. */
export const channelFlags = (open: Channel[] = []) => Object.fromEntries(allChannels.map(one => [one, open.includes(one) ? 1 : null]))
