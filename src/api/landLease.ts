import type { LandLease, LandPublisher, LeaseForm, LeaseState } from '@/domain/landLease'
import { del, get, getMany, post, postMany } from '@/utils/operation'

interface Paged { pageNo: number; pageSize: number }

export const deleteId = del<unknown, { id: string }>('landLease/landLease/delete')
export const edit = post<unknown, { id: string; isRelease: LeaseState }>('landLease/landLease/edit')
export const landAdd = post<unknown, LeaseForm>('landLease/landLease/saveLandLease')
export const queryById = get<LandLease, { id: string }>('landLease/landLease/queryById')
export const queryLandLeaseList = getMany<LandLease, Paged>('landLease/landLease/queryLandLeaseList')
export const queryLandLeasePageList = postMany<LandLease, { landType: string; transferType: string } & Paged>('landLease/landLease/queryLandLeasePageList')
export const userById = get<LandPublisher, { userId: string }>('landLease/landLease/userById')
