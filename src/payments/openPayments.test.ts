// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { PayableOrder } from '@/domain/payChannel'
import { chinaTime } from '@/domain/time'
import { onAppEvent, storage } from '@/kit'
import { updateMe } from '@/store/me'
import { logOut } from '@/store/session'
import { offerServiceCall } from '@/utils/offerServiceCall'
import { checkPayments, endRecharge, forgetPayments, newPayment, openWallet, settle, settleAll } from './openPayments'

vi.mock('@/utils/offerServiceCall')
vi.mock('@/store/user', () => ({ useUserStore: () => ({ $patch() {} }) }))

/** What the server answers, by the last part of the path. A function may lose the answer by throwing, or refuse by returning `refusal`. */
let answers: Record<string, unknown>
const refusal = Symbol('refusal')
const sent: [string, unknown][] = []

beforeEach(() => {
  vi.useFakeTimers()
  storage.clear()
  vi.clearAllMocks()
  updateMe({ id: '1', token: 'T' })
  sent.length = 0
  vi.stubGlobal('fetch', async (address: string, { body }: RequestInit) => {
    const { pathname, searchParams } = new URL(address, 'https://example.com')
    const name = pathname.split('/').at(-1)!
    if (body) sent.push([name, JSON.parse(String(body))])
    const answer = answers[name]
    const result = typeof answer === 'function' ? answer(searchParams.get('orderId')) : answer
    return new Response(JSON.stringify({ success: result !== refusal, message: '系统繁忙', result }))
  })
})
afterEach(() => {
  vi.clearAllTimers()
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

/** A server that has got a report, but whose answer gets lost once. */
function losing(change = () => {}) {
  let isLost = false
  return () => {
    if (isLost) return ''
    isLost = true
    change()
    throw new TypeError('Failed to fetch')
  }
}

/** The app is closed while the user pays. */
async function pay(order: PayableOrder, channel: 'wx' | 'zfb') {
  const payment = newPayment(order, channel)
  await openWallet(payment, async () => undefined)
  return payment
}
/** Time passes while the app is open. */
async function wait(minutes = 1) {
  void settleAll()
  await vi.advanceTimersByTimeAsync(minutes * 60_000)
}
const isOpen = () => Boolean(storage.get('openPayments'))
const hire: PayableOrder = { type: 'machine', id: '7', orderId: '7' }

it.each([
  ['is repeated while the order is unpaid', 1, 2],
  ['is not repeated once the machine is on its way', 3, 1],
])('a lost report of an Alipay payment %s', async (_, laterStatus, reports) => {
  const order = { orderStatus: 1 }
  answers = { queryOrderDetail: () => order, appTradeQuery: 'TRADE_SUCCESS', edit: losing(() => (order.orderStatus = laterStatus)) }
  await pay(hire, 'zfb')
  void settleAll()
  await vi.advanceTimersByTimeAsync(4000)
  expect(sent).toEqual(Array(reports).fill(['edit', { id: '7', orderStatus: 2, payWay: 2 }]))
  order.orderStatus = 3
  await wait()
  expect(sent).toHaveLength(reports)
  expect(isOpen()).toBe(false)
})

it.each([
  // Over at once, so the list of orders doesn't load again
  ['by Alipay', 'zfb', () => expect(isOpen()).toBe(false)],
  ['by WeChat, of which the app has not heard yet,', 'wx', () => forgetPayments({ orderId: '7' })],
] as const)('a hire that was paid %s, cancelled and refunded is over', async (_, channel, cancel) => {
  const order = { orderStatus: 1 }
  answers = { queryOrderDetail: () => order, appTradeQuery: 'TRADE_SUCCESS', queryByOrderId: 'SUCCESS', edit: () => (order.orderStatus = 2) }
  expect(await settle(await pay(hire, channel))).toBe('paid')
  cancel()
  order.orderStatus = 6
  await wait()
  expect([isOpen(), vi.mocked(offerServiceCall).mock.calls]).toEqual([false, []])
})

it('a payment of which the server hears late, and whose report it refuses at first, is reported while the app stays open', async () => {
  const [order, refusals] = [{ orderStatus: 1 }, [refusal, refusal]]
  const start = Date.now()
  answers = {
    queryOrderDetail: () => order,
    appTradeQuery: () => (Date.now() < start + 40_000 ? 'WAIT_BUYER_PAY' : 'TRADE_SUCCESS'),
    edit: () => refusals.pop() ?? (order.orderStatus = 2),
  }
  const payment = await pay(hire, 'zfb')
  expect(await settle(payment)).toBe('unclear')
  await wait(20)
  expect([sent.length, order.orderStatus, isOpen()]).toEqual([3, 2, false])
})

it('an open payment waits for its user while somebody else is logged in', async () => {
  const order = { orderStatus: 1 }
  answers = { queryOrderDetail: () => order, appTradeQuery: 'TRADE_SUCCESS', edit: () => (order.orderStatus = 2) }
  await pay(hire, 'zfb')
  logOut()
  updateMe({ id: '2', token: 'U' })
  await wait()
  expect([sent, isOpen()]).toEqual([[], true])
  logOut()
  updateMe({ id: '1', token: 'V' })
  await wait()
  expect([sent.length, isOpen()]).toEqual([1, false])
})

it.each([
  ['was not paid in time, and is reported once', 40, 1],
  ['was cancelled by somebody, and is not reported', 10, 0],
])('the user reads who helps, if money was paid for an order that %s', async (_, age, reports) => {
  const order = { agriculturalOrderStatus: 6, createTime: chinaTime().subtract(age, 'minute').format('YYYY-MM-DD HH:mm:ss') }
  answers = { queryOrderInfoById: { queryOrderInfoAndEnterpriseInfoById: order }, appTradeQuery: 'TRADE_SUCCESS', edit: refusal }
  await pay({ type: 'goods', id: '7', orderId: '71' }, 'zfb')
  await wait(40)
  expect([sent.length, vi.mocked(offerServiceCall).mock.calls.length, isOpen()]).toEqual([reports, 1, false])
})

it.each([
  ['waits for the payment', 3, 'unclear', true],
  ['is paid', 4, 'paid', false],
])('a payment at WeChat, which may be that of another worker of the same farm work, says nothing about an order that %s', async (_, workingCondition, outcome, isKept) => {
  answers = { queryByOrderId: 'SUCCESS', queryfarmWorkerNumber: [{ id: '71', workingCondition: 4 }, { id: '72', workingCondition }] }
  expect(await settle(await pay({ type: 'work', id: '7', orderId: '72' }, 'wx'))).toBe(outcome)
  expect(isOpen()).toBe(isKept)
})

it('orders that were paid together are reported without those that are no longer unpaid', async () => {
  const states: Record<string, number> = { 71: 2, 72: 1, 73: 1 }
  answers = {
    queryOrderInfoById: (orderId: string) => ({ queryOrderInfoAndEnterpriseInfoById: { agriculturalOrderStatus: states[orderId] } }),
    appTradeQuery: 'TRADE_SUCCESS',
  }
  expect(await settle(await pay({ type: 'goods', id: '7', orderId: '71,72,73' }, 'zfb'))).toBe('paid')
  expect(sent).toEqual([['edit', { id: '72,73', mainOrderId: '7', agriculturalOrderStatus: 2, actPayId: '7', payWay: 2 }]])
})

it.each([
  ['of another user\'s card is reported until there is an answer', '', 2],
  ['of the own card is not reported again if the first report has arrived', '3717', 1],
])('a recharge by WeChat %s, and never after that', async (_, cardNum, reports) => {
  const recharge = { id: '7', money: '50', orderStatus: null, payWay: null as number | null }
  answers = { getBywaterCardNum: () => [recharge], queryByOrderId: 'SUCCESS', PaymentCallback: losing(() => (recharge.payWay = 1)) }
  const showNewBalance = vi.fn()
  onAppEvent('refreshData', showNewBalance)
  const payment = await pay({ type: 'WaterCard', id: '7', orderId: '7', cardNum, target: '3717', money: '50' }, 'wx')
  await wait()
  expect(showNewBalance).toHaveBeenCalledTimes(1)
  expect(await settle(payment)).toBe('paid')
  expect(sent).toEqual(Array(reports).fill(['PaymentCallback', { id: '7', payWay: 1 }]))
})

it('the user is told only once of a recharge whose report the server refuses, and it is still reported', async () => {
  answers = { queryByOrderId: 'SUCCESS', PaymentCallback: refusal }
  const payment = await pay({ type: 'WaterCard', id: '7', orderId: '7', target: '3717', money: '50' }, 'wx')
  const check = () => checkPayments({ target: '3717', orderId: '' }, 'pay', { wait: async () => {} })
  expect(await check()).toMatchObject({ money: '50' })
  endRecharge(payment)
  expect(await check()).toBeUndefined()
  answers.PaymentCallback = ''
  await wait()
  expect([sent.length, isOpen()]).toEqual([2, false])
})
