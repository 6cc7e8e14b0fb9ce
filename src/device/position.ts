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

const fromBrowser = () => new Promise<GeolocationPosition>((resolve, reject) =>
  navigator.geolocation.getCurrentPosition(resolve, reject, { enableHighAccuracy: true, timeout: 10_000, maximumAge: 60_000 }))

/** The phone's position in GCJ-02, the coordinate system of all maps in China. */
export async function currentPosition(): Promise<Position> {
  record('position')
  const set = nextOutcome('position')
  if (set === 'denied') throw new PositionDenied()
  if (set) return set

  if (isSecureContext && navigator.geolocation) {
    try {
      const { coords } = await whilePrompted('location', fromBrowser)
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
