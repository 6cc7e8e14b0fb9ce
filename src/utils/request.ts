import { config } from '@/config'
import { fileAt } from '@/device/files'
import { readRecord } from '@/domain/fields'
import { fileTooLarge, largestFile } from '@/domain/limits'
import { showToast } from '@/kit'
import { me } from '@/store/me'
import { takeErrand } from './errand'
import { Failed, Refused, SignedOut } from './outcome'
import { isPausedUntilTap, waitForLogin } from './waitForLogin'

/** for every request, socket, upload and download */
export const timeOut = 60_000

export interface ReplyEnvelope {
  success: boolean | number | string
  message: string
  code: number
  result: unknown
}

export interface PageResult<T> {
  records: T[]
  total: number
  pages: number
}

type Method = 'get' | 'post' | 'put' | 'delete' | 'GET' | 'POST' | 'PUT' | 'DELETE' | 'Delete'

interface Operation {
  /** relative to the server's base */
  url: string
  method?: Method
  data?: unknown
  /** It may run by itself after a login that came between: it moves no money, publishes nothing, and starts no pump. */
  repeats?: boolean
}

/** Lists and objects in a query travel as JSON text, absent values not at all. */
function toPairs(data: unknown) {
  const pairs = new URLSearchParams()
  for (const [name, value] of Object.entries(data ?? {})) {
    if (value === undefined || value === null) continue
    pairs.append(name, typeof value === 'object' ? JSON.stringify(value) : String(value))
  }
  return pairs
}

/** Fetches, and fails in one way whatever goes wrong on the road. */
async function fetchText(url: string, init: RequestInit = {}): Promise<string> {
  const stop = new AbortController()
  const timer = setTimeout(() => stop.abort(), timeOut)
  try {
    const response = await fetch(url, { ...init, signal: stop.signal })
    return await response.text()
  } catch (error) {
    throw new Failed(`${url}: ${error}`)
  } finally {
    clearTimeout(timer)
  }
}

/** Asks a service of somebody else, which answers JSON without our envelope and gets no login; a body makes it a POST. */
export async function fetchJson<T extends object>(url: string, body?: object): Promise<Partial<T>> {
  const text = await fetchText(url, body && { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) })
  try {
    return JSON.parse(text) ?? {}
  } catch {
    throw new Failed(`Not JSON: ${url}`)
  }
}

type Envelope = Partial<ReplyEnvelope>

/** What the server wrote, if it is a reply at all: a page of a proxy, nothing, or half a reply is none. */
function readReply(text: string): unknown {
  try {
    const reply: unknown = JSON.parse(text)
    if (reply !== null) return reply
  } catch {
    // A bare text is an answer too
    if (!/^\s*([<{["]|$)/.test(text)) return text
  }
  throw new Failed('Not a reply of the app server')
}

const isEnvelope = (reply: unknown): reply is Envelope => typeof reply === 'object' && !Array.isArray(reply)

// eslint-disable-next-line eqeqeq -- the server writes true, 1 or "1"
const succeeded = ({ success }: Envelope) => success == 1

/** What one person has begun never goes on in somebody else's name. */
function checkPerson(id: string) {
  if (id && me.id && id !== me.id) throw new SignedOut()
}

/**
 * Sends one operation to the app server and gives its `result`, or the whole reply when there is none.
 * Rejects with `Refused` once the person has read the server's message, with `Failed` when no answer came.
 */
export async function myRequest<T>(operation: Operation): Promise<T> {
  const { url, method = 'get', data = {}, repeats = method.toUpperCase() === 'GET' } = operation
  const asking = { id: me.id, token: me.token }
  if (!repeats && isPausedUntilTap()) throw new SignedOut()
  const errand = repeats ? undefined : takeErrand(method, url, data)
  const headers: Record<string, string> = {
    ...errand?.headers,
    // As the server expects it, misspelling included
    'content-type': 'application/json;charset:utf-8',
    'X-Access-Token': asking.token,
    'X-Device-Type': 'app',
  }
  let address = config.baseURL + url
  let body: string | undefined
  if (method.toUpperCase() === 'GET') {
    const query = toPairs(data).toString()
    if (query) address += `?${query}`
  } else if (method === 'delete') {
    headers['content-type'] = 'application/x-www-form-urlencoded'
    body = toPairs(data).toString()
  } else {
    body = typeof data === 'string' ? data : JSON.stringify(data)
  }

  const reply = readReply(await fetchText(address, { method: method.toUpperCase(), headers, body }))
  errand?.end()
  checkPerson(asking.id)
  // It went out between two logins and was answered as for a visitor, who is somebody again by now
  if (repeats && asking.id && !asking.token && me.token) return myRequest(operation)
  if (!isEnvelope(reply)) return readRecord(reply) as T
  if (Number(reply.code) === 401) {
    const login = waitForLogin(asking.token)
    // Its button can be tapped again at once
    if (!repeats) throw new SignedOut()
    await login
    // What a visitor sees is asked for anew by the page, which knows by then who they are
    if (!asking.id || asking.id !== me.id) throw new SignedOut()
    return myRequest(operation)
  }
  if (!succeeded(reply)) {
    if (reply.message) showToast(String(reply.message))
    throw new Refused(reply.message)
  }
  return readRecord(reply.result ?? reply) as T
}

/** Sends one file as the server's upload operations expect it. A photo cannot be taken twice: it goes on after a login, a visitor's too. */
export async function sendFile(path: string, filePath: string, fields: object): Promise<Envelope> {
  const asking = { id: me.id, token: me.token }
  const body = new FormData()
  const file = fileAt(filePath)
  if (file.size > largestFile) return { success: false, message: fileTooLarge }
  body.append('file', file, file.name)
  for (const [name, value] of Object.entries(fields)) body.append(name, String(value))
  // It has no end: a file that goes out again comes back under the same stored path
  const errand = takeErrand('POST', path, { filePath, ...fields })
  const headers = { ...errand.headers, 'X-Access-Token': asking.token }
  const reply = readReply(await fetchText(config.baseURL + path, { method: 'POST', headers, body }))
  checkPerson(asking.id)
  if (!isEnvelope(reply)) throw new Failed('Not a reply of the app server')
  if (Number(reply.code) !== 401) return reply
  await waitForLogin(asking.token)
  checkPerson(asking.id)
  if (!me.id) throw new SignedOut()
  return sendFile(path, filePath, fields)
}

/** What the file is, so that the server files it in the right place. */
export type FileKey =
  | 'mag' | 'agricultural_machinery' | 'farm_work' | 'user_voice' | 'msg' | 'feed_back' | 'refund_voucher'
  | 'Evidence' | 'id_card' | 'business_license' | 'drivers_license' | 'BankCard' | 'userAvatar'

/** Uploads a file that a picker or recorder gave, and answers its stored path. */
export async function uploadRequest(filePath: string, key: FileKey): Promise<string> {
  const reply = await sendFile('sys/common/upload', filePath, { isup: 1, key })
  if (succeeded(reply)) return reply.message ?? ''
  showToast(reply.message || '获取数据失败')
  throw new Refused(reply.message)
}
