import type { WorkerItem } from '@/domain/feedItem'
import type { PeopleAsked } from '@/domain/listFilter'
import { recordsOf } from '@/kit/records'
import { delText, get, getMany, onlyByTap, post, postMany, postText, repeats } from '@/utils/operation'

/** Farm works in the given state; an empty text means all states. */
export const Agriculturaldemandreview = get('nmhzfarmwork/zidiFarmWork/list')
/** Approves, rejects or cancels a farm work. */
export const Submitreview = post('nmhzfarmwork/zidiFarmWork/edit')
export const addVoiceReleaseFarmWork = post('nmhzfarmwork/zidiFarmWork/addVoiceReleaseFarmWork')
export const addformwork = postText('nmhzfarmwork/zidiFarmWork/add', { otherwise: '' })
export const afterFarmworkAdd = post('nmhzfarmwork/afterFarmwork/add')
export const afterFarmworkCancel = get('nmhzfarmwork/afterFarmwork/cancel', onlyByTap)
/** The user's farm works to which a worker can still be invited. */
export const allowWorks = getMany('nmhzfarmwork/zidiFarmWork/queryMyFarmWorkByViewedBy')
export const delWork = delText('nmhzfarmwork/zidiFarmWork/tombstoneById')
/** Signs the user up for a farm work, or invites a worker. */
export const evaluationAdd = postText('nmhzorderevaluation/zidiOrderEvaluation/add', { otherwise: '' })
/** Changes the state of an enrolment, or adds a rating to it. */
export const evaluationEdit = post('nmhzorderevaluation/zidiOrderEvaluation/edit')
/** All enrolments for one of the user's own farm works. */
export const evaluationList = getMany('nmhzorderevaluation/zidiOrderEvaluation/queryfarmWorkerNumber')
/** A farm work. */
export const evaluationQueryId = post('nmhzfarmwork/zidiFarmWork/queryById', repeats)
export const evaluationQueryIdH5 = post('nmhzfarmwork/zidiFarmWork/queryByIdH5', repeats)
/** A farm work, not its publisher. */
export const faburen = evaluationQueryId
export const findWorkAdd = addformwork
/** The worker whom a publisher rates, and the farm work. */
export const getPublisherForApplicantInfo = get('nmhzorderevaluation/zidiOrderEvaluation/getPublisherForApplicantInfo')
export const peopleList = async (asked: PeopleAsked) =>
  recordsOf<WorkerItem>((await post('nmhzfarmpeople/zidiFarmPeople/queryFarmPeopleListApp', repeats)(asked)).farmPeoplePublicList)
export const queryById = get('agriculturalassistancework/agriculturalAssistanceWork/queryById')
/** The choices of the search filter, also for workers, machines and supplies. */
export const queryFarmWorkClassifyCodeApp = get('nmhzfarmwork/zidiFarmWork/queryFarmWorkClassifyCodeApp')
/** The farm works that a user has posted, in one state or in all. */
export const queryIndentStatus = getMany('nmhzfarmwork/zidiFarmWork/queryMyFarmWorkList')
export const queryPeopleById = post('nmhzfarmpeople/zidiFarmPeople/queryPeopleById', repeats)
export const queryPunlisherInfo = get('nmhzfarmwork/zidiFarmWork/queryPublisherInfo')
/** A worker's enrolments for one farm work. */
export const queryWorkerNumber = getMany('nmhzorderevaluation/zidiOrderEvaluation/queryWorkerNumber')
export const workEdit = Submitreview
export const workList = postMany('nmhzfarmwork/zidiFarmWork/queryWorkListApp')
