/*
 * Requests for a promotional activity and for the products that belong to it.
 */
import { get, getMany } from '@/utils/operation'

export const getPromotionalProductsByActivityId = getMany('promotion/promotionalActivity/getPromotionalProductsByActivityId')
export const queryById = get('promotion/promotionalActivity/queryById')
