import { config } from '@/config'
import { requestPermission, whilePrompted } from './permission'
import { Missing, nextOutcome, record } from './phone'

export interface Position {
  longitude: number
  latitude: number
}

/** The person does not want the app to know where they are. */
export class PositionDenied extends Error {
  override name = 'PositionDenied'
}

/** Where the simulated phone stands: at the village committee. */
const village: Position = { longitude: 115.502182, latitude: 35.230522 }

const fromBrowser = () => new Promise<GeolocationPosition>((resolve, reject) =>
  navigator.geolocation.getCurrentPosition(resolve, reject, { enableHighAccuracy: true, timeout: 10_000, maximumAge: 60_000 }))

/** Where the phone is, in GCJ-02, the coordinates of every map in China. */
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
      // A computer without any means to find out: the simulated phone answers
    }
  }
  if (!config.simulatedPhone) throw new Missing('position')
  if (await requestPermission('location') !== 'granted') throw new PositionDenied()
  return village
}
