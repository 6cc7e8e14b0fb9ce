import { config } from '@/config'

/** Whether the simulated phone replaces what the browser lacks. */
export const isSimulated = config.simulatedPhone && !globalThis.shell

/** The simulated phone is an Android phone. */
export const platform: 'android' | 'ios' | 'web' = isSimulated || /android/i.test(navigator.userAgent)
  ? 'android'
  : /iphone|ipad/i.test(navigator.userAgent) ? 'ios' : 'web'

/** Whether this is Safari, or another browser on an iPhone: inside, all of them are Safari. */
export const isSafari = () => CSS.supports('font', '-apple-system-body')

/** A permanent id of this phone. It's in a cookie, because a logout can clear the storage. */
export function deviceId(): string {
  const [, known] = /(?:^|; )phone=(\w+)/.exec(document.cookie) ?? []
  const id = known ?? Array.from(crypto.getRandomValues(new Uint8Array(8)), byte => byte.toString(16).padStart(2, '0')).join('')
  if (!known) document.cookie = `phone=${id}; max-age=31536000; path=/; samesite=lax`
  return id
}
