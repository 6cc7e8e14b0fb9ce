import type { ReceivingAddress } from '@/domain/address'
import { del, get, getMany, post } from '@/utils/operation'
import type { PageResult } from '@/utils/request'

export const addAddr = post<unknown, Omit<ReceivingAddress, 'id'>>('receiving_address/receivingAddress/add')
export const addrById = (id: string) => get<ReceivingAddress>('receiving_address/receivingAddress/queryById')({ id })
export const addrList = get<PageResult<ReceivingAddress>, { createBy: string; pageNo: number; pageSize: number }>('receiving_address/receivingAddress/list')
export const deleteAddr = (id: string) => del('receiving_address/receivingAddress/delete')({ id })
export const editAddr = post<unknown, Partial<ReceivingAddress>>('receiving_address/receivingAddress/edit')
/** People to whom the user has sent something before. */
export const queryReceivingByUserId = getMany<ReceivingAddress>('receiving_address/receivingAddress/queryReceivingByUserId')
