import type { HttpBindings } from '@hono/node-server'
import { Hono, type Context } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { cors } from 'hono/cors'
import { readdir } from 'node:fs/promises'
import { checkInput } from './checkInput'
import { doOnce } from './idempotency'
import { Answer, findHandler, Refusal, type PublicCall } from './on'
import { withAnsweredFields, withTakenFields } from './protocol'
import { readUpload } from './upload'
import { db } from './database'

/** Imports every file of a folder, so that a new seed or handler needs no entry in a list. */
async function loadFolder(name: string) {
  const folder = new URL(`../${name}/`, import.meta.url)
  for (const file of (await readdir(folder)).sort()) {
    if (file.endsWith('.ts') && !file.endsWith('.test.ts')) await import(new URL(file, folder).href)
  }
}
await loadFolder('seed')
await loadFolder('handlers')

const envelope = (success: boolean, message: string, code: number, result: unknown = null) =>
  ({ success, message, code, result })

const isUpload = (request: Request) => request.headers.get('content-type')?.startsWith('multipart/form-data') ?? false

/**
 * The query and the body of a request. The app misspells its JSON content type, so any other body is tried as JSON.
 * A body that is no object or list comes as `{ text }`.
 */
async function readData(request: Request, url: URL): Promise<unknown> {
  const query = Object.fromEntries(url.searchParams)
  if (request.method === 'GET') return query
  if (isUpload(request)) return { ...query, ...await readUpload(request) }
  const text = await request.text()
  if (request.headers.get('content-type')?.startsWith('application/x-www-form-urlencoded')) {
    return { ...query, ...Object.fromEntries(new URLSearchParams(text)) }
  }
  if (!text) return query
  try {
    const value: unknown = JSON.parse(text)
    if (typeof value === 'object' && value) return value
  } catch {
    // A text that is no JSON is returned below
  }
  return { text }
}

type Env = { Bindings: Partial<HttpBindings> }

/**
 * Recognises a phone without a login, such as the one that has just entered an SMS code, by the random id with which its idempotency
 * keys begin. Other clients are told apart by their address; they can't pass for a phone that has an id.
 */
function clientOf(c: Context<Env>) {
  const address = c.env?.incoming?.socket.remoteAddress ?? ''
  const [id] = /^\w{16,}(?=-)/.exec(c.req.header('Idempotency-Key') ?? '') ?? [`address ${address}`]
  return { id, address }
}

async function answer(c: Context<Env>): Promise<Response> {
  const { req } = c
  const url = new URL(req.url)
  let path = url.pathname.slice(1)
  try {
    path = decodeURIComponent(path)
  } catch {
    // A path with a stray "%" stays encoded
  }
  const found = findHandler(req.method === 'HEAD' ? 'GET' : req.method, path)
  if (!found) return c.json(envelope(false, `没有这个接口：${req.method} ${path}`, 404))

  const { handler, rest } = found
  const { key } = handler
  try {
    const token = req.header('X-Access-Token')
    const sent = checkInput(await readData(req.raw, url))
    const data = handler.plain ? sent : withTakenFields(key, sent)
    // The user is looked up only now, because the login may have ended while the body was arriving
    const user = db().users.find(one => one.id === db().tokens.get(token ?? ''))
    const call: PublicCall = { data, user, db: db(), client: clientOf(c), rest, request: req.raw }
    if (handler.plain) {
      const reply = await handler.run(call)
      return reply instanceof Response ? reply : c.json(reply as object)
    }
    const result = await doOnce(`${req.method} ${path}`, call, () => {
      if (!user && (token || handler.needsAccount)) throw new Refusal('登录已失效，请重新登录', 401)
      return handler.run(call)
    })
    if (result instanceof Response) return result
    if (result instanceof Answer) return c.json(envelope(true, result.message, 200, withAnsweredFields(key, result.result)))
    return c.json(envelope(true, '', 200, withAnsweredFields(key, result)))
  } catch (error) {
    if (error instanceof Refusal) return c.json(envelope(false, error.message, error.code))
    console.error(`${req.method} ${path}`, error)
    return c.json(envelope(false, '服务器出错了，请稍后再试', 500))
  }
}

const limitBodySize = bodyLimit({
  maxSize: 200 * 1024,
  // The rest of the body is not read, so the connection can't be used again
  onError: c => c.json(envelope(false, '提交的内容太多', 413), 200, { Connection: 'close' }),
})

/** The app server's operations: every path that is no file of the built app. */
export const operations = new Hono<Env>()
  .use(cors({ origin: '*', allowHeaders: ['content-type', 'X-Access-Token', 'X-Device-Type', 'Idempotency-Key'], allowMethods: ['GET', 'POST', 'PUT', 'DELETE'] }))
  .use((c, next) => (isUpload(c.req.raw) ? next() : limitBodySize(c, next)))
  .all('*', answer)
