import type { WorkCaseForm } from '@/domain/afterSales'
import type { WorkerToRate, EnrolmentState, NewEnrolment, ShownEnrolment, EnrolmentRating } from '@/domain/enrolment'
import type { FarmWork, OwnWork, Publisher, FarmWorkForUser, WorkState } from '@/domain/farmWork'
import type { WorkerItem, WorkItem } from '@/domain/feedItem'
import type { WorkClass } from '@/domain/listFilter'
import type { FootprintKind } from '@/domain/mark'
import { RatingState } from '@/domain/rating'
import { delText, get, getMany, onlyByTap, post, postMany, postText, repeats } from '@/utils/operation'
import { recordsOf } from '@/utils/records'
import type { PageResult } from '@/utils/request'

/** `createBy` is the current user, `orderId` an enrolment on the farm work. */
interface WorkAsked { associationNumber: string; browseType: FootprintKind; createBy?: string; orderId?: string }
/** `associationNumber` is the id of the worker's profile, `viewedByid` the worker, `createBy` the current user. */
interface ProfileAsked { associationNumber: string; browseType: FootprintKind; viewedByid: string; mapLongitudePerson: string; mapLatitudePerson?: string; createBy?: string }
interface WorkerProfile {
  queryPeopleInfo?: WorkerItem & { phone?: string }
  /** 0: the current user has not invited this worker */
  queryInviteStatus?: number
}
/** A new state, or a rating by one side. */
type EnrolmentChange = { id: string; workingCondition: EnrolmentState; completeTime?: number; evaluationStateLive?: RatingState.open; evaluationStatePeople?: RatingState.open } | EnrolmentRating

/** An operator's decision, with the texts as the operator has edited them. */
type WorkApproval = Pick<FarmWork, 'id' | 'workTitle' | 'workDetails' | 'chineseAddress' | 'createTime' | 'workplacePhoto' | 'farmState'> & { approvalComments: string }

/** Farm works in the given state; an empty text means all states. */
export const Agriculturaldemandreview = get<PageResult<FarmWork>, { farmState: string; pageNum: number; pageSize: number }>('nmhzfarmwork/zidiFarmWork/list')
export const Submitreview = post<unknown, WorkApproval>('nmhzfarmwork/zidiFarmWork/edit')
export const addVoiceReleaseFarmWork = post<{ success?: boolean }>('nmhzfarmwork/zidiFarmWork/addVoiceReleaseFarmWork')
export const addformwork = postText<Partial<FarmWork>>('nmhzfarmwork/zidiFarmWork/add', { otherwise: '' })
export const afterFarmworkAdd = post<unknown, WorkCaseForm>('nmhzfarmwork/afterFarmwork/add')
export const afterFarmworkCancel = get<unknown, { orderId: string }>('nmhzfarmwork/afterFarmwork/cancel', onlyByTap)
export const allowWorks = getMany<FarmWork, { userId: string; farmState: WorkState; viewedBy: string }>('nmhzfarmwork/zidiFarmWork/queryMyFarmWorkByViewedBy')
export const delWork = delText<{ id: string }>('nmhzfarmwork/zidiFarmWork/tombstoneById')
export const evaluationAdd = postText<NewEnrolment>('nmhzorderevaluation/zidiOrderEvaluation/add', { otherwise: '' })
export const evaluationEdit = post<string, EnrolmentChange>('nmhzorderevaluation/zidiOrderEvaluation/edit')
export const evaluationList = getMany<ShownEnrolment, { farmWorkNumber: string }>('nmhzorderevaluation/zidiOrderEvaluation/queryfarmWorkerNumber')
export const evaluationQueryId = post<FarmWorkForUser, WorkAsked>('nmhzfarmwork/zidiFarmWork/queryById', repeats)
export const evaluationQueryIdH5 = post<FarmWorkForUser, WorkAsked>('nmhzfarmwork/zidiFarmWork/queryByIdH5', repeats)
export const faburen = evaluationQueryId
export const findWorkAdd = postText('nmhzfarmwork/zidiFarmWork/add', { otherwise: '' })
export const getPublisherForApplicantInfo = get<WorkerToRate, { orderId: string }>('nmhzorderevaluation/zidiOrderEvaluation/getPublisherForApplicantInfo')
export const peopleList = async (asked: object) =>
  recordsOf<WorkerItem>((await post<{ farmPeoplePublicList?: unknown }>('nmhzfarmpeople/zidiFarmPeople/queryFarmPeopleListApp', repeats)(asked)).farmPeoplePublicList)
export const queryById = get<Partial<FarmWork>, { id: string }>('agriculturalassistancework/agriculturalAssistanceWork/queryById')
export const queryFarmWorkClassifyCodeApp = get<WorkClass>('nmhzfarmwork/zidiFarmWork/queryFarmWorkClassifyCodeApp')
export const queryIndentStatus = getMany<OwnWork, { userId: string; farmState?: WorkState }>('nmhzfarmwork/zidiFarmWork/queryMyFarmWorkList')
export const queryPeopleById = post<WorkerProfile, ProfileAsked>('nmhzfarmpeople/zidiFarmPeople/queryPeopleById', repeats)
export const queryPunlisherInfo = get<Publisher, { workId: string; publisherId: string }>('nmhzfarmwork/zidiFarmWork/queryPublisherInfo')
export const queryWorkerNumber = getMany<ShownEnrolment, { farmWorkNumber: string; workerNumber: string }>('nmhzorderevaluation/zidiOrderEvaluation/queryWorkerNumber')
export const workEdit = post<unknown, { id: string; farmState: WorkState }>('nmhzfarmwork/zidiFarmWork/edit')
export const workList = postMany<WorkItem>('nmhzfarmwork/zidiFarmWork/queryWorkListApp')
