import { config } from '@/config'
import { record } from './phone'
import { isSimulated, platform } from './platform'
import { shell } from './shell'

/** The app must start, and users must get in, also where the push service fails. */
function attempt<T>(call: () => T) {
  try {
    return call()
  } catch (error) {
    console.error(error)
  }
}

/** Id of this phone at the push service. */
export function pushClientId() {
  record('push', 'clientId')
  return isSimulated ? 'simulated-phone' : attempt(() => shell.pushClientId?.())
}

/** Sets the sound and look of the app's notifications, and starts the push service on Android. */
export function setUpPush() {
  const channel = { ...config.push, sound: 'pushsound', lights: true, vibration: true, importance: 4, lockscreenVisibility: 0 }
  record('push', 'channel', channel)
  attempt(() => shell.setNotificationChannel?.(channel))
  if (platform !== 'android') return
  record('push', 'start')
  attempt(() => shell.startPush?.())
}
