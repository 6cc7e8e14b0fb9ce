import { config } from '@/config'
import { platform } from './platform'
import { record } from './phone'

/** The phone's address at the push service. */
export function pushClientId(): string {
  record('push', 'clientId')
  return config.simulatedPhone ? 'simulated-phone' : ''
}

/** Tells the phone how this app's notifications sound and look. */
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
