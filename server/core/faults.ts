/** What fails in the village's own course is written down, and the village goes on for everybody else. */
export function withstand(what: string, act: () => unknown) {
  try {
    act()
  } catch (error) {
    console.error(what, error)
  }
}
