import { config } from '@/config'

/** The kind of phone. The simulated one runs Android. */
export const platform: 'android' | 'ios' | 'web' = config.simulatedPhone || /android/i.test(navigator.userAgent)
  ? 'android'
  : /iphone|ipad/i.test(navigator.userAgent) ? 'ios' : 'web'
