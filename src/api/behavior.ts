import type { Visit } from '@/domain/home'
import { loginOptional, post } from '@/utils/operation'

export const modularHit = post<unknown, Visit>('sys/userBehaviorMonitoring/add', loginOptional)
export const orderAdd = post('sys/userTransactionBehavior/add', loginOptional)
