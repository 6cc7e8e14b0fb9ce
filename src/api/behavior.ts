import { loginOptional, post } from '@/utils/operation'

export const modularHit = post('sys/userBehaviorMonitoring/add', loginOptional)
/** Only records that the user begins an order. */
export const orderAdd = post('sys/userTransactionBehavior/add', loginOptional)
