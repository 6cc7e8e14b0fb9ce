import { refuse } from '../core/on'
import type { Village } from '../core/village'
import type { User } from '../seed/users'

export const allAddressesOf = (db: Village, user: User) => db.addresses.filter(one => one.createBy === user.id)
export const addressesOf = (db: Village, user: User) => allAddressesOf(db, user).filter(one => !one.deleted)

/** The delivery address of a new order. A deleted one is refused. */
export const addressOf = (db: Village, user: User, id: unknown) =>
  addressesOf(db, user).find(one => one.id === String(id)) ?? refuse('收货地址已删除，请重新选择')
