/** The server said no, and the person has read why. Nobody has to catch it: what follows the call does not run. */
export class Refused extends Error {
  override name = 'Refused'
}

/** Refused for want of a login, or of a tap after one: nothing is wrong with what was asked, and the next tap may bring it. */
export class SignedOut extends Refused {
  override name = 'SignedOut'
}

/** No answer came: no network, a time-out, or a reply that is none. */
export class Failed extends Error {
  override name = 'Failed'
}

/** Both have been dealt with where they arose; no error handler needs to hear of them. */
export const isOutcome = (error: unknown) => error instanceof Refused || error instanceof Failed

const saysNo = (error: unknown) => error instanceof Refused && !(error instanceof SignedOut)

/** For what somebody does with a record: a refusal says that it has changed in the meantime, so it is loaded anew. */
export const reloadIfRefused = (load: () => unknown) => (error: unknown): never => {
  if (saysNo(error)) void load()
  throw error
}

/** The same for an order: its button waits for the load, so that nobody agrees to a sum that they have not seen. */
export const renewIfRefused = (load: () => Promise<unknown>) => async (error: unknown): Promise<never> => {
  if (saysNo(error)) {
    await load().catch(fault => {
      // The person has read why the order was refused, and can try again
      if (!isOutcome(fault)) throw fault
    })
  }
  throw error
}

/** How a list or a record stands for which either has come; `controls/missed` shows it. */
export type Missed = 'refused' | 'offline'
export const isMissed = (state: string): state is Missed => state === 'refused' || state === 'offline'
