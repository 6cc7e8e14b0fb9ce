import { loginOptional, post } from '@/utils/operation'

export const modularHit = post('sys/userBehaviorMonitoring/add', loginOptional)
export const orderAdd = post('sys/userTransactionBehavior/add', loginOptional)
