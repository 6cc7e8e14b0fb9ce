/** One machine hired for the work on one plot. */
export interface HireOrder {
  id: string
  machineryId: string
  /** user ids of the renter and of the machine's owner */
  createBy: string
  sellerId: string
  orderContact: string
  orderTelephone: string
  /** id of the plot, and what the order took over from it */
  parcelId: string
  chineseAddress: string
  plotLongitude: number
  plotLatitude: number
  /** mu */
  plotSize: number
  cropType: string
  orderWorkload: number
  startTime: string
  /** yuan per mu, and the total */
  unitPrice: number
  totalOrderPrice: number
  orderStatus: HireState
  /** 1 not evaluated, 2 evaluated */
  evaluationStatus: number
  createTime: string
  paymentTime?: string
  workTime?: string
  finishTime?: string
}

export enum HireState {
  unpaid = 1,
  paid = 2,
  arrived = 3,
  done = 4,
  confirmed = 5,
  cancelled = 6,
  refundAsked = 7,
  afterSales = 8,
  closed = 10,
}
