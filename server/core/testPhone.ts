import { randomBytes } from 'node:crypto'
import { expect, vi } from 'vitest'
import { people, type Person } from '../seed/users'
import { operations } from './app'
import { signIn } from './session'

/** An HTTP client for tests that behaves like one phone: it keeps its id and its latest login. Requests with the same `key` are retries of the first. */
export function phone(token = '') {
  const id = randomBytes(8).toString('hex')
  let requests = 0
  return async (operation: string, data: object | string = {}, key = `${++requests}`) => {
    const [method, path] = operation.split(' ') as [string, string]
    const query = method === 'GET' ? `?${new URLSearchParams(data as Record<string, string>)}` : ''
    const response = await operations.request(`/${path}${query}`, {
      method,
      headers: { 'X-Access-Token': token, 'Idempotency-Key': `${id}-${key}` },
      body: method === 'GET' ? undefined : typeof data === 'string' ? data : JSON.stringify(data),
    })
    const reply = await response.json()
    const { success, message, result } = reply
    // Outside services don't use the envelope
    if (success === undefined) return reply
    token = result?.token ?? token
    return success ? result : `refused: ${message}`
  }
}

/** The phone of a logged-in user, or of a visitor. */
export const phoneOf = (who?: Person) => phone(who && signIn(people[who].id).token)

/** Logs in with the password, which a change of the phone number needs. */
export const logIn = (ask: ReturnType<typeof phone>, who: Person) => ask('POST sys/login2', { phone: people[who].phone, password: people[who].password })

/** For requests that have fields which their type doesn't know: expects the log to name them, and keeps that out of the tests' output. */
export async function expectUnknown<T>(fields: string, send: () => Promise<T>) {
  const log = vi.spyOn(console, 'info').mockImplementation(() => {})
  const answer = await send()
  expect(log.mock.calls).toEqual([[expect.stringContaining(` has no field ${fields} in `)]])
  log.mockRestore()
  return answer
}

/** How the app reports a payment with Alipay. The server hears of farm work by itself. */
const reports: Record<string, [operation: string, data: object]> = {
  goods: ['POST agricultural_material_order/agriculturalMaterialOrder/edit', { agriculturalOrderStatus: 2 }],
  machine: ['POST agriculturalmachineryorders/agriculturalMachineryOrders/edit', { orderStatus: 2 }],
  WaterCard: ['POST irrigation/waterCardRechargeOrder/PaymentCallback', {}],
}

/** Pays with Alipay: the app's request, the payment on the phone, and the app's report. Returns the refusal, if there is one. */
export async function payFor(ask: ReturnType<typeof phone>, orderType: 'goods' | 'machine' | 'work' | 'WaterCard', orderNo: string, totalAmount: number | string) {
  const order = await ask('POST sys/alipay/appPay', { orderNo, totalAmount, orderType })
  if (order.startsWith('refused')) return order
  const answer = await ask('POST cashier/alipay', { order })
  if (reports[orderType]) await ask(reports[orderType][0], { id: orderNo, payWay: 2, ...reports[orderType][1] })
  return answer
}
