import type { ReceivedGoods } from './afterSales'
import type { Amount } from './money'
import type { PaidBy } from './payChannel'
import type { OrderRating, RatingState } from './rating'
import { chinaTime } from './time'

export enum DeliveryType {
  express = 1,
  /** at the shop */
  pickup = 2,
}

/** `buyerOrSeller` of an order: the side of the current user. */
export enum OrderSide {
  buyer = 1,
  seller = 2,
}

/** An ordered product. All products of one checkout belong to the same main order. */
export interface SupplyOrder {
  mainOrderId: string
  /** id of the product */
  amId: string
  agriculturalMaterialName: string
  specificationImage: string
  formName: string
  specificationUnitPrice: Amount
  orderQuantity: number
  /** paid sum, including postage */
  totalOrderPrice: Amount
  /** postage */
  freight: Amount
  agriculturalOrderStatus: SupplyOrderState
  deliveryType: DeliveryType
  evaluationStatus: RatingState
  orderNotes: string
  /** payment channel as text */
  payWay?: string
  /** id of its after-sales case */
  afterId?: string
  /** id of the receiving address */
  addressNumber?: string
  logisticsCompany: string
  trackingNumber: string
  createTime: string
  timePayment?: string
  deliveryTime?: string
  transactionTime?: string
}

export enum SupplyOrderState {
  unpaid = 1,
  paid = 2,
  shipped = 3,
  received = 4,
  refundAsked = 5,
  cancelled = 6,
  refunded = 7,
  settled = 9,
  closed = 10,
  pickedUp = 11,
}

const { unpaid, paid, shipped, received, refundAsked, cancelled } = SupplyOrderState

/** States that each side can set directly. A shop can ship twice to correct the parcel's data. Payments and refunds have requests of their own. */
export const supplySteps: Record<'buyer' | 'shop', { [from in SupplyOrderState]?: SupplyOrderState[] }> = {
  buyer: { [unpaid]: [cancelled], [paid]: [refundAsked], [shipped]: [received, refundAsked], [received]: [refundAsked] },
  shop: { [paid]: [shipped], [shipped]: [shipped] },
}

/** Time to pay an order, in milliseconds: 30 minutes. */
export const payTime = 1_800_000
/** Remaining time to pay, in milliseconds. */
export const timeToPay = (createTime?: string) => Math.max(chinaTime(createTime ?? '').diff(chinaTime()) + payTime, 0) || 0

export interface Receiver {
  cargoReceiver: string
  contactInformation: string
  area?: string
  detailedAddress?: string
}

/** An order with the data of its shop. */
export interface SupplyOrderInfo extends SupplyOrder {
  /** user id of the shop's owner */
  createBy: string
  buyerOrSeller: OrderSide
  /** state of its after-sales case, if there is one */
  afterSalesStatus?: number | null
  /** `steppedIn` or missing */
  platformIntervention?: number
  /** state of the order when the after-sales case was opened */
  cancelAfterOrderStatus?: SupplyOrderState
  /** stored path of the code that the buyer shows when picking up the goods */
  pickupCode?: string
  /** id of the category */
  amType: string
  couponAmount?: Amount
  businessLicenseName?: string
  enterpriseLogo?: string
  /** both hold the shop's id */
  enterpriseId?: string
  affiliatedCompany?: string
  companyId?: string
  yearEmployment?: number | string
  merAddress?: string
  merLat?: number
  merLng?: number
  /** "true": can be returned within 7 days without a reason */
  noReason?: string
}

export interface SupplyOrderReply {
  queryOrderInfoAndEnterpriseInfoById: SupplyOrderInfo
  queryBuyerInformation?: Receiver
}

/** A line of the request that creates an order. The server calculates the sums itself and compares them. */
export interface SupplyOrderBody {
  deliveryType: DeliveryType
  pickup_address: string
  /** stored path */
  specificationImage: string
  tradeName: string
  formName: string
  /** "2" with a percentage coupon, otherwise "1" */
  couponType: '1' | '2'
  discount?: number | string
  area: string
  cargoReceiver: string
  contactInformation: string
  /** id of the receiving address */
  addressNumber: string
  /** price of this line, without an amount coupon and postage by template */
  totalOrderPrice: Amount
  /** price of all lines, including flat postage */
  mainOrderPrice: number
  originalPrice: Amount
  /** id of the product */
  agriculturalMaterialNumber: string
  agriculturalOrderStatus: SupplyOrderState
  /** user id of the buyer */
  createBy: string
  evaluationStatus: string
  freightInsurance: ''
  /** only set on the first line */
  orderNotes?: string
  orderQuantity: number
  productRating: string
  reasonRefund: string
  refundAfterSales: string
  /** id of the specification */
  specificationNo: string
  detailedAddress: string
  activityId?: string
  couponId?: string
  couponAmount: Amount
  /** id of the user's copy of the coupon */
  couponRecId?: string
  /** postage by template; missing if it isn't loaded yet */
  freight?: Amount
  operate: string
  /** user id of the seller; missing for products from the cart, which doesn't know it */
  sellerId?: string
}

/** Request of a buyer or shop that moves an order to its next state. */
export interface SupplyOrderStep {
  /** one id, or several joined by "," */
  id: string
  mainOrderId?: string
  agriculturalOrderStatus: SupplyOrderState
  /** why the buyer cancels */
  reasonRefund?: string
  /** the parcel that the shop has sent */
  logisticsCompany?: string
  trackingNumber?: string
  /** code of the courier */
  comCode?: string
}

/** Report of a payment. */
export interface SupplyPayment extends SupplyOrderStep {
  actPayId: string
  payWay: PaidBy
}

/** Request of a buyer for the money back. The reasons are values of their lists; which of the two is sent depends on `receivedGoods`. */
export interface RefundRequest extends SupplyOrderStep {
  receivedGoods: ReceivedGoods
  receivedReasonRefund: string
  refundReasonExplain: string
  refundStage: 1 | ''
  salesStage: 1 | ''
  returnMethod: 1
  refundMethod: 1
  refundAmount: Amount
}

/** Request of a buyer that rates an order. */
export interface SupplyOrderRating extends SupplyOrderStep, OrderRating {
  service_rating: number
  description_evaluation: number
}

/** Id of the main order, and ids of its orders in the order of the sent lines. */
export interface CreatedOrders {
  MainOrderId: string
  OrderId: string[]
}
