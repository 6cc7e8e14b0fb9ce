/** One worker on one farm work, paid by its publisher. */
export interface Enrolment {
  id: string
  /** id of the farm work */
  farmWorkNumber: string
  /** user id of the worker */
  workerNumber: string
  /** user id of the publisher, whoever took the first step */
  createBy: string
  workingCondition: EnrolmentState
  workerLatitude: number | ''
  workerLongitude: number | ''
  chineseAddress: string
  /** yuan */
  payAmount: string
  createTime: string
  acceptTime?: string
  arriveTime?: string
  completeTime?: string
  confirmTime?: string
}

export enum EnrolmentState {
  signedUp = 1,
  invited = 2,
  accepted = 3,
  paid = 4,
  working = 5,
  finished = 6,
  confirmed = 7,
  cancelled = 8,
  afterSales = 9,
  closed = 10,
}
