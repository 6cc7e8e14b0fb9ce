import type { Amount } from './money'
import type { WorkUnit } from './farmWork'
import type { HireState } from './hireOrder'
import type { OrderItemKind } from './orderKind'
import type { RatingState } from './rating'
import type { DeliveryType, SupplyOrderState } from './supplyOrder'

/** An order in the order centre. `type` says which kind it is. */
export type OrderItem = PostedWorkItem | OwnJobItem | HireItem | PurchaseItem

interface WorkItemFields {
  /** state as text, which differs for worker and publisher */
  workingCondition: string
  workTitle: string
  chineseAddress: string
  /** yuan per day or mu */
  workQuotation: Amount
  /** days or mu, as `workloadUnit` says */
  workloadMu: Amount
  /** if missing, mu */
  workloadUnit?: WorkUnit | ''
}

/** An enrolment on a farm work that the user has posted. */
export interface PostedWorkItem extends WorkItemFields {
  type: OrderItemKind.postedWork
  /** user id of the worker */
  id: string
  farmWorkNumber: string
  /** id of the enrolment */
  oederId: string
  realName: string
  /** stored path */
  avatar: string
  /** start of the work, in spite of its name */
  createTime: string
  peopleNumber: string
}

/** An enrolment of the user as a worker. */
export interface OwnJobItem extends WorkItemFields {
  type: OrderItemKind.ownJob
  /** id of the farm work */
  id: string
  orderId: string
  /** codes joined by "," */
  industryProfession: string
  industryRequired: string
  /** whether the worker has written a rating */
  evaluationStateLive: RatingState
  /** stored paths joined by "," */
  workPhoto: string
}

/** A hire order of the user, as renter or as owner. */
export interface HireItem {
  type: OrderItemKind.hire
  /** both hold the order's id */
  id: string
  orderId: string
  orderStatus: HireState
  /** state as text */
  statusValue: string
  evaluationStatus: RatingState
  /** user id of the renter */
  createBy: string
  /** yuan, after the coupon. The order itself names both sums */
  totalOrderPrice: Amount
  /** mu */
  orderWorkload: Amount
  /** the owner's phone number; `orderTelephone` is the renter's */
  agriculturalPhone: string
  orderTelephone: string
  /** "已下架" if the order is finished and the machine no longer offered */
  isShelves?: string
  machineryId: string
  machineryName: string
  /** stored paths joined by "," */
  hostPicture: string
  chineseAddress: string
  workTime?: string
  /** yuan per mu */
  rentalUnitPrice: Amount
  businessLicenseName?: string
}

/** A supply order of the user, as buyer or as seller. */
export interface PurchaseItem {
  type: OrderItemKind.purchase
  orderId: string
  mainOrderId: string
  /** user id of the shop's owner; `createBy` is the buyer */
  userId: string
  createBy: string
  /** enterprise id and company key of the shop */
  interpriseId?: string
  companyId?: string
  businessLicenseName?: string
  enterpriseLogo?: string
  agriculturalOrderStatus: SupplyOrderState
  deliveryType: DeliveryType
  /** state and id of its after-sales case, if there is one */
  afterSalesStatus?: number | null
  afterId?: string
  /** `steppedIn` or missing */
  platformIntervention?: number
  evaluationStatus: RatingState
  createTime: string
  createOrderTime: string
  /** stored paths joined by "," */
  specificationImage: string
  /** "已下架" if the order is finished and the product no longer offered */
  isShelves?: string
  agriculturalMaterialName: string
  agriculturalMaterialId: string
  formName: string
  unitPrice: Amount
  orderQuantity: number
  /** "true": can be returned within 7 days without a reason */
  noReason?: string
  totalOrderPrice: Amount
  /** latest tracking event of the parcel */
  context?: string
  trackingNumber?: string
  logisticsCompany?: string
  /** receiving address */
  area?: string
  detailedAddress?: string
  contactInformation?: string
  /** address of the shop */
  merAddress?: string
  merLat?: number
  merLng?: number
}

/** Number of the user's open orders in each state. */
export interface OrderCounts {
  unpaid?: number
  unshipped?: number
  toBeReceived?: number
  refund?: number
}
