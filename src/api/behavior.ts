import { post } from '@/utils/operation'

export const modularHit = post('sys/userBehaviorMonitoring/add')
export const orderAdd = post('sys/userTransactionBehavior/add')
