import { outsideTheApp, showActionSheet } from '@/kit'

/** Possible results of what the app asks of the phone. */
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
  /** launch arguments from a notification or another app */
  launch: string
}

type Recorded = keyof Outcomes | 'call' | 'notify' | 'openmap' | 'push' | 'vibrate' | 'save' | 'copy' | 'openapp' | 'install' | 'im'

interface PhoneDriver {
  outcomes: { [K in keyof Outcomes]?: Outcomes[K][] }
  /** everything that the app has asked of the phone, in order */
  calls: { name: Recorded; args: unknown[] }[]
  /** sets the next result, so that no dialog opens */
  next: <K extends keyof Outcomes>(name: K, outcome: Outcomes[K]) => void
}

declare global {
  interface Window {
    phone?: Partial<PhoneDriver>
  }
}

/** Tests control the simulated phone through `window.phone`, also before the app starts. */
const driver: PhoneDriver = {
  outcomes: window.phone?.outcomes ?? {},
  calls: [],
  next(name, outcome) {
    const waiting = (driver.outcomes[name] ??= []) as unknown[]
    waiting.push(outcome)
  },
}
window.phone = driver

/** Records a call for `phone.calls`. */
export function record(name: Recorded, ...args: unknown[]) {
  driver.calls.push({ name, args })
}

/** The result that a test has set for the next call. */
export const nextOutcome = <K extends keyof Outcomes>(name: K) => driver.outcomes[name]?.shift() as Outcomes[K] | undefined

/**
 * For features that only a real phone has. Shows a sheet that says what the phone would do, and lets the user choose the result.
 * Closing the sheet counts as the last of the `endings`.
 */
export async function simulate<K extends keyof Outcomes>(name: K, args: unknown[], title: string, endings: Record<string, Outcomes[K]>): Promise<Outcomes[K]> {
  record(name, ...args)
  const set = nextOutcome(name)
  if (set !== undefined) return set
  const choice = await outsideTheApp(() => showActionSheet(Object.keys(endings), title, '模拟手机：请选择结果'))
  return Object.values(endings).at(choice) as Outcomes[K]
}
