import type { Visit } from '@/domain/home'
import { post } from '@/utils/operation'

export const modularHit = post<unknown, Visit>('sys/userBehaviorMonitoring/add')
export const orderAdd = post('sys/userTransactionBehavior/add')
