import type { Visit } from '@/domain/home'
import { post, repeats } from '@/utils/operation'

export const modularHit = post<unknown, Visit>('sys/userBehaviorMonitoring/add', repeats)
export const orderAdd = post('sys/userTransactionBehavior/add', repeats)
