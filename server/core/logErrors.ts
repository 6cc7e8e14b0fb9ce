/** Runs a function outside of a request. An error is logged and doesn't stop the server. */
export function logErrors(what: string, act: () => unknown) {
  try {
    act()
  } catch (error) {
    console.error(what, error)
  }
}
