import type { SupplyItem } from '@/domain/feedItem'
import { get, getMany } from '@/utils/operation'

export const getPromotionalProductsByActivityId = getMany<SupplyItem, { id: string }>('promotion/promotionalActivity/getPromotionalProductsByActivityId')
export const queryById = get<unknown, { id: string }>('promotion/promotionalActivity/queryById')
