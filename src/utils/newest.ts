/** Only the newest of several questions gets its answer; whoever waits for an earlier one waits in vain. */
export function newestOnly() {
  let last = 0
  return async <T>(asked: Promise<T>): Promise<T> => {
    const mine = ++last
    try {
      return await asked
    } finally {
      // A late failure says nothing about the newer question either
      if (mine !== last) await new Promise(() => {})
    }
  }
}
