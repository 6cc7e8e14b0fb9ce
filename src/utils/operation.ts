import { recordsOf } from './records'
import { myRequest } from './request'

/*
 * The operations of the app server: `get<Answer, Asked>(path)`. Without types an operation takes any fields
 * and answers something unknown. One that answers a list is a `getMany<Item, Asked>(path)`: whatever comes back,
 * its caller gets a list. The marks let the build leave out the operations that nobody calls.
 */
type Any = object | string

/* @__NO_SIDE_EFFECTS__ */
export function get<Answer = unknown, Asked = Any>(url: string) {
  return (data?: Asked) => myRequest<Answer>({ url, method: 'GET', data })
}

/* @__NO_SIDE_EFFECTS__ */
export function getMany<Item = unknown, Asked = Any>(url: string) {
  return async (data?: Asked) => recordsOf<Item>(await myRequest({ url, method: 'GET', data }))
}

/* @__NO_SIDE_EFFECTS__ */
export function post<Answer = unknown, Asked = Any>(url: string) {
  return (data?: Asked) => myRequest<Answer>({ url, method: 'POST', data })
}

/* @__NO_SIDE_EFFECTS__ */
export function postMany<Item = unknown, Asked = Any>(url: string) {
  return async (data?: Asked) => recordsOf<Item>(await myRequest({ url, method: 'POST', data }))
}

/* @__NO_SIDE_EFFECTS__ */
export function put<Answer = unknown, Asked = Any>(url: string) {
  return (data?: Asked) => myRequest<Answer>({ url, method: 'PUT', data })
}

/** Its fields travel form-encoded. */
/* @__NO_SIDE_EFFECTS__ */
export function del<Answer = unknown, Asked = Any>(url: string) {
  return (data?: Asked) => myRequest<Answer>({ url, method: 'delete', data })
}
