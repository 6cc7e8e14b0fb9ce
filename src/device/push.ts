import { config } from '@/config'
import { record } from './phone'
import { isSimulated, platform } from './platform'
import { shell } from './shell'

/** Id of this phone at the push service. */
export function pushClientId() {
  record('push', 'clientId')
  return isSimulated ? 'simulated-phone' : shell.pushClientId?.()
}

/** Sets the sound and look of the app's notifications, and starts the push service on Android. */
export function setUpPush() {
  const channel = { ...config.push, sound: 'pushsound', lights: true, vibration: true, importance: 4, lockscreenVisibility: 0 }
  record('push', 'channel', channel)
  shell.setNotificationChannel?.(channel)
  if (platform !== 'android') return
  record('push', 'start')
  shell.startPush?.()
}
