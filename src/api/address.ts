import { del, get, post } from '@/utils/operation'

export const addAddr = post('receiving_address/receivingAddress/add')
export const addrById = (id: string) => get('receiving_address/receivingAddress/queryById')({ id })
export const addrList = get('receiving_address/receivingAddress/list')
export const deleteAddr = (id: string) => del('receiving_address/receivingAddress/delete')({ id })
export const editAddr = post('receiving_address/receivingAddress/edit')
export const queryReceivingByUserId = get('receiving_address/receivingAddress/queryReceivingByUserId')
