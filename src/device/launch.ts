import { nextOutcome } from './phone'
import { shell } from './shell'

interface LaunchArguments {
  /** 1: the product with this `id` */
  type?: string | number
  id?: string
  /** the page to which a message's notification leads */
  address?: string
}

/** Arguments with which a notification or another app has opened this app. They are returned only once. */
export function launchArguments(): LaunchArguments {
  try {
    const given: unknown = JSON.parse(nextOutcome('launch') ?? shell.launchArguments?.() ?? '')
    return given && typeof given === 'object' ? given : {}
  } catch {
    return {}
  }
}
