/*
 * Requests for the user's delivery addresses: adding, reading, changing and deleting them.
 */
import { del, get, getMany, post } from '@/utils/operation'

export const addAddr = post('receiving_address/receivingAddress/add')
/**
 * Takes the bare id and wraps it as `{ id }`, as `deleteAddr` does; the other operations get their
 * whole argument from the caller.
 */
export const addrById = (id: string) => get('receiving_address/receivingAddress/queryById')({ id })
export const addrList = get('receiving_address/receivingAddress/list')
export const deleteAddr = (id: string) => del('receiving_address/receivingAddress/delete')({ id })
export const editAddr = post('receiving_address/receivingAddress/edit')
/** People to whom the user has sent something before. */
export const queryReceivingByUserId = getMany('receiving_address/receivingAddress/queryReceivingByUserId')
