import { protocol } from '../core/protocol'

const orders = 'nmhzorderevaluation/zidiOrderEvaluation'

const ratings = `evaluationContentLive evaluationLabelLive evaluationPictorialViewLive evaluationScoreLive evaluationStateLive evaluationTimeWork
  evaluationContentPeople evaluationLabelPeople evaluationPictorialViewPeople evaluationScorePeople evaluationStatePeople evaluationTimePeople reviewerId`

const newOrder = `farmWorkNumber workerNumber createBy workingCondition workerLatitude workerLongitude chineseAddress payAmount originalPrice farmPeopleId
  userId startTime evaluationStateLive evaluationStatePeople`

const order = {
  takes: 'farmWorkNumber workerNumber',
  answers: `id ${newOrder} ${ratings} createTime acceptTime arriveTime completeTime confirmTime realname avatar phone username`,
}

protocol({
  'GET nmhzfarmwork/zidiFarmWork/getFindAgriculturalWorkList': {
    takes: 'workerNumber ids',
    answers: 'id workTitle workingCondition chineseAddress industryProfession settlementMethod workQuotation workloadMu',
  },
  [`POST ${orders}/add`]: { takes: newOrder },
  [`POST ${orders}/edit`]: { takes: `id workingCondition completeTime ${ratings}` },
  [`GET ${orders}/queryWorkerNumber`]: order,
  [`GET ${orders}/queryfarmWorkerNumber`]: order,
  [`GET ${orders}/getPublisherForApplicantInfo`]: {
    takes: 'orderId',
    answers: 'avatar realName userId introductionId chineseAddressForWorker farmWorkId workTitle chineseAddress industryProfession',
  },
})
