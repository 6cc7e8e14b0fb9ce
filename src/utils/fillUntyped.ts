/**
 * Call this before a picture of a card is read. The returned function fills the form with what was found. What the user has typed since stays, and
 * so do fields for which nothing was found.
 */
export function fillUntyped<F extends object>(form: F) {
  const before = { ...form }
  return (found: { [N in keyof F]?: string }) => {
    for (const name of Object.keys(found) as (keyof F)[]) {
      if (found[name] && form[name] === before[name]) form[name] = found[name] as F[keyof F]
    }
  }
}
