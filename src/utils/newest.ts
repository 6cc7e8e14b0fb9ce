/** Ignores outdated responses: if the returned function is called again before a promise has settled, the older promise never settles. */
export function newestOnly() {
  let last = 0
  return async <T>(asked: Promise<T>): Promise<T> => {
    const mine = ++last
    try {
      return await asked
    } finally {
      if (mine !== last) await new Promise(() => {})
    }
  }
}
