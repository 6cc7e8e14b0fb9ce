import type { Amount } from './money'
import { addUp, multiply } from './money'
import type { RatingState } from './review'
import type { Specification, Supply } from './supply'

/** One piece of a product, ordered together with a machine. */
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

/** What renter and owner see of a hire order: one machine for the work on one plot. The machine is shown as it was on the day of the order. */
interface ShownHire {
  orderStatus: HireState
  /** user id and phone number of the renter */
  orderPersonId: string
  orderTelephone: string
  machineryName: string
  /** stored paths joined by "," */
  hostPicture: string
  chineseAddress: string
  /** mu */
  plotSize: Amount
  /** yuan, before the coupon; `couponAmount` is the discount */
  totalOrderPrice: Amount
  couponAmount?: Amount
  /** when the machine arrived */
  workTime?: string
  finishTime?: string
}

export interface RenterHire extends ShownHire {
  id: string
  evaluationStatus: RatingState
  orderContact: string
  machineryId: string
  /** yuan per mu */
  rentalUnitPrice: Amount
  /** code or name of the crop on the plot */
  cropType: string
  /** both hold the user id of the owner */
  publisherId: string
  userId?: string
  realName?: string
  /** the owner's phone number; `phone` is used if `telephoneContact` is empty */
  telephoneContact?: string
  phone?: string
  /** working time with its unit */
  workHours?: string
  /** mu */
  orderWorkload?: Amount
  createTime: string
  paymentTime?: string
  machineryCarryingAgriculturalOrdersList?: CarriedSupply[]
}

export interface OwnerHire extends ShownHire {
  orderId: string
  placeOrderTime: string
}

/** A hire order in a list for the machine's owner. */
export interface OwnerHireItem {
  orderId: string
  orderStatus: HireState
  /** user id, name and contact of the renter */
  orderPersonId: string
  realName: string
  orderContact: string
  orderTelephone: string
  machineryName: string
  /** stored paths joined by "," */
  workPhoto: string
  rentalUnitPrice: Amount
  /** mu */
  orderWorkload: Amount
  totalOrderPrice: Amount
  chineseAddress: string
}

/** A hire order in the assistant's answer to its renter. */
export interface HiredMachine {
  id: string
  orderStatus: HireState
  machineryName: string
  /** stored paths joined by "," */
  workPhoto: string
  chineseAddress: string
  /** when the machine is to come */
  createTime: string
  totalOrderPrice: Amount
  /** mu */
  plotSize: Amount
  businessLicenseName?: string
}

/** A product that can be ordered together with a machine, with all its specifications. */
export interface OfferedSupply extends Supply {
  agriculturalMaterialSpecificationsList?: Specification[]
}

/** Taps on a hire order's card that the page has to handle. */
export enum HireCardAction {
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

/** States that each side can set directly. Payments and refunds have requests of their own. */
export const hireSteps: Record<'renter' | 'owner', { [from in HireState]?: HireState[] }> = {
  renter: { [unpaid]: [cancelled], [done]: [confirmed] },
  owner: { [unpaid]: [cancelled], [paid]: [arrived, done], [arrived]: [done], [refundAsked]: [cancelled] },
}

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

/** Updates the chosen supplies to their current prices, and removes those that are no longer offered. */
export const updateCarriedSupplies = (carried: CarriedSupply[], offered: OfferedSupply[]): CarriedSupply[] => carried.flatMap(one => {
  const form = offered.find(({ id }) => id === one.productId)?.agriculturalMaterialSpecificationsList?.find(({ id }) => id === one.specId)
  return form ? { ...one, price: form.specificationUnitPrice } : []
})

/** Price in yuan of the work and of the supplies, before the coupon. */
export const hireTotal = (mu: number | string, pricePerMu: number | string, supplies: Pick<CarriedSupply, 'price'>[] = []) =>
  addUp(multiply(mu, pricePerMu), ...supplies.map(one => one.price))

/** Sum that the renter pays: the total minus the coupon, at least 0.01 yuan. */
export const hireSum = ({ totalOrderPrice = 0, couponAmount }: { totalOrderPrice?: Amount; couponAmount?: Amount }): Amount =>
  (Number(couponAmount) ? Math.max(0.01, addUp(totalOrderPrice, -Number(couponAmount))) : totalOrderPrice)
