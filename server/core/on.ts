import type { Answered, OperationKey, PageAsked, Taken } from '../../src/domain/operation'
import type { User } from '../seed/users'
import type { Received, Sent } from './data'
import type { Database } from './database'
import { knownFields } from './protocol'

export interface Call<Data = unknown> {
  data: Data
  /** who is logged in, by the token */
  user: User
  db: Database
  /** the phone or browser, also without a login: the id in its idempotency keys, and its IP address */
  client: { id: string; address: string }
  /** what follows the path of a key that ends in "/*" */
  rest: string
  request: Request
}

export type PublicCall<Data = unknown> = Omit<Call<Data>, 'user'> & { user?: User }

/** What a handler of this operation gets. */
export type CallOf<Key extends OperationKey> = Call<Received<Taken<Key>>>
export type PublicCallOf<Key extends OperationKey> = PublicCall<Received<Taken<Key>>>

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
  refuse(`${what}刚有变动，请返回重新打开`)
}

/** A success whose `message` the app reads, such as the stored path of an upload. */
export class Answer {
  constructor(readonly message: string, readonly result?: unknown) {}
}

/** A handler may leave out the answer if there is no record. */
export type Reply<Key extends OperationKey> = Sent<Answered<Key>> | Answer | Response | undefined

interface Handler {
  key: string
  needsAccount: boolean
  /** an outside service, whose reply has no envelope */
  plain: boolean
  run: (call: any) => unknown
}

const handlers = new Map<string, Handler>()

function add(key: string, handler: Omit<Handler, 'key'>) {
  if (!/^(GET|POST|PUT|DELETE) [^/\s][^?\s]*$/.test(key)) throw new Error(`Not a method and a path: "${key}"`)
  if (handlers.has(key)) throw new Error(`Two handlers answer "${key}"`)
  if (!handler.plain && !knownFields[key]) throw new Error(`Add "${key}" to src/domain/operations. If it is there, "npm run types" finds the mistake`)
  // The app writes the space at the end of one path as %20
  handlers.set(decodeURIComponent(key), { key, ...handler })
}

/** Registers an operation for users. Visitors are refused with 401, on which the app opens the login page. */
export function on<Key extends OperationKey>(key: Key, run: (call: CallOf<Key>) => Reply<Key> | Promise<Reply<Key>>) {
  add(key, { needsAccount: true, plain: false, run })
}

/** Registers an operation for everybody. `user` is missing for a visitor. */
export function onPublic<Key extends OperationKey>(key: Key, run: (call: PublicCallOf<Key>) => Reply<Key> | Promise<Reply<Key>>) {
  add(key, { needsAccount: false, plain: false, run })
}

/** Registers an operation of an outside service: the handler returns the whole reply, a `Response` or JSON. */
export function onExternal<Data = Record<string, string | undefined>>(key: string, run: (call: PublicCall<Data>) => unknown) {
  add(key, { needsAccount: false, plain: true, run })
}

export function findHandler(method: string, path: string): { handler: Handler; rest: string } | undefined {
  const exact = handlers.get(`${method} ${path}`)
  if (exact) return { handler: exact, rest: '' }
  for (let cut = path.lastIndexOf('/'); cut > 0; cut = path.lastIndexOf('/', cut - 1)) {
    const handler = handlers.get(`${method} ${path.slice(0, cut)}/*`)
    if (handler) return { handler, rest: path.slice(cut + 1) }
  }
  return undefined
}

/** The page of a list that the request asks for. */
export function paged<T>(all: T[], { pageNo, pageSize }: Partial<PageAsked> = {}) {
  const size = Math.max(1, Number(pageSize) || 10)
  const page = Math.max(1, Number(pageNo) || 1)
  return {
    records: all.slice((page - 1) * size, page * size),
    total: all.length,
    pages: Math.ceil(all.length / size),
  }
}
