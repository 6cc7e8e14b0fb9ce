import type { SupplyOrderState } from './supplyOrder'

/** What an after-sales case is about; its `orderType`. */
export enum OrderKind {
  supply = 1,
  hire = 2,
  work = 3,
}

export enum CaseState {
  asked = 1,
  approved = 2,
  rejected = 3,
  /** the goods are on their way back */
  sentBack = 4,
  refunded = 5,
  refundFailed = 6,
  atPlatform = 7,
  failed = 8,
  platformApproved = 9,
  platformRejected = 10,
  refundedAfterShipping = 11,
  closed = 12,
}

export enum CaseType {
  refund = 1,
  returnAndRefund = 2,
  exchange = 3,
}

export enum RefundState {
  pending = 1,
  refunded = 2,
  failed = 3,
}

/** Somebody wants their money back for an order. */
export interface AfterSalesCase {
  id: string
  orderId: string
  orderType: OrderKind
  afterSalesType: CaseType
  afterSalesStatus: CaseState
  refundStatus: RefundState
  /** 2: the platform has stepped in, and asks for the number of the parcel that goes back */
  platformIntervention?: number
  /** 1 received, 2 not received */
  cargoSituation?: number | ''
  exchangeReason: string
  exchangeReasonText?: string
  exchangeInstructions: string
  /** full address of the voucher */
  exchangePicture: string
  /** yuan */
  refundAmount: number | string
  applyQuantity?: number
  returnTrackingNumber?: string
  applyTime: string
  afterEvaluationScore?: number
  /** 2: rated */
  afterEvaluationStatus?: number

  /** of the shop and the order; a hire or a farm work has others */
  businessLicenseName?: string
  storeOwner?: string
  affiliatedCompany?: string
  companyId?: string
  specificationImage?: string
  agriculturalMaterialName?: string
  formName?: string
  specificationUnitPrice?: number | string
  orderQuantity?: number
  totalOrderPrice?: number | string
  freightInsurance?: number | string
  noReason?: string
  materialId?: string
  machineryName?: string
  workTitle?: string
  chineseAddress?: string
  agriculturalMaterialsPhoto?: string
}

/** What opens a case on a supplies order. */
export interface CaseForm {
  refundStatus: '1'
  afterSalesStatus: '1'
  afterSalesType: CaseType
  /** id of the order */
  agriculturalMaterialOrder: string
  cargoSituation: number | ''
  createBy: string
  exchangeInstructions: string
  exchangePicture: string
  exchangeReason: string
  refundAmount: number
  cancelAfterOrderStatus: SupplyOrderState
  type: 'goods'
  applyQuantity: number
  productId: string
}

/** What opens a case on a hire or a farm work. */
export interface WorkCaseForm {
  amount: number | string
  /** stored paths joined by "," */
  images: string
  phone: string
  /** id of the farm work or of the machine */
  workId: string
  /** id of the order */
  workOrderId: string
  /** a value of the dictionary `work_status` */
  workStatus: string
  description: string
}
