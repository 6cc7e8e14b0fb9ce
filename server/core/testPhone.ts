import { operations } from './app'

/** One phone, for tests: it keeps its cookie, and the login that it was last given. */
export function phone() {
  let cookie = ''
  let token = ''
  return async (key: string, data: object | string = {}) => {
    const [method, path] = key.split(' ') as [string, string]
    const query = method === 'GET' ? `?${new URLSearchParams(data as Record<string, string>)}` : ''
    const response = await operations.request(`/${path}${query}`, {
      method,
      headers: { cookie, 'X-Access-Token': token },
      body: method === 'GET' ? undefined : typeof data === 'string' ? data : JSON.stringify(data),
    })
    cookie ||= response.headers.get('set-cookie')?.split(';')[0] ?? ''
    const { success, message, result } = await response.json()
    token = result?.token ?? token
    return success ? result : `refused: ${message}`
  }
}
