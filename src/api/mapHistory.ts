import { get, post } from '@/utils/operation'

export const addMapHistory = post('receiving_address/receivingAddress/addMapHistory')
export const queryMapHistoryByUserId = get('receiving_address/receivingAddress/queryMapHistoryByUserId')
