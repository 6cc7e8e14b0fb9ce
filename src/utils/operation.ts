import type { Answered, OperationKey, PathOf, RecordIn, Taken } from '@/domain/operation'
import { recordsOf } from '@/kit/records'
import { myRequest, type ReplyEnvelope } from './request'

/*
 * Functions that create the operations in `api/`, for example `get(path)`. What an operation takes and answers stands in
 * `domain/operations`, by its method and path. `getMany` and `postMany` always return a list,
 * also if the server sends none. `@__NO_SIDE_EFFECTS__` lets the build drop unused operations.
 */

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

type KeyOf<Method extends string, Path extends string> = `${Method} ${Path}` & OperationKey
type Answer<Method extends string, Path extends string> = Answered<KeyOf<Method, Path>>
type Data<Method extends string, Path extends string> = DataFor<Taken<KeyOf<Method, Path>>>
/** Operations that answer a number need `getNumber` or `postNumber`. */
type RecordPath<Method extends string> = Exclude<PathOf<Method>, PathOf<Method, number>>
/** The data may be left out if all its fields may. */
type DataFor<Asked> = [Asked] extends [undefined] ? [] : object extends Asked ? [data?: Asked] : [data: Asked]

/* @__NO_SIDE_EFFECTS__ */
export function get<Path extends RecordPath<'GET'>>(url: Path, options?: typeof onlyByTap | typeof byItself | typeof loginOptional | typeof asVisitor) {
  return (...[data]: Data<'GET', Path>) => myRequest<Answer<'GET', Path>>({ url, method: 'GET', data, ...options })
}

/* @__NO_SIDE_EFFECTS__ */
export function getMany<Path extends PathOf<'GET'>>(url: Path) {
  return async (...[data]: Data<'GET', Path>) => recordsOf<RecordIn<Answer<'GET', Path>>>(await myRequest({ url, method: 'GET', data }))
}

/* @__NO_SIDE_EFFECTS__ */
export function post<Path extends RecordPath<'POST'>>(url: Path, options?: typeof repeats | typeof byItself | typeof loginOptional) {
  return (...[data]: Data<'POST', Path>) => myRequest<Answer<'POST', Path>>({ url, method: 'POST', data, ...options })
}

/* @__NO_SIDE_EFFECTS__ */
export function postMany<Path extends PathOf<'POST'>>(url: Path) {
  return async (...[data]: Data<'POST', Path>) => recordsOf<RecordIn<Answer<'POST', Path>>>(await myRequest({ url, method: 'POST', data, ...repeats }))
}

/* @__NO_SIDE_EFFECTS__ */
export function put<Path extends PathOf<'PUT'>>(url: Path) {
  return (...[data]: Data<'PUT', Path>) => myRequest<Answer<'PUT', Path>>({ url, method: 'PUT', data })
}

/** For operations that answer only a number, which some servers write as a text. */
/* @__NO_SIDE_EFFECTS__ */
export function getNumber<Path extends PathOf<'GET', number>>(url: Path) {
  return async (...[data]: Data<'GET', Path>) => Number(await myRequest({ url, method: 'GET', data })) as Answer<'GET', Path>
}

/* @__NO_SIDE_EFFECTS__ */
export function postNumber<Path extends PathOf<'POST', number>>(url: Path) {
  return async (...[data]: Data<'POST', Path>) => Number(await myRequest({ url, method: 'POST', data })) as Answer<'POST', Path>
}

/** For operations that return a text. Some servers write it into `message` instead of `result`. `otherwise` is used if there is none. */
async function textOf(answer: Promise<unknown>, otherwise = '操作成功'): Promise<string> {
  const found = await answer
  return typeof found === 'string' ? found : (found as Partial<ReplyEnvelope>).message || otherwise
}

/* @__NO_SIDE_EFFECTS__ */
export function postText<Path extends PathOf<'POST'>>(url: Path, { otherwise, ...options }: { otherwise?: string; repeats?: boolean } = {}) {
  return (...[data]: Data<'POST', Path>) => textOf(myRequest({ url, method: 'POST', data, ...options }), otherwise)
}

/* @__NO_SIDE_EFFECTS__ */
export function delText<Path extends PathOf<'DELETE'>>(url: Path) {
  return (...[data]: Data<'DELETE', Path>) => textOf(myRequest({ url, method: 'delete', data }))
}

/** The data is sent form-encoded. */
/* @__NO_SIDE_EFFECTS__ */
export function del<Path extends PathOf<'DELETE'>>(url: Path, options?: typeof repeats) {
  return (...[data]: Data<'DELETE', Path>) => myRequest<Answer<'DELETE', Path>>({ url, method: 'delete', data, ...options })
}
