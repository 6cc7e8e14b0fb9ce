/*
 * Types the enrolment of workers for farm jobs: adding an enrolment, changing its state or rating
 * it, and reading enrolments by job, by job and worker, or for the publisher.
 */
import type { WorkerJob } from '../details'
import type { EnrolmentRating, EnrolmentState, NewEnrolment, ShownEnrolment, WorkerToRate } from '../enrolment'
import type { RatingState } from '../rating'

/** A new state, or a rating by one side. */
type EnrolmentChange = {
  /**
   * In this branch the two evaluation fields accept only RatingState.open, and each may be left
   * out. A rating itself goes through the EnrolmentRating branch.
   */
  id: string; workingCondition: EnrolmentState; completeTime?: number; evaluationStateLive?: RatingState.open; evaluationStatePeople?: RatingState.open
} | EnrolmentRating

declare module '../operation' {
  // The same `edit` key serves state changes and ratings, told apart by the body alone. `ids` of
  // getFindAgriculturalWorkList may be one string or an array, so code handling it must cope with
  // both.
  interface Operations {
    'POST nmhzorderevaluation/zidiOrderEvaluation/add': { takes: NewEnrolment; answers: string }
    'POST nmhzorderevaluation/zidiOrderEvaluation/edit': { takes: EnrolmentChange; answers: string }
    'GET nmhzorderevaluation/zidiOrderEvaluation/queryfarmWorkerNumber': { takes: { farmWorkNumber: string }; answers: ShownEnrolment[] }
    'GET nmhzorderevaluation/zidiOrderEvaluation/getPublisherForApplicantInfo': { takes: { orderId: string }; answers: WorkerToRate }
    'GET nmhzorderevaluation/zidiOrderEvaluation/queryWorkerNumber': { takes: { farmWorkNumber: string; workerNumber: string }; answers: ShownEnrolment[] }
    'GET nmhzfarmwork/zidiFarmWork/getFindAgriculturalWorkList': { takes: { workerNumber: string; ids?: string | string[] }; answers: WorkerJob[] }
  }
}
