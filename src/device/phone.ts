import { config } from '@/config'
import { outsideTheApp, showActionSheet } from '@/kit'

/** What can come of the things that the app asks of the phone. */
export interface Outcomes {
  permission: 'granted' | 'denied' | 'forever'
  position: { longitude: number; latitude: number } | 'denied'
  speech: string | string[]
  record: { seconds: number }
  scan: string
  wxlogin: string
  alipaylogin: string
  wxpay: 'success' | 'fail' | 'cancel'
  alipay: 'success' | 'fail' | 'cancel'
  wxshare: 'success' | 'fail'
  miniprogram: 'success' | 'fail'
  face: 'pass' | 'fail'
  /** the text with which another app or a notification has started this one */
  launch: string
}

type Recorded = keyof Outcomes | 'call' | 'notify' | 'openmap' | 'push' | 'vibrate' | 'save' | 'copy' | 'openapp' | 'install' | 'im'

interface PhoneDriver {
  outcomes: { [K in keyof Outcomes]?: Outcomes[K][] }
  /** what the app asked of the phone, in order */
  calls: { name: Recorded; args: unknown[] }[]
  /** sets what comes next, without a question to the person */
  next: <K extends keyof Outcomes>(name: K, outcome: Outcomes[K]) => void
}

declare global {
  interface Window {
    phone?: Partial<PhoneDriver>
  }
}

/** Tests drive the phone from outside; what they set before the app starts counts too. */
const driver: PhoneDriver = {
  outcomes: window.phone?.outcomes ?? {},
  calls: [],
  next(name, outcome) {
    const waiting = (driver.outcomes[name] ??= []) as unknown[]
    waiting.push(outcome)
  },
}
window.phone = driver

/** Notes what the app asked of the phone. */
export function record(name: Recorded, ...args: unknown[]) {
  driver.calls.push({ name, args })
}

/** The outcome that was set for this moment, if any. */
export const nextOutcome = <K extends keyof Outcomes>(name: K) => driver.outcomes[name]?.shift() as Outcomes[K] | undefined

/** The phone has no such thing, and none is simulated. */
export class Missing extends Error {
  override name = 'Missing'
}

/**
 * Does what only a real phone can: says what would happen there and lets the person choose how it ends.
 * Whoever turns away has chosen the last ending.
 */
export async function simulate<K extends keyof Outcomes>(name: K, args: unknown[], title: string, endings: Record<string, Outcomes[K]>): Promise<Outcomes[K]> {
  record(name, ...args)
  const set = nextOutcome(name)
  if (set !== undefined) return set
  if (!config.simulatedPhone) throw new Missing(name)
  const choice = await outsideTheApp(() => showActionSheet(Object.keys(endings), title, '模拟手机：请选择结果'))
  return Object.values(endings).at(choice) as Outcomes[K]
}
