import { protocol } from '../core/protocol'
import { listFilter } from './lists'

const works = 'nmhzfarmwork/zidiFarmWork'

const terms = `createBy chineseAddress mapLatitude mapLongitude contactName contactPhone workTitle workDetails workplacePhoto peopleNumber workloadMu
  workloadTime workQuotation workloadUnit startTime endTime settlementMethod provideTransportation provideMeals industryRequired industryProfession
  jobRequirement farmState approvalComments userName evaluationStateLive evaluation_state_people createTime updateTime updateBy sysOrgCode releaseTime`
const work = `id ${terms}`

/** In lists the id has another name, and the codes come with their texts. */
const listedWork = `${terms} farmWorkId workId different anew enrollment lowestPrice avatar industryName transferName settlementMethodName
  jobRequirementName jobRequirements workingCondition pageView`

/** What the lists of farm works and workers can be narrowed by. */
export const peopleFilter = `${listFilter} require createBy workerNumber`

const oneWork = { takes: 'associationNumber browseType createBy orderId', answers: `${work} isPublisher isSignUp` }

protocol({
  [`POST ${works}/queryWorkListApp`]: { takes: `${peopleFilter} releaseTimeBegin releaseTimeEnd`, answers: listedWork },
  [`GET ${works}/list`]: { takes: 'farmState pageNum', answers: work },
  [`POST ${works}/queryById`]: oneWork,
  [`POST ${works}/queryByIdH5`]: oneWork,
  [`GET ${works}/queryPublisherInfo`]: {
    takes: 'workId publisherId',
    answers: 'PublisherInfo avatar realName avgScore TaskNumberAvgScore taskNumber PeopleNumber registeredPeople queryPeopleEvaluationList createBy',
  },
  [`GET ${works}/queryMyFarmWorkList`]: { takes: 'userId farmState', answers: listedWork },
  [`GET ${works}/queryMyFarmWorkByViewedBy`]: { takes: 'userId farmState viewedBy', answers: work },
  [`POST ${works}/add`]: { takes: work },
  [`POST ${works}/addVoiceReleaseFarmWork`]: { takes: 'createBy farmWorkContent mapLongitude mapLatitude chineseAddress' },
  [`POST ${works}/edit`]: { takes: 'id farmState workTitle workDetails chineseAddress createTime workplacePhoto approvalComments' },
  [`DELETE ${works}/tombstoneById`]: { takes: 'id' },
  'GET agriculturalassistancework/agriculturalAssistanceWork/queryById': { takes: 'id', answers: work },
})
