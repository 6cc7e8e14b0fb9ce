import { evaluationList } from '@/api/farmWork'
import { ordersEdit, queryOrderDetail } from '@/api/machinery'
import { queryOrderInfoById } from '@/api/order'
import { appTradeQuery, editMaterialOrder, PaymentCallback, queryByOrderId as queryWechatTrade } from '@/api/payment'
import { getBywaterCardNum } from '@/api/waterCard'
import { EnrolmentState } from '@/domain/enrolment'
import { HireState } from '@/domain/hireOrder'
import { type Channel, channels } from '@/domain/payChannel'
import { SupplyOrderState } from '@/domain/supplyOrder'
import { emitAppEvent } from '@/kit/events'
import { storage } from '@/kit/storage'
import { me } from '@/store/me'
import { LoginRequired, Refused } from '@/utils/outcome'
import { untilAnswered } from '@/utils/untilAnswered'

/*
 * How nobody pays twice, and no payment gets lost:
 *
 * - Whether an order is paid is read from the order itself. A successful payment at WeChat proves little, because WeChat knows only an
 *   id that all orders of a purchase, or all workers of a farm work, share.
 * - A payment that the user has started stays on the phone until its order is no longer unpaid, or until the payment has failed. So the
 *   payment page, or the next start of the app, can find out what has become of it.
 * - The server learns of a payment with Alipay, and of every recharge, from the app: this report marks the order as paid. It is repeated
 *   until it is answered, but only while the order is unpaid, because a late report would set a shipped order back.
 */

/** One order, or several that are paid together. */
export interface PayableOrder {
  type: 'goods' | 'machine' | 'work' | 'WaterCard'
  /** what WeChat gets: the id of the main order, the hire order, the farm work or the recharge */
  id: string
  /** what Alipay gets: the ids of the orders, joined by "," */
  orderId: string
  /** only for a recharge of the user's own water card */
  cardNum?: string
}

interface Payment extends PayableOrder {
  channel: Channel
  /** WeChat or Alipay has the money */
  hasArrived?: boolean
  /** A recharge that the server knows. It's kept until the user has been told. */
  isReported?: boolean
}

type OrderState = 'unpaid' | 'paid' | 'cancelled'

const payments = (): Record<string, Payment | undefined> => storage.get('unsettledPayments') || {}
export const openPayment = (key: string) => payments()[key]
/** The open payments for an order, also those for several orders together. */
export const openPaymentKeys = (key: string) => Object.keys(payments()).filter(one => one.split(',').some(id => key.split(',').includes(id)))

/** Keeps a payment on the phone. Without one, the last payment with this key is forgotten. */
export function keepPayment(key: string, payment?: Payment) {
  const all = { ...payments(), [key]: payment }
  if (Object.values(all).some(Boolean)) storage.set('unsettledPayments', all)
  else storage.remove('unsettledPayments')
}

function note(key: string, news: Partial<Payment>) {
  const payment = openPayment(key)
  // The user may have logged out in the meantime
  if (payment) keepPayment(key, { ...payment, ...news })
}

/** The publisher accepts a worker who has signed up by paying. */
export const unpaidEnrolment = [EnrolmentState.signedUp, EnrolmentState.accepted]

function stateOf(state: number | undefined, unpaid: number[], cancelled: number): OrderState {
  if (!state || unpaid.includes(state)) return 'unpaid'
  return state === cancelled ? 'cancelled' : 'paid'
}

/** Reads the state of each order from the order itself. */
async function readStates({ type, id, orderId, cardNum }: PayableOrder): Promise<OrderState[]> {
  if (type === 'goods') {
    const replies = await Promise.all(orderId.split(',').map(one => queryOrderInfoById({ orderId: one, createBy: me.id })))
    return replies.map(one => stateOf(one.queryOrderInfoAndEnterpriseInfoById?.agriculturalOrderStatus, [SupplyOrderState.unpaid], SupplyOrderState.cancelled))
  }
  if (type === 'machine') return [stateOf((await queryOrderDetail({ orderId: id })).orderStatus, [HireState.unpaid], HireState.cancelled)]
  if (type === 'work') {
    const enrolment = (await evaluationList({ farmWorkNumber: id })).find(one => one.id === orderId)
    return [stateOf(enrolment?.workingCondition, unpaidEnrolment, EnrolmentState.cancelled)]
  }
  // The recharges of other users' cards can't be read
  const recharges = cardNum ? await getBywaterCardNum({ waterCardNum: cardNum }) : []
  return [recharges.some(one => one.id === id && one.payWay) ? 'paid' : 'unpaid']
}
export const readOrder = async (order: PayableOrder) => (await readStates(order)).find(state => state !== 'unpaid') ?? 'unpaid'

/** How the payment services differ. */
const services: Record<Channel, {
  /** Asks the server for the state of a payment. */
  queryTrade: (order: PayableOrder) => Promise<string>
  /** Whether this state is that of the orders, and not of an id that they share with others. */
  knowsOrders: boolean
  /** Whether the server learns from the service which orders are paid, and not from the app. */
  reportsOrders: boolean
}> = {
  wx: { queryTrade: ({ id }) => queryWechatTrade({ id }), knowsOrders: false, reportsOrders: true },
  zfb: { queryTrade: ({ orderId }) => appTradeQuery({ outTradeNo: orderId }), knowsOrders: true, reportsOrders: false },
}

/** Marks the orders with these ids as paid, unless the server does that by itself. */
async function report({ channel, type, id, orderId }: Payment, unpaid: string) {
  const { payWay } = channels[channel]
  if (type === 'WaterCard') await PaymentCallback({ id, payWay })
  else if (services[channel].reportsOrders) return
  else if (type === 'machine') await ordersEdit({ id, orderStatus: HireState.paid, payWay })
  else if (type === 'goods') {
    const actPayId = orderId.includes(',') ? id : orderId
    await editMaterialOrder({ id: unpaid, mainOrderId: id, agriculturalOrderStatus: SupplyOrderState.paid, actPayId, payWay })
  }
}

const isSuccess = (trade: string) => trade === 'SUCCESS' || trade === 'TRADE_SUCCESS'

/** Asks for the state of an open payment, and notes what it says. */
export async function readTrade(key: string) {
  const payment = openPayment(key)
  if (!payment) return ''
  const trade = await services[payment.channel].queryTrade(payment)
  if (isSuccess(trade)) note(key, { hasArrived: true })
  if (trade === 'TRADE_CLOSED') keepPayment(key)
  return trade
}

/** Whether the state of a payment is that of this order, and not of another one with the same id. */
const isOwnTrade = ({ channel, type }: Payment) => services[channel].knowsOrders || type === 'machine' || type === 'WaterCard'

/** `unclear`: the orders are unpaid, but the user may have paid for them. Undefined: this payment changes nothing any more. */
type Outcome = 'paid' | 'unclear' | undefined

async function settleOnce(key: string): Promise<Outcome> {
  const payment = openPayment(key)
  if (!payment || payment.isReported) return payment && 'paid'
  const states = await readStates(payment)
  const unpaid = payment.orderId.split(',').filter((_, place) => states[place] === 'unpaid')
  if (unpaid.length) {
    const trade = payment.hasArrived ? 'SUCCESS' : await readTrade(key).catch(error => {
      if (error instanceof Refused && !(error instanceof LoginRequired)) return 'TRADE_FINISHED'
      throw error
    })
    if (trade === 'TRADE_FINISHED') return 'unclear'
    if (!isSuccess(trade)) return
    if (!isOwnTrade(payment)) return 'unclear'
    await report(payment, unpaid.join())
  }
  if (payment.type === 'WaterCard') note(key, { isReported: true })
  else if (!unpaid.length) {
    keepPayment(key)
    return
  }
  return 'paid'
}

const inProgress = new Map<string, Promise<Outcome>>()

/** Finds out what has become of a payment, and reports it if necessary. */
export function settle(key: string) {
  const outcome = inProgress.get(key) ?? untilAnswered(() => settleOnce(key)).finally(() => inProgress.delete(key))
  inProgress.set(key, outcome)
  return outcome
}

/** Called when the app starts: it may have been closed while WeChat or Alipay was open, or before a report was answered. */
export const settleAll = () => Object.keys(payments()).forEach(async key => {
  await settle(key)
  emitAppEvent('refreshData')
})
