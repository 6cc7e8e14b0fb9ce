import { del, get, post } from '@/utils/operation'

export const deleteId = del('landLease/landLease/delete')
export const edit = post('landLease/landLease/edit')
export const landAdd = post('landLease/landLease/saveLandLease')
export const queryById = get('landLease/landLease/queryById')
export const queryLandLeaseList = get('landLease/landLease/queryLandLeaseList')
export const queryLandLeasePageList = post('landLease/landLease/queryLandLeasePageList')
export const userById = get('landLease/landLease/userById')
