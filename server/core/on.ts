import type { User } from '../seed/users'
import type { Database } from './database'
import { isInProtocol } from './protocol'

/** The data of a request: the query of a GET, else the body. */
export type Fields = Record<string, any>

export interface Call<D = Fields> {
  data: D
  /** who is logged in, by the token */
  user: User
  db: Database
  /** the phone or browser, also without a login: the id in its idempotency keys, and its IP address */
  client: { id: string; address: string }
  /** what follows the path of a key that ends in "/*" */
  rest: string
  request: Request
}

export type PublicCall<D = Fields> = Omit<Call<D>, 'user'> & { user?: User }

/** An error whose message the app shows to the user, except with the code 401, which opens the login page. */
export class Refusal extends Error {
  constructor(message: string, readonly code = 500) {
    super(message)
  }
}

export function refuse(message: string): never {
  throw new Refusal(message)
}

/** Refuses a change that the record's current state doesn't allow, usually because the user's page is out of date. */
export function refuseOutdated(what: '订单' | '农机' | '商品'): never {
  refuse(`${what}状态已变化，请刷新后再试`)
}

/** A success whose `message` the app reads, such as the stored path of an upload. */
export class Answer {
  constructor(readonly message: string, readonly result?: unknown) {}
}

interface Handler {
  needsAccount: boolean
  /** an outside service, whose reply has no envelope */
  plain: boolean
  run: (call: any) => unknown
}

const handlers = new Map<string, Handler>()

function add(key: string, handler: Handler) {
  if (!/^(GET|POST|PUT|DELETE) [^/\s][^?\s]*$/.test(key)) throw new Error(`Not a method and a path: "${key}"`)
  if (handlers.has(key)) throw new Error(`Two handlers answer "${key}"`)
  if (!handler.plain && !isInProtocol(key)) throw new Error(`No file in server/protocol names the fields of "${key}"`)
  handlers.set(key, handler)
}

/** Registers an operation for users. Visitors are refused with 401, on which the app opens the login page. */
export function on<D = Fields>(key: string, run: (call: Call<D>) => unknown) {
  add(key, { needsAccount: true, plain: false, run })
}

/** Registers an operation for everybody. `user` is missing for a visitor. */
export function onPublic<D = Fields>(key: string, run: (call: PublicCall<D>) => unknown) {
  add(key, { needsAccount: false, plain: false, run })
}

/** Registers an operation of an outside service: the handler returns the whole reply, a `Response` or JSON. */
export function onExternal<D = Fields>(key: string, run: (call: PublicCall<D>) => unknown) {
  add(key, { needsAccount: false, plain: true, run })
}

export function findHandler(method: string, path: string): { key: string; handler: Handler; rest: string } | undefined {
  const exact = handlers.get(`${method} ${path}`)
  if (exact) return { key: `${method} ${path}`, handler: exact, rest: '' }
  for (let cut = path.lastIndexOf('/'); cut > 0; cut = path.lastIndexOf('/', cut - 1)) {
    const key = `${method} ${path.slice(0, cut)}/*`
    const handler = handlers.get(key)
    if (handler) return { key, handler, rest: path.slice(cut + 1) }
  }
  return undefined
}

/** The page of a list that the request asks for. */
export function paged<T>(all: T[], { pageNo, pageSize }: Fields = {}) {
  const size = Math.max(1, Number(pageSize) || 10)
  const page = Math.max(1, Number(pageNo) || 1)
  return {
    records: all.slice((page - 1) * size, page * size),
    total: all.length,
    pages: Math.ceil(all.length / size),
  }
}
