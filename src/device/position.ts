import { Refused } from '@/kit/outcome'
import { requestPermission, whilePrompted } from './permission'
import { nextOutcome, record } from './phone'
import { isSimulated } from './platform'

export interface Position {
  longitude: number
  latitude: number
}

/** Thrown if the user doesn't allow access to the position. */
export class PositionDenied extends Error {
  override name = 'PositionDenied'
}

/** Position of the simulated phone: the village committee. */
const village: Position = { longitude: 115.502182, latitude: 35.230522 }

/** The phone has told its position since the app has started, so it won't ask again. */
let isAllowed = false

const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time))

/** Lets pages explain the phone's question, but only while it asks: the search takes seconds, also when the user has allowed it long ago. */
async function explainQuestion(found: Promise<unknown>) {
  const permission = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => undefined)
  if (isAllowed || (permission && permission.state !== 'prompt')) return
  const answered = new Promise(resolve => permission?.addEventListener('change', resolve, { once: true }))
  await whilePrompted('location', () => Promise.race([found, answered, wait(60_000)])).catch(() => {})
}

async function fromBrowser() {
  const found = new Promise<GeolocationPosition>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(resolve, reject, { enableHighAccuracy: true, timeout: 10_000, maximumAge: 60_000 }))
  // Some browsers never answer, for example if the user closes their question
  const position = await Promise.race([found, explainQuestion(found).then(() => wait(15_000))])
  if (!position) throw new Refused('The browser tells no position')
  isAllowed = true
  return position as GeolocationPosition
}

/** The phone's position in GCJ-02, the coordinate system of all maps in China. */
export async function currentPosition(): Promise<Position> {
  record('position')
  const set = nextOutcome('position')
  if (set === 'denied') throw new PositionDenied()
  if (set) return set

  if (isSecureContext && navigator.geolocation) {
    try {
      const { coords } = await fromBrowser()
      const { default: gcoord } = await import('gcoord')
      const [longitude, latitude] = gcoord.transform([coords.longitude, coords.latitude], gcoord.WGS84, gcoord.GCJ02) as [number, number]
      return { longitude, latitude }
    } catch (error) {
      if ((error as GeolocationPositionError).code === GeolocationPositionError.PERMISSION_DENIED) throw new PositionDenied()
      // A computer that can't determine its position uses the position of the simulated phone
    }
  }
  if (!isSimulated) throw new Refused('This phone has no position')
  if (await requestPermission('location') !== 'granted') throw new PositionDenied()
  return village
}
