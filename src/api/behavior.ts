import type { Visit } from '@/domain/home'
import { loginOptional, post, repeats } from '@/utils/operation'

export const modularHit = post<unknown, Visit>('sys/userBehaviorMonitoring/add', { ...repeats, ...loginOptional })
export const orderAdd = post('sys/userTransactionBehavior/add', { ...repeats, ...loginOptional })
