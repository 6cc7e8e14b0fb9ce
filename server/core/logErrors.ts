/** Runs work that no request waits for: an error is logged and doesn't stop the server. */
export function logErrors(what: string, act: () => unknown) {
  try {
    act()
  } catch (error) {
    console.error(what, error)
  }
}
