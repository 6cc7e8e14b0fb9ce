import { reactive, ref, watch } from 'vue'
import { config } from '@/config'
import { fileToUpload, rememberUpload } from '@/device/files'
import { readRecord } from '@/domain/fields'
import type { FileKey } from '@/domain/fileKey'
import { fileIsGone, fileTooLarge, largestFile } from '@/domain/limits'
import type { Taken } from '@/domain/operation'
import { showToast } from '@/kit'
import { Failed, Refused, LoginRequired } from '@/kit/outcome'
import { me } from '@/store/me'
import { startIdempotentRequest } from './idempotencyKey'
import { isPausedUntilTap, waitForLogin } from './waitForLogin'

/** in ms, for all requests, uploads and connections */
export const timeOut = 60_000

export interface ReplyEnvelope {
  success: boolean | number | string
  message: string
  code: number
  result: unknown
}

type Method = 'get' | 'post' | 'put' | 'delete' | 'GET' | 'POST' | 'PUT' | 'DELETE' | 'Delete'

interface Operation {
  /** relative to the address of the server */
  url: string
  method?: Method
  data?: unknown
  /** May be sent without a tap, and again after a login, because it doesn't order, pay, publish or start anything. See `operation.ts`. */
  repeats?: boolean
  /** Shows no message if the server refuses it. */
  silent?: boolean
  /** Counts as done if the user is not logged in, instead of opening the login page. */
  loginOptional?: boolean
  /** Is sent without the user's token. */
  asVisitor?: boolean
}

/** Objects and lists are sent as JSON; `null` and `undefined` are left out. */
function toPairs(data: unknown) {
  const pairs = new URLSearchParams()
  for (const [name, value] of Object.entries(data ?? {})) {
    if (value === undefined || value === null) continue
    pairs.append(name, typeof value === 'object' ? JSON.stringify(value) : String(value))
  }
  return pairs
}

/** Whether the last request was answered. */
export const isAnswered = ref(true)

/** Throws `Failed` for all network errors. */
async function fetchText(url: string, init: RequestInit = {}): Promise<string> {
  const stop = new AbortController()
  const timer = setTimeout(() => stop.abort(), timeOut)
  try {
    const response = await fetch(url, { ...init, signal: stop.signal })
    const text = await response.text()
    isAnswered.value = true
    return text
  } catch (error) {
    isAnswered.value = false
    throw new Failed(`${url}: ${error}`)
  } finally {
    clearTimeout(timer)
  }
}

/** Calls an external service that returns JSON without our envelope. With a `body` it sends a POST. */
export async function fetchJson<T extends object>(url: string, body?: object): Promise<Partial<T>> {
  const text = await fetchText(url, body && { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) })
  try {
    return JSON.parse(text) ?? {}
  } catch {
    throw new Failed(`Not JSON: ${url}`)
  }
}

type Envelope = Partial<ReplyEnvelope>

/** Throws `Failed` if the text is no response of the app server, for example an error page of a proxy or half a response. */
function readReply(text: string): unknown {
  try {
    const reply: unknown = JSON.parse(text)
    if (reply !== null) return reply
  } catch {
    // The server also sends plain texts
    if (!/^\s*([<{["]|$)/.test(text)) return text
  }
  throw new Failed('Not a reply of the app server')
}

const isEnvelope = (reply: unknown): reply is Envelope => typeof reply === 'object' && !Array.isArray(reply)

// eslint-disable-next-line eqeqeq -- the server writes true, 1 or "1"
const succeeded = ({ success }: Envelope) => success == 1

/** If another user has logged in meanwhile, the request must not continue. */
function ensureSameUser(id: string) {
  if (id && me.id && id !== me.id) throw new LoginRequired()
}

/**
 * Sends a request to the app server and returns its `result`, or the whole response if there is none. Throws `Refused` after the
 * server's message was shown, and `Failed` if no response came.
 */
export async function myRequest<T>(operation: Operation): Promise<T> {
  const { url, method = 'get', data = {}, repeats = method.toUpperCase() === 'GET' } = operation
  const sender = operation.asVisitor ? { id: '', token: '' } : { id: me.id, token: me.token }
  if (!repeats && isPausedUntilTap()) throw new LoginRequired()
  const attempt = repeats ? undefined : startIdempotentRequest(method, url, data)
  const headers: Record<string, string> = {
    ...attempt?.headers,
    // The server expects exactly this text, including the mistake in it
    'content-type': 'application/json;charset:utf-8',
    'X-Access-Token': sender.token,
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

  const reply = await fetchText(address, { method: method.toUpperCase(), headers, body }).then(readReply).catch((error: Failed) => {
    throw Object.assign(error, { endRequest: attempt?.end })
  })
  // An expired login says nothing about an earlier attempt, whose answer was lost
  const isLoginExpired = isEnvelope(reply) && Number(reply.code) === 401
  if (!isLoginExpired) attempt?.end()
  ensureSameUser(sender.id)
  // The request was sent while the login was expired, so the server has answered as for a visitor
  const isForVisitor = repeats && sender.id && !sender.token && me.token
  if (isLoginExpired || isForVisitor) {
    if (operation.loginOptional) return undefined as T
    const login = waitForLogin(sender.token)
    // Fails now, so that the button unlocks and the user can tap it again after the login
    if (!repeats) throw new LoginRequired()
    await login
    // For visitors the page itself loads again after the login
    if (!sender.id || sender.id !== me.id) throw new LoginRequired()
    return myRequest(operation)
  }
  if (!isEnvelope(reply)) return readRecord(reply) as T
  if (!succeeded(reply)) {
    if (reply.message && !operation.silent) showToast(String(reply.message))
    throw new Refused(reply.message)
  }
  return readRecord(reply.result ?? reply) as T
}

/** What is sent along with a file. */
export type UploadFields = Partial<Omit<Taken<'POST sys/common/upload'>, 'file'>>

/** How much of each uploaded file has been sent, between 0 and 1, by its path on the phone. */
export const sentShares = reactive(new Map<string, number>())

/** Sends a form with a file. On a weak signal that takes longer than the time-out, which therefore starts anew whenever something moves. */
const sendForm = (url: string, headers: Record<string, string>, body: FormData, filePath: string) => new Promise<string>((resolve, reject) => {
  const request = new XMLHttpRequest()
  let timer: ReturnType<typeof setTimeout>
  function waitOn() {
    clearTimeout(timer)
    timer = setTimeout(() => request.abort(), timeOut)
  }
  request.upload.onprogress = ({ loaded, total }) => sentShares.set(filePath, loaded / total)
  // Browsers send only some files at a time. The others wait as long as those move
  const stopWatching = watch(sentShares, waitOn, { flush: 'sync' })
  request.onloadend = () => {
    stopWatching()
    clearTimeout(timer)
    isAnswered.value = request.status > 0
    if (isAnswered.value) resolve(request.responseText)
    else reject(new Failed(url))
  }
  request.open('POST', url)
  for (const name in headers) request.setRequestHeader(name, headers[name]!)
  waitOn()
  request.send(body)
})

/** The user may have deleted a file since they picked it. */
const isReadable = (file: File) => new Response(file.slice(0, 1)).arrayBuffer().then(() => true, () => false)

/** Uploads a file. It is sent again after a login, because the user may not be able to take the same photo again. */
export async function sendFile(path: 'sys/common/upload' | 'merchant/common/upload', filePath: string, fields: UploadFields): Promise<Envelope> {
  const sender = { id: me.id, token: me.token }
  const body = new FormData()
  const file = await fileToUpload(filePath)
  const fault = file.size > largestFile ? fileTooLarge : !await isReadable(file) && fileIsGone
  if (fault) {
    showToast(fault)
    throw new Refused(fault)
  }
  body.append('file', file, file.name)
  for (const [name, value] of Object.entries(fields)) body.append(name, String(value))
  // The key is kept, so that the same file always gets the same stored path
  const attempt = startIdempotentRequest('POST', path, { filePath, ...fields })
  const headers = { ...attempt.headers, 'X-Access-Token': sender.token }
  sentShares.set(filePath, 0)
  const reply = readReply(await sendForm(config.baseURL + path, headers, body, filePath))
  ensureSameUser(sender.id)
  if (!isEnvelope(reply)) throw new Failed('Not a reply of the app server')
  if (Number(reply.code) !== 401) {
    if (succeeded(reply)) rememberUpload(config.baseURL1 + reply.message, filePath)
    return reply
  }
  await waitForLogin(sender.token)
  ensureSameUser(sender.id)
  if (!me.id) throw new LoginRequired()
  return sendFile(path, filePath, fields)
}

/** Uploads a file of the phone and returns its stored path. */
export async function uploadRequest(filePath: string, key: FileKey): Promise<string> {
  const reply = await sendFile('sys/common/upload', filePath, { isup: 1, key })
  if (succeeded(reply)) return reply.message ?? ''
  showToast(reply.message || '获取数据失败')
  throw new Refused(reply.message)
}
