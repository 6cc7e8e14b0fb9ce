import { refuse } from '../core/on'
import type { Database } from '../core/database'
import type { User } from '../seed/users'

export const allAddressesOf = (db: Database, user: User) => db.addresses.filter(one => one.createBy === user.id)
export const addressesOf = (db: Database, user: User) => allAddressesOf(db, user).filter(one => !one.deleted)

/** The delivery address of a new order. A deleted one is refused. */
export const addressOf = (db: Database, user: User, id: unknown) =>
  addressesOf(db, user).find(one => one.id === String(id)) ?? refuse('收货地址已删除，请重新选择')
