import { config } from '@/config'
import { shell } from './shell'

/** Id of this phone at the push service. */
export const pushClientId = () => shell.pushClientId?.()

/** Sets the sound and look of the app's notifications. */
export const setUpPush = () => shell.startPush?.({
  ...config.push,
  sound: 'pushsound',
  lights: true,
  vibration: true,
  importance: 4,
  lockscreenVisibility: 0,
})
