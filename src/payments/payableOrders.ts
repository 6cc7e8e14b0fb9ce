import { evaluationList } from '@/api/farmWork'
import { queryOrderDetail } from '@/api/machinery'
import { queryOrderInfoById } from '@/api/order'
import { appTradeQuery, editMaterialOrder, PaymentCallback, queryByOrderId as queryWechatTrade, reportPaidHire } from '@/api/payment'
import { getBywaterCardNum } from '@/api/waterCard'
import { EnrolmentState, unpaidEnrolment } from '@/domain/enrolment'
import { HireState } from '@/domain/hireOrder'
import { type Channel, channels, type PayableOrder } from '@/domain/payChannel'
import { SupplyOrderState, timeToPay } from '@/domain/supplyOrder'
import { ignoreRefusal } from '@/kit/outcome'
import { me } from '@/store/me'

/* What the server says about orders and their payments, and what it has to be told, for each kind of order. `openPayments.ts` uses it. */

type PaidOrder = PayableOrder & { channel: Channel }

/** `late`: cancelled, and the time to pay is over. */
export type OrderState = 'unpaid' | 'paid' | 'cancelled' | 'late'

function stateOf(state: number | undefined, unpaid: number[], cancelled: number): OrderState {
  if (!state || unpaid.includes(state)) return 'unpaid'
  return state === cancelled ? 'cancelled' : 'paid'
}

/** Reads the state of each order from the order itself. */
export async function readStates({ type, id, orderId, cardNum }: PayableOrder): Promise<OrderState[]> {
  if (type === 'goods') {
    return Promise.all(orderId.split(',').map(async one => {
      const order = (await queryOrderInfoById({ orderId: one, createBy: me.id })).queryOrderInfoAndEnterpriseInfoById
      const state = stateOf(order?.agriculturalOrderStatus, [SupplyOrderState.unpaid], SupplyOrderState.cancelled)
      return state === 'cancelled' && !timeToPay(order?.createTime) ? 'late' : state
    }))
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
export const arePaid = (states: OrderState[]) => states.length > 0 && states.every(state => state === 'paid')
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
export const readTrade = (order: PaidOrder) => services[order.channel].queryTrade(order)
export const isSuccess = (trade: unknown) => trade === 'SUCCESS' || trade === 'TRADE_SUCCESS'

/** Whether the state of a payment is that of this order, and not of another one with the same id. */
export const isOwnTrade = ({ channel, type }: PaidOrder) => services[channel].knowsOrders || type === 'machine' || type === 'WaterCard'

/** Marks those orders of a payment as paid that are in this state, unless the server does that by itself. Returns whether all are paid then. */
export async function report(order: PaidOrder, states: OrderState[], state: OrderState) {
  const { channel, type, id, orderId } = order
  const { payWay } = channels[channel]
  async function send() {
    if (type === 'WaterCard') await PaymentCallback({ id, payWay })
    else if (services[channel].reportsOrders) return
    else if (type === 'machine') await reportPaidHire({ id, orderStatus: HireState.paid, payWay })
    else if (type === 'goods') {
      const ids = orderId.split(',')
      await editMaterialOrder({
        id: ids.filter((_, place) => states[place] === state).join(),
        mainOrderId: id,
        agriculturalOrderStatus: SupplyOrderState.paid,
        actPayId: ids.length > 1 ? id : orderId,
        payWay,
      })
    }
  }
  return send().then(async () => type === 'WaterCard' || arePaid(await readStates(order))).catch(ignoreRefusal)
}
