import type { OperationKey } from '../../src/domain/operation'
import { type CallOf, on, refuse, type Reply } from '../core/on'
import { people, type User } from '../seed/users'

/** Operators run the platform: they approve what users publish, and may change any record. */
export const isOperator = (user?: User) => user?.id === people.operator.id

export const operatorOnly = (user?: User): User => (user && isOperator(user) ? user : refuse('您没有权限使用此功能'))

/** Registers a handler like `on`, but refuses users who aren't operators. */
export const onOperator = <Key extends OperationKey>(key: Key, run: (call: CallOf<Key>) => Reply<Key>) =>
  on(key, call => run({ ...call, user: operatorOnly(call.user) }))
