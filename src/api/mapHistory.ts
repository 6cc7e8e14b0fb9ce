/*
 * Requests that add an entry to the map history and query the history of a user.
 */
import { getMany, post, repeats } from '@/utils/operation'

export const addMapHistory = post('receiving_address/receivingAddress/addMapHistory', repeats)
export const queryMapHistoryByUserId = getMany('receiving_address/receivingAddress/queryMapHistoryByUserId')
