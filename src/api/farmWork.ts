import type { WorkClass } from '@/domain/listFilter'
import type { WorkerItem, WorkItem } from '@/domain/feedItem'
import { del, get, post, postMany } from '@/utils/operation'
import { recordsOf } from '@/utils/records'

export const Agriculturaldemandreview = get('nmhzfarmwork/zidiFarmWork/list')
export const Submitreview = post('nmhzfarmwork/zidiFarmWork/edit')
export const addVoiceReleaseFarmWork = post<{ success?: boolean }>('nmhzfarmwork/zidiFarmWork/addVoiceReleaseFarmWork')
export const addformwork = post('nmhzfarmwork/zidiFarmWork/add')
export const afterFarmworkAdd = post('nmhzfarmwork/afterFarmwork/add')
export const afterFarmworkCancel = get('nmhzfarmwork/afterFarmwork/cancel')
export const allowWorks = get('nmhzfarmwork/zidiFarmWork/queryMyFarmWorkByViewedBy')
export const delWork = del('nmhzfarmwork/zidiFarmWork/tombstoneById')
export const editBatch = post('nmhzorderevaluation/zidiOrderEvaluation/editBatch')
export const evaluationAdd = post('nmhzorderevaluation/zidiOrderEvaluation/add')
export const evaluationEdit = post('nmhzorderevaluation/zidiOrderEvaluation/edit')
export const evaluationList = get('nmhzorderevaluation/zidiOrderEvaluation/queryfarmWorkerNumber')
export const evaluationQueryId = post('nmhzfarmwork/zidiFarmWork/queryById')
export const evaluationQueryIdH5 = post('nmhzfarmwork/zidiFarmWork/queryByIdH5')
export const faburen = post('nmhzfarmwork/zidiFarmWork/queryById')
export const findWorkAdd = post('nmhzfarmwork/zidiFarmWork/add')
export const getPublisherForApplicantInfo = get('nmhzorderevaluation/zidiOrderEvaluation/getPublisherForApplicantInfo')
export const peopleList = async (asked: object) =>
  recordsOf<WorkerItem>((await post<{ farmPeoplePublicList?: unknown }>('nmhzfarmpeople/zidiFarmPeople/queryFarmPeopleListApp')(asked)).farmPeoplePublicList)
export const queryById = get('agriculturalassistancework/agriculturalAssistanceWork/queryById')
export const queryFarmWorkClassifyCodeApp = get<WorkClass>('nmhzfarmwork/zidiFarmWork/queryFarmWorkClassifyCodeApp')
export const queryIndentStatus = get('nmhzfarmwork/zidiFarmWork/queryMyFarmWorkList')
export const queryPeopleById = post('nmhzfarmpeople/zidiFarmPeople/queryPeopleById')
export const queryPunlisherInfo = get('nmhzfarmwork/zidiFarmWork/queryPublisherInfo')
export const queryWorkerNumber = get('nmhzorderevaluation/zidiOrderEvaluation/queryWorkerNumber')
export const workEdit = post('nmhzfarmwork/zidiFarmWork/edit')
export const workList = postMany<WorkItem>('nmhzfarmwork/zidiFarmWork/queryWorkListApp')

// No page calls these
export const InformationAdd = post('publisherinformation/publisherInformation/add')
export const appraise = get('sysusercomment/sysUserComment/commentPublisherList')
export const indentWorkAdd = post('agriculturalassistanceindent/agriculturalAssistanceIndent/add')
export const list = get('agriculturalassistancework/agriculturalAssistanceWork/list')
export const peopleEdit = post('nmhzfarmpeople/zidiFarmPeople/edit')
export const peopleOrder = get('nmhzfarmwork/zidiFarmWork/queryById')
export const queryWorkerInfo = get('nmhzorderevaluation/zidiOrderEvaluation/queryWorkerInfo')
export const sysUserComment = get('agriculturalassistancework/agriculturalAssistanceWork/sys_user_comment')
export const upload = post('sys/common/upload')
