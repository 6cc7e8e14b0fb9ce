import type { FaultsOf, FaultsOfAsked } from '@/domain/fields'
import { recordsOf } from './records'
import { myRequest } from './request'

/*
 * The operations of the app server: `get<Answer, Asked>(path)`. Without types an operation takes any fields
 * and answers something unknown. One that answers a list is a `getMany<Item, Asked>(path)`: whatever comes back,
 * its caller gets a list. The marks let the build leave out the operations that nobody calls.
 */
type Any = object | string

/** For a POST or DELETE that only reads, counts or marks something: after a login that came between it goes on by itself. */
export const repeats = { repeats: true }
/** For a GET that changes something which only a tap may change: it is refused as a POST is, and the person taps again. */
export const onlyByTap = { repeats: false }
type Faults<Answer, Asked> = FaultsOf<Answer> | FaultsOfAsked<Asked>
type Url<Answer, Asked> = [Faults<Answer, Asked>] extends [never] ? string : Faults<Answer, Asked>

/* @__NO_SIDE_EFFECTS__ */
export function get<Answer = unknown, Asked = Any>(url: Url<Answer, Asked>, options?: typeof onlyByTap) {
  return (data?: Asked) => myRequest<Answer>({ url: url as string, method: 'GET', data, ...options })
}

/* @__NO_SIDE_EFFECTS__ */
export function getMany<Item = unknown, Asked = Any>(url: Url<Item, Asked>) {
  return async (data?: Asked) => recordsOf<Item>(await myRequest({ url: url as string, method: 'GET', data }))
}

/* @__NO_SIDE_EFFECTS__ */
export function post<Answer = unknown, Asked = Any>(url: Url<Answer, Asked>, options?: typeof repeats) {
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

/** For an operation that answers nothing but a number. */
/* @__NO_SIDE_EFFECTS__ */
export function getNumber<Answer extends number = number, Asked = Any>(url: string) {
  return async (data?: Asked) => Number(await myRequest({ url, method: 'GET', data })) as Answer
}

/* @__NO_SIDE_EFFECTS__ */
export function postNumber<Answer extends number = number, Asked = Any>(url: string) {
  return async (data?: Asked) => Number(await myRequest({ url, method: 'POST', data, ...repeats })) as Answer
}

/** Its fields travel form-encoded. */
/* @__NO_SIDE_EFFECTS__ */
export function del<Answer = unknown, Asked = Any>(url: Url<Answer, Asked>, options?: typeof repeats) {
  return (data?: Asked) => myRequest<Answer>({ url: url as string, method: 'delete', data, ...options })
}
