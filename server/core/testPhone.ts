import { people, type Person } from '../seed/users'
import { operations } from './app'
import { signIn } from './session'

/** An HTTP client for tests that behaves like one phone: it keeps its cookie and its latest login. `key` is the `Idempotency-Key`. */
export function phone(token = '') {
  let cookie = ''
  return async (operation: string, data: object | string = {}, key = '') => {
    const [method, path] = operation.split(' ') as [string, string]
    const query = method === 'GET' ? `?${new URLSearchParams(data as Record<string, string>)}` : ''
    const response = await operations.request(`/${path}${query}`, {
      method,
      headers: { cookie, 'X-Access-Token': token, 'Idempotency-Key': key },
      body: method === 'GET' ? undefined : typeof data === 'string' ? data : JSON.stringify(data),
    })
    cookie ||= response.headers.get('set-cookie')?.split(';')[0] ?? ''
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

/** Pays with Alipay: the app's request, then the payment on the phone. Returns the refusal, if there is one. */
export async function payFor(ask: ReturnType<typeof phone>, orderType: 'goods' | 'machine' | 'work' | 'WaterCard', orderNo: string, totalAmount: number | string) {
  const order = await ask('POST sys/alipay/appPay', { orderNo, totalAmount, orderType })
  return order.startsWith('refused') ? order : ask('POST cashier/alipay', { order })
}
