/*
 * Requests for land leases, from publishing to deleting.
 */
import { del, get, getMany, post, postMany } from '@/utils/operation'

export const deleteId = del('landLease/landLease/delete')
export const edit = post('landLease/landLease/edit')
export const landAdd = post('landLease/landLease/saveLandLease')
export const queryById = get('landLease/landLease/queryById')
export const queryLandLeaseList = getMany('landLease/landLease/queryLandLeaseList')
/**
 * Sends its filter by POST, unlike `queryLandLeaseList`, which reads from a different path by GET.
 */
export const queryLandLeasePageList = postMany('landLease/landLease/queryLandLeasePageList')
export const userById = get('landLease/landLease/userById')
