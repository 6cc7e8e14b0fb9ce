/**
 * The server has answered, but without a usable result, or the phone lacks a feature. The message, if any, was already shown, so callers
 * don't have to catch this error.
 */
export class Refused extends Error {
  override name = 'Refused'
}

/** A request was not sent, or refused, because nobody is logged in or the user has not tapped since the login. It can simply be tried again. */
export class LoginRequired extends Refused {
  override name = 'LoginRequired'
}

/** There was no valid response: no network, a timeout, or garbage. */
export class Failed extends Error {
  override name = 'Failed'
  /** Call this after finding out in another way what has become of a changing request: the same request is a new one then. */
  endRequest?: () => void
}

/** Errors that are part of normal operation. They are not logged. */
export const isOutcome = (error: unknown) => error instanceof Refused || error instanceof Failed

const isServerRefusal = (error: unknown) => error instanceof Refused && !(error instanceof LoginRequired)

/** Error handler for a request that the page can do without. After a network error or a login it is still sent again with the next tap. */
export function ignoreRefusal(error: unknown) {
  if (!isServerRefusal(error)) throw error
}

/** Error handler for a request that changes a record. If the server refuses it, the page probably shows an old state, so the record is loaded again. */
export const reloadIfRefused = (load: () => unknown) => (error: unknown): never => {
  if (isServerRefusal(error)) void load()
  throw error
}

/** Like `reloadIfRefused`, but rejects only after the reload. An order button stays locked until then, so that users see the new price first. */
export const reloadFirstIfRefused = (load: () => Promise<unknown>) => async (error: unknown): Promise<never> => {
  if (isServerRefusal(error)) {
    await load().catch(fault => {
      if (!isOutcome(fault)) throw fault
    })
  }
  throw error
}

/** Why a list or record is missing; `controls/loadFault` shows it. */
export type LoadFault = 'refused' | 'offline'
export const isLoadFault = (state: string): state is LoadFault => state === 'refused' || state === 'offline'
