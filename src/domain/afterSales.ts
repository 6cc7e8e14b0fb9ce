import type { Amount } from './money'
import { OrderKind } from './orderKind'
import type { RatingState } from './rating'
import { DeliveryType, SupplyOrderState } from './supplyOrder'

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

/** `cargoSituation` of a case. */
export enum GoodsState {
  received = 1,
  notReceived = 2,
}

/** `receivedGoods` of a refund request on the order itself. Its codes are the opposite of `GoodsState`. */
export enum ReceivedGoods {
  no = 1,
  yes = 2,
}

/** `platformIntervention` while the platform asks the buyer for the tracking number of the returned goods. */
export const steppedIn = 2

/** A claim for a refund, or for the pay of finished work. */
export interface AfterSalesCase {
  id: string
  orderId: string
  orderType: OrderKind
  afterSalesType: CaseType
  afterSalesStatus: CaseState
  refundStatus: RefundState
  /** `steppedIn` or missing */
  platformIntervention?: number
  cargoSituation?: GoodsState | ''
  exchangeReason: string
  exchangeReasonText?: string
  exchangeInstructions: string
  /** full address of the voucher */
  exchangePicture: string
  /** yuan */
  refundAmount: Amount
  applyQuantity?: number
  returnTrackingNumber?: string
  applyTime: string
  afterEvaluationScore?: number
  afterEvaluationStatus?: RatingState

  // Joined from the order and its shop. Which of these fields are there depends on the kind of order.
  businessLicenseName?: string
  storeOwner?: string
  affiliatedCompany?: string
  companyId?: string
  specificationImage?: string
  agriculturalMaterialName?: string
  formName?: string
  specificationUnitPrice?: Amount
  orderQuantity?: number
  totalOrderPrice?: Amount
  freightInsurance?: number
  noReason?: string
  materialId?: string
  machineryName?: string
  workTitle?: string
  chineseAddress?: string
  agriculturalMaterialsPhoto?: string
}

/** Which of the user's own cases a list shows. Empty fields don't filter. */
export interface CaseFilter {
  createBy: string
  afterSalesType: CaseType | ''
  afterSalesStatus: CaseState | ''
  refundStatus: RefundState | ''
  /** 2: the user has to act */
  pendingProcessing: number | ''
}

export const anyCase: Omit<CaseFilter, 'createBy'> = { afterSalesType: '', afterSalesStatus: '', refundStatus: '', pendingProcessing: '' }

/** Request that opens a case on a supply order. */
export interface CaseForm {
  refundStatus: '1'
  afterSalesStatus: '1'
  afterSalesType: CaseType
  /** id of the order */
  agriculturalMaterialOrder: string
  cargoSituation: GoodsState | ''
  createBy: string
  exchangeInstructions: string
  exchangePicture: string
  exchangeReason: string
  refundAmount: Amount
  cancelAfterOrderStatus: SupplyOrderState
  type: 'goods'
  applyQuantity: number
  productId: string
}

/** Request that opens a case on a hire or a farm work. */
export interface WorkCaseForm {
  amount: Amount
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

/** How far the work of an order has come, according to the order's record. */
export enum Progress { paid, arrived, done, confirmed }

/** How far the work has come according to the claimant: `workStatus`, a value of the dictionary `work_status`. */
export enum WorkStatus {
  notBegun = 1,
  underWay = 2,
  finished = 3,
}

/**
 * Why a claim on a hire or a farm work is rejected; an empty text approves it. Pay requires that the order's record says "done",
 * a refund that nobody has arrived yet. A claim that contradicts the claimant's own statement is rejected, too.
 */
export function objectionTo(claimsPay: boolean, progress: Progress, said: WorkStatus | 0): string {
  if (claimsPay) {
    if (progress === Progress.paid) return '还没有确认到达'
    if (progress === Progress.arrived) return '还没有确认完工'
    return said === WorkStatus.notBegun ? '申请里选的是“未开工”' : ''
  }
  if (progress === Progress.paid) return said > WorkStatus.notBegun ? '申请里说已经开工' : ''
  return { [Progress.arrived]: '已经确认到达', [Progress.done]: '已经确认完工', [Progress.confirmed]: '已经确认完成' }[progress]
}

const { asked, approved, rejected, sentBack, refunded, refundFailed, atPlatform, failed, platformApproved, platformRejected, refundedAfterShipping, closed } = CaseState
type Shown = Partial<AfterSalesCase>

/** Cases on farm work may have any `orderType` that isn't one of the other two. */
export const isOnFarmWork = (kind?: OrderKind) => kind !== OrderKind.supply && kind !== OrderKind.hire

const asksForParcel = (one: Shown) => one.platformIntervention === steppedIn

/** Whether the case has ended without a refund. Then `refundAmount` is only the sum that the user has claimed. */
export const isTurnedDown = (one: { refundStatus?: RefundState; afterSalesStatus?: number | null }) => Number(one.refundStatus) !== RefundState.refunded
  && [rejected, refundFailed, failed, platformRejected, closed].includes(Number(one.afterSalesStatus))

/** Whether the buyer of a supply order has the money back. An order that is on its way stays "shipped" then. */
export const isRefunded = (order: { agriculturalOrderStatus: SupplyOrderState; afterSalesStatus?: number | null }) =>
  [SupplyOrderState.refunded, SupplyOrderState.closed].includes(order.agriculturalOrderStatus)
  || [refunded, refundedAfterShipping].includes(Number(order.afterSalesStatus))

const parcelText = '待上传物流单号'

/** State of a case, as its card shows it. */
export function caseText(one: Shown): string {
  // Farm work has no shop, and a case doesn't say whether its worker claims the pay or its publisher a refund. So the texts fit both
  if (isOnFarmWork(one.orderType)) {
    if (one.refundStatus === RefundState.refunded) return '款项已到账'
    const words = { [asked]: '已提交申请，待处理', [rejected]: '申请没有通过' }[one.afterSalesStatus as number]
    if (words) return words
  }
  const sent = Boolean(one.returnTrackingNumber)
  const texts: Record<number, string> = {
    [asked]: '用户提交申请，待商家处理',
    [approved]: asksForParcel(one) ? parcelText : '审核通过',
    [rejected]: sent ? '商家已驳回退款' : '商家已驳回',
    [sentBack]: sent ? '待商家处理' : '用户提交,申请待商家处理',
    [refunded]: one.afterSalesType === CaseType.returnAndRefund ? '退货退款，退款成功' : '退款成功',
    [refundFailed]: '退款失败',
    [atPlatform]: sent ? '已发货,平台处理中' : '平台处理中',
    [failed]: '售后失败',
    [platformApproved]: '平台通过',
    [platformRejected]: '已完结，平台已驳回',
    [refundedAfterShipping]: '已发货，退款成功',
    [closed]: '关闭',
  }
  return texts[one.afterSalesStatus!] ?? ''
}

/** Whether the case waits for the buyer, who has to send the goods back. */
export const isCaseDue = (one: Shown) => caseText(one) === parcelText

export enum CaseAction {
  withdraw = 'qx',
  open = 'xq',
  remove = 'sc',
  chatWithShop = 'lx',
  callPlatform = 'pt',
}
const { withdraw, open, remove, chatWithShop, callPlatform } = CaseAction

export function caseButtons(one: Shown): [text: string, action: CaseAction][] {
  const sent = Boolean(one.returnTrackingNumber)
  const isWork = one.orderType !== OrderKind.supply
  switch (Number(one.afterSalesStatus)) {
    case asked:
      return [['撤销售后', withdraw], [isWork ? '售后详情' : '物流单号', open]]
    case rejected:
      // The order goes on after a rejection, so there is nothing left to withdraw
      if (isWork) return [['删除', remove], ['售后详情', open]]
      return [sent ? ['售后详情', open] : ['撤销售后', withdraw], ['联系商家', chatWithShop], ['申请平台介入', callPlatform]]
    case sentBack:
      return [['撤销售后', withdraw], ['退货物流', open]]
    case atPlatform:
      return [['联系商家', chatWithShop], sent ? ['详情售后', open] : ['撤销售后', withdraw]]
    case approved:
    case refunded:
    case platformApproved:
    case platformRejected:
    case refundedAfterShipping:
      return asksForParcel(one) ? [['撤销售后', withdraw], ['物流单号', open]] : [['删除', remove], ['售后详情', open]]
    default:
      return []
  }
}

export type CaseStep = '提交申请' | '商家审核' | '寄回货物' | '完成'

export const caseSteps = (onlyRefund: boolean): CaseStep[] => (onlyRefund ? ['提交申请', '商家审核', '完成'] : ['提交申请', '商家审核', '寄回货物', '完成'])

/** Headline on the page of a case (its second part in green) and the current step. Undefined for a state without a headline. */
export function caseHeadline(one: AfterSalesCase, type: CaseType, kind: OrderKind) {
  const state = Number(one.afterSalesStatus)
  const refund = Number(one.refundStatus)
  const paidBack = '退款已返回您的帐户'
  type Line = [holds: boolean, plain: string, green: string, step: CaseStep]

  const turnedDown: Line = [state === rejected, '申请没有通过，订单照旧', '', '完成']
  const workLines: Line[] = [
    [state === asked, '服务单已申请成功，', '待审核', '商家审核'],
    [state === approved && refund === RefundState.pending, '申请已通过，', '款项即将到账', '商家审核'],
    [state === approved && refund === RefundState.refunded, '申请已通过，款项已到账', '', '完成'],
    turnedDown,
  ]
  const hireLines: Line[] = [
    [state === asked, '服务单已申请成功，', '商家审核', '商家审核'],
    [state === approved && refund === RefundState.pending, '', '商家审核，待退款', '商家审核'],
    [state === approved && refund === RefundState.refunded, `商家确认，${paidBack}`, '', '完成'],
    turnedDown,
  ]
  const refundLines: Line[] = [
    [state === platformApproved, `平台已通过，${paidBack}`, '', '完成'],
    [state === refunded, `退款成功，${paidBack}`, '', '完成'],
    [state === refundedAfterShipping, `已完成，${paidBack}`, '', '完成'],
    [refund === RefundState.refunded, `商家确认，${paidBack}`, '', '完成'],
    [refund === RefundState.failed, '退款失败', '', '完成'],
    [state === rejected, '商家驳回', '', '完成'],
    [state === asked, '服务单已申请成功，', '待商家审核', '商家审核'],
    [state === approved, '商家已审核，', '退款中', '商家审核'],
  ]
  const returnLines: Line[] = [
    [type === CaseType.returnAndRefund && state === platformRejected && refund === RefundState.pending, '已完结，平台驳回', '', '寄回货物'],
    [state === asked, '服务单已申请成功，', '商家审核', '商家审核'],
    [refund === RefundState.failed, '退款失败', '', '寄回货物'],
    [refund === RefundState.refunded, `商家确认，${paidBack}`, '', '寄回货物'],
    [state === rejected, '', '', '寄回货物'],
    [state === refunded, `已完成，${paidBack}`, '', '完成'],
    [Boolean(one.returnTrackingNumber), '您已寄回货物，等待', '商家处理', '寄回货物'],
    [true, '商家审核通过，等待您', '寄回货物', '商家审核'],
  ]
  const lines = type !== CaseType.refund ? returnLines : kind === OrderKind.supply ? refundLines : isOnFarmWork(kind) ? workLines : hireLines
  const line = lines.find(([holds]) => holds)
  return line && { plain: line[1], green: line[2], step: line[3] }
}

export const canWithdraw = (one: AfterSalesCase, kind: OrderKind) =>
  (kind === OrderKind.supply ? one.afterSalesStatus <= approved && one.refundStatus !== RefundState.refunded : one.afterSalesStatus < approved)

/** Whether the shop doesn't have to approve a refund, because nothing has been shipped or picked up yet. */
export const isRefundedAtOnce = (order: { agriculturalOrderStatus: SupplyOrderState; deliveryType: DeliveryType }) =>
  order.agriculturalOrderStatus === SupplyOrderState.paid
  || order.agriculturalOrderStatus === SupplyOrderState.shipped && order.deliveryType === DeliveryType.pickup
