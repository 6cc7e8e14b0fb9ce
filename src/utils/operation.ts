import type { FaultsOf, FaultsOfAsked } from '@/domain/fields'
import { recordsOf } from './records'
import { myRequest, type ReplyEnvelope } from './request'

/*
 * Functions that create the operations in `api/`, for example `get<Answer, Data>(path)`. `getMany` and `postMany` always return a list,
 * also if the server sends none. `@__NO_SIDE_EFFECTS__` lets the build drop unused operations.
 */
type Any = object | string

/*
 * When a login has expired, the server refuses the next request with code 401. The login page opens above the current page, which keeps
 * all input. What happens after the login depends on the refused request:
 * - If it only reads, counts or marks something, or uploads a file, it is sent again, and its caller notices nothing.
 * - If it orders, pays, publishes or starts something, it fails at once, and after the login the user taps the button again. Until that tap
 *   the app sends no such request, because other code that has waited for the login goes on by itself (`waitForLogin.ts`).
 * - If a visitor has sent it, it contains no user, so the page loads again instead (`useRetryOnTap`).
 * If the user leaves the login page, all these requests fail. If another user logs in, they fail too, and the open pages close.
 *
 * The method doesn't tell which requests may be sent again: many POSTs only read, and some GETs pay or cancel something. So each operation
 * whose method misleads is marked with `repeats` or `onlyByTap`, which also decides whether it has an idempotency key.
 */

/** For a POST or DELETE that only reads, counts or marks something. */
export const repeats = { repeats: true }
/** For a GET that changes something. */
export const onlyByTap = { repeats: false }
/** For a logout or a count of visits, for which nobody should have to log in. */
export const loginOptional = { repeats: true, loginOptional: true }
/** For a request that the app sends by itself, and that some servers refuse: that shows no message. */
export const byItself = { repeats: true, silent: true }
/** For a GET that must also be answered when the login has just ended. */
export const asVisitor = { asVisitor: true }

type Faults<Answer, Asked> = FaultsOf<Answer> | FaultsOfAsked<Asked>
type Url<Answer, Asked> = [Faults<Answer, Asked>] extends [never] ? string : Faults<Answer, Asked>

/* @__NO_SIDE_EFFECTS__ */
export function get<Answer = unknown, Asked = Any>(url: Url<Answer, Asked>, options?: typeof onlyByTap | typeof byItself | typeof loginOptional | typeof asVisitor) {
  return (data?: Asked) => myRequest<Answer>({ url: url as string, method: 'GET', data, ...options })
}

/* @__NO_SIDE_EFFECTS__ */
export function getMany<Item = unknown, Asked = Any>(url: Url<Item, Asked>) {
  return async (data?: Asked) => recordsOf<Item>(await myRequest({ url: url as string, method: 'GET', data }))
}

/* @__NO_SIDE_EFFECTS__ */
export function post<Answer = unknown, Asked = Any>(url: Url<Answer, Asked>, options?: typeof repeats | typeof byItself | typeof loginOptional) {
  return (data?: Asked) => myRequest<Answer>({ url: url as string, method: 'POST', data, ...options })
}

/* @__NO_SIDE_EFFECTS__ */
export function postMany<Item = unknown, Asked = Any>(url: Url<Item, Asked>) {
  return async (data?: Asked) => recordsOf<Item>(await myRequest({ url: url as string, method: 'POST', data, ...repeats }))
}

/* @__NO_SIDE_EFFECTS__ */
export function put<Answer = unknown, Asked = Any>(url: Url<Answer, Asked>) {
  return (data?: Asked) => myRequest<Answer>({ url: url as string, method: 'PUT', data })
}

/** For operations that return only a number. */
/* @__NO_SIDE_EFFECTS__ */
export function getNumber<Answer extends number = number, Asked = Any>(url: string) {
  return async (data?: Asked) => Number(await myRequest({ url, method: 'GET', data })) as Answer
}

/* @__NO_SIDE_EFFECTS__ */
export function postNumber<Answer extends number = number, Asked = Any>(url: string) {
  return async (data?: Asked) => Number(await myRequest({ url, method: 'POST', data })) as Answer
}

/** For operations that return a text. Some servers write it into `message` instead of `result`. `otherwise` is used if there is none. */
async function textOf(answer: Promise<unknown>, otherwise = '操作成功'): Promise<string> {
  const found = await answer
  return typeof found === 'string' ? found : (found as Partial<ReplyEnvelope>).message || otherwise
}

/* @__NO_SIDE_EFFECTS__ */
export function postText<Asked = Any>(url: Url<string, Asked>, { otherwise, ...options }: { otherwise?: string; repeats?: boolean } = {}) {
  return (data?: Asked) => textOf(myRequest({ url: url as string, method: 'POST', data, ...options }), otherwise)
}

/* @__NO_SIDE_EFFECTS__ */
export function delText<Asked = Any>(url: Url<string, Asked>) {
  return (data?: Asked) => textOf(myRequest({ url: url as string, method: 'delete', data }))
}

/** The data is sent form-encoded. */
/* @__NO_SIDE_EFFECTS__ */
export function del<Answer = unknown, Asked = Any>(url: Url<Answer, Asked>, options?: typeof repeats) {
  return (data?: Asked) => myRequest<Answer>({ url: url as string, method: 'delete', data, ...options })
}
