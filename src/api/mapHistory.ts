import { getMany, post, repeats } from '@/utils/operation'

export const addMapHistory = post<unknown, { createBy: string; name: string }>('receiving_address/receivingAddress/addMapHistory', repeats)
export const queryMapHistoryByUserId = getMany<{ name: string }, { createBy: string }>('receiving_address/receivingAddress/queryMapHistoryByUserId')
