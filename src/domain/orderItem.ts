import type { Amount } from './money'
import type { WorkUnit } from './farmWork'
import type { HireState } from './hireOrder'
import type { OrderItemKind } from './orderKind'
import type { RatingState } from './review'
import type { DeliveryType, SupplyOrderState } from './supplyOrder'

/** An order in the order centre, of whatever kind and from either side. `type` says which. */
export type OrderItem = PostedWorkItem | OwnJobItem | HireItem | PurchaseItem

interface WorkItemFields {
  /** the state in the server's words, which differ for the two sides */
  workingCondition: string
  workTitle: string
  chineseAddress: string
  /** yuan */
  workQuotation: Amount
  /** days or mu, as `workloadUnit` says */
  workloadMu: Amount
  workloadUnit: WorkUnit | ''
}

/** Farm work that the person has posted, once for each worker on it. */
export interface PostedWorkItem extends WorkItemFields {
  type: OrderItemKind.postedWork
  /** user id of the worker */
  id: string
  farmWorkNumber: string
  /** id of the worker's order */
  oederId: string
  realName: string
  /** stored path */
  avatar: string
  /** start of the work, in spite of its name */
  createTime: string
  peopleNumber: string
}

/** Farm work that the person does. */
export interface OwnJobItem extends WorkItemFields {
  type: OrderItemKind.ownJob
  /** id of the farm work */
  id: string
  orderId: string
  /** codes joined by ",", both */
  industryProfession: string
  industryRequired: string
  /** of the worker */
  evaluationStateLive: RatingState
  /** stored paths joined by "," */
  workPhoto: string
}

/** A machine hired or hired out. */
export interface HireItem {
  type: OrderItemKind.hire
  /** both the order's id */
  id: string
  orderId: string
  orderStatus: HireState
  /** the state in words */
  statusValue: string
  evaluationStatus: RatingState
  /** user id of the renter */
  createBy: string
  totalOrderPrice: Amount
  couponAmount?: Amount
  /** mu */
  orderWorkload: Amount
  /** whom the renter calls, and whom the owner */
  agriculturalPhone: string
  orderTelephone: string
  /** "已下架" once the machine is off the lists and the order over */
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

/** One product bought, or sold. */
export interface PurchaseItem {
  type: OrderItemKind.purchase
  orderId: string
  mainOrderId: string
  /** user ids of the shop's owner and of the buyer */
  userId: string
  createBy: string
  /** keys of the shop */
  interpriseId?: string
  companyId?: string
  businessLicenseName?: string
  enterpriseLogo?: string
  agriculturalOrderStatus: SupplyOrderState
  deliveryType: DeliveryType
  /** of its after-sales case, if there is one */
  afterSalesStatus?: number | null
  afterId?: string
  /** `steppedIn`, or nothing */
  platformIntervention?: number
  evaluationStatus: RatingState
  createTime: string
  createOrderTime: string
  /** stored paths joined by "," */
  specificationImage: string
  /** "已下架" once the product is off the lists and the order over */
  isShelves?: string
  agriculturalMaterialName: string
  agriculturalMaterialId: string
  formName: string
  unitPrice: Amount
  orderQuantity: number
  /** "true": may be returned within 7 days without a reason */
  noReason?: string
  totalOrderPrice: Amount
  /** the newest step of its parcel */
  context?: string
  trackingNumber?: string
  logisticsCompany?: string
  /** where it goes */
  area?: string
  detailedAddress?: string
  contactInformation?: string
  /** where it comes from */
  merAddress?: string
  merLat?: number
  merLng?: number
}

/** How many orders wait for the person, by what they wait for. */
export interface OrderCounts {
  unpaid?: number
  unshipped?: number
  toBeReceived?: number
  refund?: number
}
