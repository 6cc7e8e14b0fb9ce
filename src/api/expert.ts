import { get, post } from '@/utils/operation'

export const add = post('expert/expertConsultationSession/add')
export const getList = get('expert/expertCertification/list')
export const queryById = get('expert/expertCertification/queryByUserId')
export const queryByIdAndExpertId = get('expert/expertConsultationSession/queryByIdAndExpertId')
