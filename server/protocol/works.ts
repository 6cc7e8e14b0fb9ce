import { protocol } from '../core/protocol'
import { listFilter } from './lists'

const works = 'nmhzfarmwork/zidiFarmWork'

const terms = `chineseAddress mapLatitude mapLongitude contactName contactPhone peopleNumber workloadMu workQuotation workloadUnit startTime
  settlementMethod provideTransportation provideMeals industryRequired industryProfession jobRequirement`
const post = `id createBy workTitle workDetails workplacePhoto farmState createTime ${terms}` as const
const work = `${post} endTime approvalComments releaseTime` as const

/** What the lists of farm works and workers can be narrowed by. */
export const peopleFilter = `${listFilter} require createBy workerNumber` as const

const oneWork = { takes: 'associationNumber browseType createBy orderId', answers: `${work} isPublisher isSignUp` } as const

protocol(`POST ${works}/queryWorkListApp`, {
  takes: `${peopleFilter} releaseTimeBegin releaseTimeEnd`,
  answers: `different farmWorkId workId anew enrollment workingCondition createBy workTitle workDetails workQuotation lowestPrice workloadUnit workloadMu
    peopleNumber startTime industryRequired industryProfession industryName settlementMethod settlementMethodName transferName jobRequirementName
    chineseAddress mapLatitude mapLongitude createTime releaseTime avatar contactName contactPhone pageView`,
})
protocol(`GET ${works}/list`, { takes: 'farmState pageNum', answers: work })
protocol(`POST ${works}/queryById`, oneWork)
protocol(`POST ${works}/queryByIdH5`, oneWork)
protocol(`GET ${works}/queryPublisherInfo`, {
  takes: 'workId publisherId',
  answers: 'PublisherInfo avatar realName avgScore TaskNumberAvgScore taskNumber PeopleNumber registeredPeople',
})
protocol(`GET ${works}/queryMyFarmWorkList`, { takes: 'userId farmState', answers: `workId workTitle workDetails createTime farmState ${terms}` })
protocol(`GET ${works}/queryMyFarmWorkByViewedBy`, { takes: 'userId farmState viewedBy', answers: work })
protocol(`POST ${works}/add`, {
  takes: `${post} userName workloadTime evaluationStateLive evaluation_state_people updateTime updateBy sysOrgCode`,
})
protocol(`POST ${works}/addVoiceReleaseFarmWork`, { takes: 'createBy farmWorkContent mapLongitude mapLatitude chineseAddress', answers: 'success' })
protocol(`POST ${works}/edit`, { takes: 'id farmState workTitle workDetails chineseAddress createTime workplacePhoto approvalComments' })
protocol(`DELETE ${works}/tombstoneById`, { takes: 'id' })
protocol('GET agriculturalassistancework/agriculturalAssistanceWork/queryById', { takes: 'id', answers: work })
