import { get, getMany, post } from '@/utils/operation'

/** Asks an expert a question. */
export const add = post('expert/expertConsultationSession/add')
export const getList = getMany('expert/expertCertification/list')
export const queryById = get('expert/expertCertification/queryByUserId')
/** Returns what the user has asked the expert before. */
export const queryByIdAndExpertId = getMany('expert/expertConsultationSession/queryByIdAndExpertId')
