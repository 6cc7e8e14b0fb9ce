import { config } from '@/config'

/** The kind of phone. The simulated one runs Android. */
export const platform: 'android' | 'ios' | 'web' = config.simulatedPhone || /android/i.test(navigator.userAgent)
  ? 'android'
  : /iphone|ipad/i.test(navigator.userAgent) ? 'ios' : 'web'

/** Tells this phone from others. The phone's own memory: what the app stores is wiped when somebody signs out. */
export function deviceId(): string {
  const [, known] = /(?:^|; )phone=(\w+)/.exec(document.cookie) ?? []
  const id = known ?? Array.from(crypto.getRandomValues(new Uint8Array(8)), byte => byte.toString(16).padStart(2, '0')).join('')
  if (!known) document.cookie = `phone=${id}; max-age=31536000; path=/; samesite=lax`
  return id
}
