import { nextOutcome } from './phone'

/** With what another app or a notification has sent the person here, told once: who comes back by themselves wants no product. */
export function launchArguments(): { type?: string | number; id?: string } {
  try {
    const given: unknown = JSON.parse(nextOutcome('launch') ?? '')
    return given && typeof given === 'object' ? given : {}
  } catch {
    return {}
  }
}
