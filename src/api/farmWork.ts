import type { WorkerItem } from '@/domain/feedItem'
import type { PeopleAsked } from '@/domain/listFilter'
import { recordsOf } from '@/kit/records'
import { delText, get, getMany, onlyByTap, post, postMany, postText, repeats } from '@/utils/operation'

/** Farm works in the given state; an empty text means all states. */
export const Agriculturaldemandreview = get('nmhzfarmwork/zidiFarmWork/list')
export const Submitreview = post('nmhzfarmwork/zidiFarmWork/edit')
export const addVoiceReleaseFarmWork = post('nmhzfarmwork/zidiFarmWork/addVoiceReleaseFarmWork')
export const addformwork = postText('nmhzfarmwork/zidiFarmWork/add', { otherwise: '' })
export const afterFarmworkAdd = post('nmhzfarmwork/afterFarmwork/add')
export const afterFarmworkCancel = get('nmhzfarmwork/afterFarmwork/cancel', onlyByTap)
export const allowWorks = getMany('nmhzfarmwork/zidiFarmWork/queryMyFarmWorkByViewedBy')
export const delWork = delText('nmhzfarmwork/zidiFarmWork/tombstoneById')
export const evaluationAdd = postText('nmhzorderevaluation/zidiOrderEvaluation/add', { otherwise: '' })
export const evaluationEdit = post('nmhzorderevaluation/zidiOrderEvaluation/edit')
export const evaluationList = getMany('nmhzorderevaluation/zidiOrderEvaluation/queryfarmWorkerNumber')
export const evaluationQueryId = post('nmhzfarmwork/zidiFarmWork/queryById', repeats)
export const evaluationQueryIdH5 = post('nmhzfarmwork/zidiFarmWork/queryByIdH5', repeats)
export const faburen = evaluationQueryId
export const findWorkAdd = postText('nmhzfarmwork/zidiFarmWork/add', { otherwise: '' })
export const getPublisherForApplicantInfo = get('nmhzorderevaluation/zidiOrderEvaluation/getPublisherForApplicantInfo')
export const peopleList = async (asked: PeopleAsked) =>
  recordsOf<WorkerItem>((await post('nmhzfarmpeople/zidiFarmPeople/queryFarmPeopleListApp', repeats)(asked)).farmPeoplePublicList)
export const queryById = get('agriculturalassistancework/agriculturalAssistanceWork/queryById')
export const queryFarmWorkClassifyCodeApp = get('nmhzfarmwork/zidiFarmWork/queryFarmWorkClassifyCodeApp')
export const queryIndentStatus = getMany('nmhzfarmwork/zidiFarmWork/queryMyFarmWorkList')
export const queryPeopleById = post('nmhzfarmpeople/zidiFarmPeople/queryPeopleById', repeats)
export const queryPunlisherInfo = get('nmhzfarmwork/zidiFarmWork/queryPublisherInfo')
export const queryWorkerNumber = getMany('nmhzorderevaluation/zidiOrderEvaluation/queryWorkerNumber')
export const workEdit = post('nmhzfarmwork/zidiFarmWork/edit')
export const workList = postMany('nmhzfarmwork/zidiFarmWork/queryWorkListApp')
