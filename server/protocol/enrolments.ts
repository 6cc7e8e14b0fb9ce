/*
 * Declares the requests with which workers enrol for a farm work and both sides later rate each
 * other. An enrolment is added with `newOrder`, changed through `edit` and read back as `order`.
 * The three lists are written out separately, so a field that should be both saved and returned
 * has to be added to each list concerned.
 */
import { protocol } from '../core/protocol'

const orders = 'nmhzorderevaluation/zidiOrderEvaluation'

/**
 * Thirteen names: six for one side, six for the other and `reviewerId`. The suffixes `Live` and
 * `People` keep the two ratings apart, except that the first side's time ends in `Work`.
 */
const ratings = `evaluationContentLive evaluationLabelLive evaluationPictorialViewLive evaluationScoreLive evaluationStateLive evaluationTimeWork
  evaluationContentPeople evaluationLabelPeople evaluationPictorialViewPeople evaluationScorePeople evaluationStatePeople evaluationTimePeople reviewerId`

const newOrder = `farmWorkNumber workerNumber createBy workingCondition workerLatitude workerLongitude chineseAddress payAmount originalPrice farmPeopleId
  userId startTime evaluationStateLive evaluationStatePeople`

/**
 * Of each rating, this reply has the state, the content and the score, but not the labels,
 * pictures or times.
 */
const order = `id farmWorkNumber workerNumber createBy workingCondition workerLatitude workerLongitude chineseAddress payAmount originalPrice farmPeopleId
  evaluationStateLive evaluationContentLive evaluationScoreLive evaluationStatePeople evaluationContentPeople evaluationScorePeople
  createTime acceptTime arriveTime completeTime confirmTime userId realname avatar phone username`

protocol('GET nmhzfarmwork/zidiFarmWork/getFindAgriculturalWorkList', {
  takes: 'workerNumber ids',
  answers: 'id workTitle workingCondition chineseAddress industryProfession settlementMethod workQuotation workloadMu',
})
protocol(`POST ${orders}/add`, { takes: newOrder })
// Sixteen names in all, since `ratings` brings thirteen; details such as the pay and the address
// are not among them.
protocol(`POST ${orders}/edit`, { takes: `id workingCondition completeTime ${ratings}` })
protocol(`GET ${orders}/queryWorkerNumber`, { takes: 'farmWorkNumber workerNumber', answers: order })
protocol(`GET ${orders}/queryfarmWorkerNumber`, { takes: 'farmWorkNumber', answers: order })
protocol(`GET ${orders}/getPublisherForApplicantInfo`, {
  takes: 'orderId',
  answers: 'avatar realName userId introductionId chineseAddressForWorker farmWorkId workTitle chineseAddress industryProfession',
})
