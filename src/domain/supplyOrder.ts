import type { Amount } from './money'
import type { RatingState } from './review'
import { chinaTime } from './time'

export enum DeliveryType {
  express = 1,
  /** at the shop */
  pickup = 2,
}

/** Who looks at an order; its `buyerOrSeller`. */
export enum OrderSide {
  buyer = 1,
  seller = 2,
}

/** One product ordered in one form; what was ordered together shares a main order. */
export interface SupplyOrder {
  id: string
  mainOrderId: string
  /** user id of the buyer */
  createBy: string
  /** ids of the product and of its specification */
  amId: string
  specificationNo: string
  agriculturalMaterialName: string
  specificationImage: string
  formName: string
  specificationUnitPrice: Amount
  orderQuantity: number
  /** what is paid, postage included */
  totalOrderPrice: Amount
  /** postage */
  freight: Amount
  agriculturalOrderStatus: SupplyOrderState
  deliveryType: DeliveryType
  evaluationStatus: RatingState
  orderNotes: string
  /** how it was paid, in words */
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

/** What each side takes an order to by itself; a shop that ships twice corrects the parcel. Paying, and giving money back, go through the bank. */
export const supplySteps: Record<'buyer' | 'shop', { [from in SupplyOrderState]?: SupplyOrderState[] }> = {
  buyer: { [unpaid]: [cancelled], [paid]: [refundAsked], [shipped]: [received, refundAsked], [received]: [refundAsked] },
  shop: { [paid]: [shipped], [shipped]: [shipped] },
}

/** How long an order waits for its money. */
export const payTime = 1_800_000
/** What is left of it, in milliseconds. */
export const timeToPay = (createTime?: string) => Math.max(chinaTime(createTime ?? '').diff(chinaTime()) + payTime, 0) || 0

/** Who gets the parcel. */
export interface Receiver {
  cargoReceiver: string
  contactInformation: string
  area?: string
  detailedAddress?: string
}

/** An order joined with its shop, for either of its parties. */
export interface SupplyOrderInfo extends Omit<SupplyOrder, 'createBy'> {
  /** user id of the shop's owner */
  createBy: string
  buyerOrSeller: OrderSide
  /** of its after-sales case, if there is one */
  afterSalesStatus?: number | null
  /** `steppedIn`, or nothing */
  platformIntervention?: number
  /** the order's state when its case was opened */
  cancelAfterOrderStatus?: SupplyOrderState
  /** stored path of the picture that is shown at the pickup shop */
  pickupCode?: string
  /** id of the category */
  amType: string
  couponAmount?: Amount
  businessLicenseName?: string
  enterpriseLogo?: string
  /** both the shop's id */
  enterpriseId?: string
  affiliatedCompany?: string
  companyId?: string
  yearEmployment?: number | string
  merAddress?: string
  merLat?: number
  merLng?: number
  /** "true": may be returned within 7 days without a reason */
  noReason?: string
}

export interface SupplyOrderReply {
  queryOrderInfoAndEnterpriseInfoById: SupplyOrderInfo
  queryBuyerInformation?: Receiver
}

/** One line of a checkout as it is ordered; all lines go out in one request. The server reckons its own sums and compares them. */
export interface SupplyOrderBody {
  deliveryType: DeliveryType
  pickup_address: string
  /** stored path */
  specificationImage: string
  tradeName: string
  formName: string
  /** "2" with a coupon that takes a share off, else "1" */
  couponType: '1' | '2'
  discount?: number | string
  area: string
  cargoReceiver: string
  contactInformation: string
  /** id of the receiving address */
  addressNumber: string
  /** what the line costs by itself; an amount off, and postage by template, are not in it */
  totalOrderPrice: Amount
  /** what all goods cost together, flat postage included */
  mainOrderPrice: number
  originalPrice: Amount
  /** id of the product */
  agriculturalMaterialNumber: string
  agriculturalOrderStatus: SupplyOrderState
  /** user id of the buyer */
  createBy: string
  evaluationStatus: string
  freightInsurance: ''
  /** the first line speaks for all */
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
  /** id of the person's holding of the coupon */
  couponRecId?: string
  /** postage by template; nothing when it is not known */
  freight?: Amount
  operate: string
  /** user id of the seller */
  sellerId?: string
  /** of the line of the cart that is bought; what is bought at once leaves the cart as it is */
  cartLineId?: string
}

/** The main order, and the orders in it, one for each line that was sent, in the same order. */
export interface CreatedOrders {
  MainOrderId: string
  OrderId: string[]
}
