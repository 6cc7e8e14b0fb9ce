// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { keepPayment, openPayment, openPaymentKeys, settle } from './openPayments'
import { storage } from '@/kit'

/** What the server answers, by the last part of the path. A function may lose the answer by throwing. */
let answers: Record<string, unknown>
const sent: [string, unknown][] = []

beforeEach(() => {
  vi.useFakeTimers()
  storage.clear()
  sent.length = 0
  vi.stubGlobal('fetch', async (address: string, { body }: RequestInit) => {
    const { pathname, searchParams } = new URL(address, 'https://example.com')
    const name = pathname.split('/').at(-1)!
    if (body) sent.push([name, JSON.parse(String(body))])
    const answer = answers[name]
    return new Response(JSON.stringify({ success: true, result: typeof answer === 'function' ? answer(searchParams.get('orderId')) : answer }))
  })
})
afterEach(() => {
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
async function settled(key: string) {
  const outcome = settle(key)
  await vi.advanceTimersByTimeAsync(10_000)
  return outcome
}

it.each([
  ['is repeated while the order is unpaid', 1, 2],
  ['is not repeated once the machine is on its way', 3, 1],
])('a lost report of an Alipay payment %s', async (_, laterStatus, reports) => {
  const order = { orderStatus: 1 }
  answers = { queryOrderDetail: () => order, appTradeQuery: 'TRADE_SUCCESS', edit: losing(() => (order.orderStatus = laterStatus)) }
  keepPayment('7', { channel: 'zfb', type: 'machine', id: '7', orderId: '7' })
  await settled('7')
  expect(sent).toEqual(Array(reports).fill(['edit', { id: '7', orderStatus: 2, payWay: 2 }]))
  order.orderStatus = 3
  await settled('7')
  expect(sent).toHaveLength(reports)
  expect(openPayment('7')).toBeUndefined()
})

it.each([
  ['waits for the payment', 3, 'unclear', true],
  ['is paid', 4, undefined, false],
])('a payment at WeChat, which may be that of another worker of the same farm work, says nothing about an order that %s', async (_, workingCondition, outcome, isKept) => {
  answers = { queryByOrderId: 'SUCCESS', queryfarmWorkerNumber: [{ id: '71', workingCondition: 4 }, { id: '72', workingCondition }] }
  keepPayment('72', { channel: 'wx', type: 'work', id: '7', orderId: '72' })
  expect(await settled('72')).toBe(outcome)
  expect(Boolean(openPayment('72'))).toBe(isKept)
})

it('orders that were paid together are reported without those that are no longer unpaid', async () => {
  const states: Record<string, number> = { 71: 6, 72: 1, 73: 1 }
  answers = {
    queryOrderInfoById: (orderId: string) => ({ queryOrderInfoAndEnterpriseInfoById: { agriculturalOrderStatus: states[orderId] } }),
    appTradeQuery: 'TRADE_SUCCESS',
  }
  keepPayment('71,72,73', { channel: 'zfb', type: 'goods', id: '7', orderId: '71,72,73' })
  expect(openPaymentKeys('72')).toEqual(['71,72,73'])
  expect(await settled('71,72,73')).toBe('paid')
  expect(sent).toEqual([['edit', { id: '72,73', mainOrderId: '7', agriculturalOrderStatus: 2, actPayId: '7', payWay: 2 }]])
})

it.each([
  ['of another user\'s card is reported until there is an answer', '', 2],
  ['of the own card is not reported again if the first report has arrived', '3717', 1],
])('a recharge by WeChat %s, and never after that', async (_, cardNum, reports) => {
  const recharge = { id: '7', money: '50', orderStatus: null, payWay: null as number | null }
  answers = { getBywaterCardNum: () => [recharge], queryByOrderId: 'SUCCESS', PaymentCallback: losing(() => (recharge.payWay = 1)) }
  keepPayment('50,3717', { channel: 'wx', type: 'WaterCard', id: '7', orderId: '7', cardNum })
  for (let visit = 0; visit < 2; visit++) expect(await settled('50,3717')).toBe('paid')
  expect(sent).toEqual(Array(reports).fill(['PaymentCallback', { id: '7', payWay: 1 }]))
})
