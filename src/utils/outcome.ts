/** The server said no, and the person has read why. Nobody has to catch it: what follows the call does not run. */
export class Refused extends Error {
  override name = 'Refused'
}

/** No answer came: no network, a time-out, or a reply that is none. */
export class Failed extends Error {
  override name = 'Failed'
}

/** For the `catch` of a step: when the server refuses it, things no longer stand as the page shows them, and it loads anew. */
export const reloadWhenRefused = (load: () => unknown) => (error: unknown) => {
  if (error instanceof Refused) void load()
  throw error
}

/** Both have been dealt with where they arose; no error handler needs to hear of them. */
export const isOutcome = (error: unknown) => error instanceof Refused || error instanceof Failed
