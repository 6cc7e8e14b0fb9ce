import type { Amount } from './money'
import type { PaidBy } from './bill'
import { addUp, multiply } from './money'
import type { RatingState } from './review'
import type { Specification, Supply } from './supply'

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
  plotLongitude: number | ''
  plotLatitude: number | ''
  /** mu */
  plotSize: Amount
  cropType: string
  orderWorkload: Amount
  startTime: string
  /** yuan per mu, and the total before the coupon */
  unitPrice: Amount
  totalOrderPrice: Amount
  /** yuan that a coupon takes off */
  couponAmount?: Amount
  couponId?: string
  couponRecId?: string
  activityId?: string
  /** supplies that the machine brings along */
  machineryCarryingAgriculturalOrders: CarriedSupply[]
  orderStatus: HireState
  evaluationStatus: RatingState
  payWay?: PaidBy
  createTime: string
  paymentTime?: string
  /** when the machine arrived */
  workTime?: string
  finishTime?: string
}

/** One piece of one form of a product. */
export interface CarriedSupply {
  productId: string
  specId: string
  /** yuan */
  price: Amount
  tradeName: string
  formName: string
  specificationImage: string
  /** user ids of the renter and of the product's seller */
  createBy: string
  sellerId: string
}

/** An order as its pages get it, with the machine as it was on that day. */
interface ShownHire extends HireOrder {
  machineryName: string
  /** stored paths joined by "," */
  hostPicture: string
  workPhoto: string
  rentalUnitPrice: Amount
  /** user id of the renter */
  orderPersonId: string
}

export interface RenterHire extends ShownHire {
  /** user id of the owner, and the number under which the owner is reached: the second where the first is empty */
  publisherId: string
  telephoneContact?: string
  phone?: string
  /** the owner's, too */
  userId?: string
  realName?: string
  /** how long the machine has worked, with its unit */
  workHours?: string
  machineryCarryingAgriculturalOrdersList?: CarriedSupply[]
}

export interface OwnerHire extends ShownHire {
  orderId: string
  placeOrderTime: string
  /** the renter's name */
  realName?: string
}

/** A product that a machine brings along, in all its forms. */
export interface OfferedSupply extends Supply {
  agriculturalMaterialSpecificationsList?: Specification[]
}

/** What the card of a hire asks of the page around it. */
export enum HireAsk {
  cancel = 1,
  call = 2,
  remove = 3,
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

const { unpaid, paid, arrived, done, confirmed, cancelled, refundAsked, afterSales, closed } = HireState

/** What each side takes an order to by itself. Paying, and giving money back, go through the bank. */
export const hireSteps: Record<'renter' | 'owner', { [from in HireState]?: HireState[] }> = {
  renter: { [unpaid]: [cancelled], [done]: [confirmed] },
  owner: { [unpaid]: [cancelled], [paid]: [arrived, done], [arrived]: [done], [refundAsked]: [cancelled] },
}

/** An order's state as the renter reads it. */
export const renterHireText: Record<number, string> = {
  [unpaid]: '待付款',
  [paid]: '待完成 待对方到达',
  [arrived]: '待完成 对方已到达',
  [done]: '待确认 对方已完成工作',
  [confirmed]: '工作已完成',
  [cancelled]: '已取消',
  [refundAsked]: '退款/售后',
  [afterSales]: '售后中',
  [closed]: '交易关闭',
}

/** The same as the machine's owner reads it. */
export const ownerHireText: Record<number, string> = {
  [unpaid]: '待付款',
  [paid]: '付款成功，等待您和农机到达',
  [arrived]: '农机已到达，正在工作',
  [done]: '已完成工作，待对方确认',
  [confirmed]: '工作已完成',
  [cancelled]: '已取消',
  [refundAsked]: '协商退款',
  [afterSales]: '售后中',
  [closed]: '交易关闭',
}

/** Supplies that the renter has chosen to come along, at today's price and only as long as they are offered. */
export const renewCarried = (carried: CarriedSupply[], offered: OfferedSupply[]): CarriedSupply[] => carried.flatMap(one => {
  const form = offered.find(({ id }) => id === one.productId)?.agriculturalMaterialSpecificationsList?.find(({ id }) => id === one.specId)
  return form ? { ...one, price: form.specificationUnitPrice } : []
})

/** What a hire costs, in yuan: the work on so many mu, and the supplies that come along. */
export const hireTotal = (mu: number | string, pricePerMu: number | string, supplies: Pick<CarriedSupply, 'price'>[] = []) =>
  addUp(multiply(mu, pricePerMu), ...supplies.map(one => one.price))

/** What the renter pays for it and the owner gets: a coupon leaves at least a fen. */
export const hireSum = ({ totalOrderPrice = 0, couponAmount }: Pick<Partial<HireOrder>, 'totalOrderPrice' | 'couponAmount'>): Amount =>
  (Number(couponAmount) ? Math.max(0.01, addUp(totalOrderPrice, -Number(couponAmount))) : totalOrderPrice)
