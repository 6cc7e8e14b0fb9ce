import { config } from '@/config'
import { platform } from './platform'
import { record } from './phone'

/** Id of this phone at the push service. */
export function pushClientId(): string {
  record('push', 'clientId')
  return config.simulatedPhone ? 'simulated-phone' : ''
}

/** Sets the sound and look of the app's notifications. */
export function setUpPush() {
  record('push', 'channel', {
    ...config.push,
    sound: 'pushsound',
    lights: true,
    vibration: true,
    importance: 4,
    lockscreenVisibility: 0,
  })
  if (platform === 'android') record('push', 'start')
}
