import type { HttpBindings } from '@hono/node-server'
import { Hono, type Context } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { getCookie, setCookie } from 'hono/cookie'
import { cors } from 'hono/cors'
import { randomBytes } from 'node:crypto'
import { readdir } from 'node:fs/promises'
import { fileTooLarge, largestFile } from '../../src/domain/limits'
import { readSent } from './door'
import { doOnce } from './errands'
import { Answer, findHandler, Refusal, type Fields, type OpenCall } from './on'
import { db } from './village'

/** Loads every handler and every seed: a new file in one of the two folders is all it takes. */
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

/** The app's JSON content type is misspelt and a body may be a bare number, so the body is read by its text. */
async function readData(request: Request, url: URL): Promise<unknown> {
  const query = Object.fromEntries(url.searchParams)
  if (request.method === 'GET') return query
  const type = request.headers.get('content-type') ?? ''
  if (type.startsWith('multipart/form-data')) return { ...query, ...Object.fromEntries(await request.formData()) }
  const text = await request.text()
  if (type.startsWith('application/x-www-form-urlencoded')) {
    return { ...query, ...Object.fromEntries(new URLSearchParams(text)) }
  }
  if (!text) return query
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

type Env = { Bindings: Partial<HttpBindings> }

/** Knows a phone again that has not signed in, such as the one that has just proved a number by its code. */
function clientOf(c: Context<Env>) {
  let id = getCookie(c, 'client')
  if (!id) {
    id = randomBytes(16).toString('hex')
    setCookie(c, 'client', id, { httpOnly: true, sameSite: 'Lax' })
  }
  return { id, address: c.env?.incoming?.socket.remoteAddress ?? '' }
}

async function answer(c: Context<Env>): Promise<Response> {
  const { req } = c
  const url = new URL(req.url)
  let path = url.pathname.slice(1)
  try {
    path = decodeURIComponent(path).trim()
  } catch {
    // a stray "%" is part of the name
  }
  const found = findHandler(req.method === 'HEAD' ? 'GET' : req.method, path)
  if (!found) return c.json(envelope(false, `没有这个接口：${req.method} ${path}`, 404))

  const { handler, rest } = found
  try {
    const token = req.header('X-Access-Token')
    const user = db().users.find(one => one.id === db().tokens.get(token ?? ''))
    const data = readSent(await readData(req.raw, url)) as Fields
    const call: OpenCall = { data, user, db: db(), client: clientOf(c), rest, request: req.raw }
    const result = await doOnce(`${req.method} ${path}`, call, () => {
      if (!handler.plain && !user && (token || handler.needsAccount)) throw new Refusal('登录已失效，请重新登录', 401)
      return handler.run(call)
    })
    if (result instanceof Response) return result
    if (handler.plain) return c.json(result as object)
    if (result instanceof Answer) return c.json(envelope(true, result.message, 200, result.result))
    return c.json(envelope(true, '', 200, result))
  } catch (error) {
    if (error instanceof Refusal) return c.json(envelope(false, error.message, error.code))
    console.error(`${req.method} ${path}`, error)
    return c.json(envelope(false, '服务器出错了，请稍后再试', 500))
  }
}

const kilobyte = 1024
const upTo = (maxSize: number, message: string) => bodyLimit({ maxSize, onError: c => c.json(envelope(false, message, 413)) })
const aFile = upTo(largestFile + 100 * kilobyte, fileTooLarge)
const aForm = upTo(1000 * kilobyte, '提交的内容太多')

/** Every path that is no file of the built app is an operation. */
export const operations = new Hono<Env>()
  .use(cors({ origin: '*', allowHeaders: ['content-type', 'X-Access-Token', 'X-Device-Type', 'Idempotency-Key'], allowMethods: ['GET', 'POST', 'PUT', 'DELETE'] }))
  .use((c, next) => (c.req.header('content-type')?.startsWith('multipart/form-data') ? aFile : aForm)(c, next))
  .all('*', answer)
