import { nextOutcome } from './phone'
import { shell } from './shell'

/** Arguments with which a notification or another app has started this app. They are returned only once. */
export function launchArguments(): { type?: string | number; id?: string } {
  try {
    const given: unknown = JSON.parse(nextOutcome('launch') ?? shell.launchArguments?.() ?? '')
    return given && typeof given === 'object' ? given : {}
  } catch {
    return {}
  }
}
