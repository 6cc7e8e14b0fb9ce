import { nextOutcome } from './phone'

let text = ''

/** With what another app or a notification has sent the person here; the phone keeps it until it has something new. */
export function launchArguments(): { type?: string | number; id?: string } {
  text = nextOutcome('launch') ?? text
  try {
    const given: unknown = JSON.parse(text)
    return given && typeof given === 'object' ? given : {}
  } catch {
    return {}
  }
}
