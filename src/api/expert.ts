import type { Expert, ListedExpert } from '@/domain/expert'
import { get, getMany, post } from '@/utils/operation'

export const add = post<unknown, { expertId: string; problem: string }>('expert/expertConsultationSession/add')
export const getList = getMany<ListedExpert, { pageNo: number; pageSize: number }>('expert/expertCertification/list')
export const queryById = get<Expert, { userId: string }>('expert/expertCertification/queryByUserId')
/** Returns what the user has asked the expert before. */
export const queryByIdAndExpertId = getMany<{ problem: string }, { expertId: string }>('expert/expertConsultationSession/queryByIdAndExpertId')
