/** Only the newest of several questions gets its answer; whoever waits for an earlier one waits in vain. */
export function newestOnly() {
  let last = 0
  return async <T>(asked: Promise<T>): Promise<T> => {
    const mine = ++last
    const answer = await asked
    return mine === last ? answer : new Promise(() => {})
  }
}
