import { type Call, type Fields, on, refuse } from '../core/on'
import { isOperator } from '../seed/users'

/** Answers an operation for operators, and tells everybody else so. */
export const onOperator = <D = Fields>(key: string, run: (call: Call<D>) => unknown) =>
  on<D>(key, call => (isOperator(call.user) ? run(call) : refuse('您没有权限使用此功能')))
