import { addUp, type Amount, leastToPay, multiply } from './money'
import type { PaidBy } from './payChannel'
import type { OrderRating, RatingState } from './rating'
import type { Specification, Supply } from './supply'
import { chinaTime } from './time'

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
  /** when the machine is to come */
  startTime?: string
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
  /** only after a payment with Alipay */
  payWay?: PaidBy
  machineryCarryingAgriculturalOrdersList?: CarriedSupply[]
}

/** Request of a renter that orders a machine. What the server or a later request sets is sent empty. */
export interface NewHire extends Record<
  | 'id' | 'createTime' | 'updateBy' | 'updateTime' | 'sysOrgCode' | 'immediatelyDepart'
  | 'evaluationScore' | 'evaluationLabel' | 'evaluationContent' | 'evaluationChartView',
  ''
> {
  machineryId: string
  /** user ids of the renter and of the machine's owner */
  createBy: string
  sellerId: string
  orderContact: string
  orderTelephone: string
  /** timestamp */
  startTime: number
  /** the plot, with its data */
  parcelId: string
  chineseAddress: string
  cropType: string
  plotLatitude: number | ''
  plotLongitude: number | ''
  /** mu; both are the size of the plot */
  plotSize: Amount
  orderWorkload: Amount
  /** yuan per mu */
  unitPrice: Amount
  /** yuan, before the coupon; the server refuses a sum that doesn't match its own */
  totalOrderPrice: Amount
  originalPrice: Amount
  couponId?: string
  couponRecId: string
  couponAmount: Amount
  activityId: string
  orderStatus: HireState.unpaid
  operate: '农机支付'
  machineryCarryingAgriculturalOrders: CarriedSupply[]
}

/** Request that moves a hire order to its next state, or reports that it was paid. */
export interface HireStep {
  id: string
  userId?: string
  orderStatus: HireState
  payWay?: PaidBy
  finishTime?: number
  evaluationStatus?: RatingState.open
  refundAmount?: ''
  refundStatus?: 2 | ''
}

/** Request of a renter that rates a hire. */
export interface HireRating extends OrderRating {
  id: string
  /** timestamp */
  evaluationTime: number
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
export interface OfferedSupply extends Pick<Supply, 'id' | 'agriculturalMaterialName' | 'agriculturalMaterialsPhoto' | 'createBy'> {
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

/** States in which the order waits for this side. */
export const hireDue: Record<'renter' | 'owner', HireState[]> = { renter: [unpaid, done], owner: [paid, arrived, refundAsked] }

/** A step that the owner confirms. Nobody can undo it, so the app asks first. */
export interface OwnerStep {
  text: string
  to: HireState
  question: string
  warning: string
}

/** The owner's next step, by the state of the order. */
export const ownerSteps: { [from in HireState]?: OwnerStep } = {
  [paid]: { text: '确认到达', to: arrived, question: '确认到达吗？', warning: '到达之后订单不能再取消' },
  [arrived]: { text: '工作完成', to: done, question: '确认工作完成吗？', warning: '全部做完再确认，之后不能撤回' },
  [refundAsked]: { text: '确认退款', to: cancelled, question: '确认退款吗？', warning: '钱款退给对方之后不能收回' },
}

/** State of an order on the renter's page. */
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

/** On the owner's page. */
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

/** In the assistant and in chats. */
export const briefHireText: Record<HireState, string> = {
  [unpaid]: '未付款',
  [paid]: '待到达',
  [arrived]: '工作中',
  [done]: '待确认',
  [confirmed]: '已完成',
  [cancelled]: '已取消',
  [refundAsked]: '退款/售后',
  [afterSales]: '售后中',
  [closed]: '交易关闭',
}

/** When the machine is to come. Servers send `startTime` as text, or as the timestamp from the checkout; a renter who hasn't chosen a time wants the machine at once. */
export function agreedTime({ startTime, createTime }: Pick<RenterHire, 'startTime' | 'createTime'>): string {
  if (!startTime) return ''
  const start = chinaTime(Number(startTime) || startTime)
  return start.isAfter(chinaTime(createTime)) ? start.format('YYYY-MM-DD HH:mm') : '立刻出发'
}

/** Whether no specification of the product is left. */
export const isSoldOut = ({ agriculturalMaterialSpecificationsList: forms = [] }: OfferedSupply) => forms.every(one => one.currentInventory === 0)

/** Updates the chosen supplies to their current prices, and removes those that are sold out or no longer offered. */
export const updateCarriedSupplies = (carried: CarriedSupply[], offered: OfferedSupply[]): CarriedSupply[] => carried.flatMap(one => {
  const form = offered.find(({ id }) => id === one.productId)?.agriculturalMaterialSpecificationsList?.find(({ id }) => id === one.specId)
  return form && form.currentInventory !== 0 ? { ...one, price: form.specificationUnitPrice } : []
})

/** Price in yuan of the work and of the supplies, before the coupon. */
export const hireTotal = (mu: number | string, pricePerMu: number | string, supplies: Pick<CarriedSupply, 'price'>[] = []) =>
  addUp(multiply(mu, pricePerMu), ...supplies.map(one => one.price))

/** Sum that the renter pays: the total minus the coupon. */
export const hireSum = ({ totalOrderPrice = 0, couponAmount }: { totalOrderPrice?: Amount; couponAmount?: Amount }): Amount =>
  (Number(couponAmount) ? leastToPay(addUp(totalOrderPrice, -Number(couponAmount))) : totalOrderPrice)
