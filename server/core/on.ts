import type { User } from '../seed/users'
import type { Village } from './village'

/** What a caller sent: the query of a GET, else the body. */
export type Fields = Record<string, any>

export interface Call<D = Fields> {
  data: D
  /** who acts, by the token */
  user: User
  db: Village
  /** the phone or browser that calls, signed in or not: a mark that it keeps, and its network address */
  client: { id: string; address: string }
  /** what follows the path of a key that ends in "/*" */
  rest: string
  request: Request
}

export type OpenCall<D = Fields> = Omit<Call<D>, 'user'> & { user?: User }

/** Thrown by `refuse`: the person reads the message. */
export class Refusal extends Error {
  constructor(message: string, readonly code = 500) {
    super(message)
  }
}

export function refuse(message: string): never {
  throw new Refusal(message)
}

/** An answer whose message matters, such as an upload's stored path. */
export class Answer {
  constructor(readonly message: string, readonly result?: unknown) {}
}

export interface Handler {
  needsAccount: boolean
  /** a service of somebody else that answers without our envelope */
  plain: boolean
  run: (call: any) => unknown
}

const handlers = new Map<string, Handler>()

function add(key: string, handler: Handler) {
  if (!/^(GET|POST|PUT|DELETE) [^/\s][^?\s]*$/.test(key)) throw new Error(`Not a method and a path: "${key}"`)
  if (handlers.has(key)) throw new Error(`Two handlers answer "${key}"`)
  handlers.set(key, handler)
}

/** Answers an operation for a signed-in user; without a login the caller is sent to the login page. */
export function on<D = Fields>(key: string, run: (call: Call<D>) => unknown) {
  add(key, { needsAccount: true, plain: false, run })
}

/** Answers an operation for everybody; `user` is there if the caller is signed in. */
export function onOpen<D = Fields>(key: string, run: (call: OpenCall<D>) => unknown) {
  add(key, { needsAccount: false, plain: false, run })
}

/** Stands in for an outside service: what the handler gives is the whole reply, a `Response` or JSON. */
export function onOutside<D = Fields>(key: string, run: (call: OpenCall<D>) => unknown) {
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

/** One page of a list, as the caller asked for it. */
export function paged<T>(all: T[], { pageNo, pageSize }: Fields = {}) {
  const size = Math.max(1, Number(pageSize) || 10)
  const page = Math.max(1, Number(pageNo) || 1)
  return {
    records: all.slice((page - 1) * size, page * size),
    total: all.length,
    pages: Math.ceil(all.length / size),
  }
}
