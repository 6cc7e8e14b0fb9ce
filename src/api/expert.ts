import type { Expert } from '@/domain/expert'
import { get, getMany, post } from '@/utils/operation'

export const add = post<unknown, { expertId: string; problem: string }>('expert/expertConsultationSession/add')
export const getList = getMany<Expert, { pageNo: number; pageSize: number }>('expert/expertCertification/list')
export const queryById = get<Expert, { userId: string }>('expert/expertCertification/queryByUserId')
/** Returns what the user has asked the expert before. */
export const queryByIdAndExpertId = get<unknown, { expertId: string }>('expert/expertConsultationSession/queryByIdAndExpertId')
