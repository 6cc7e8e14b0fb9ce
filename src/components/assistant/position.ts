import { reactive } from 'vue'
import { getLocationAsync } from '@/utils/map/amap'
import { lookAround } from '@/utils/map/places'

/** The user's last known position, sent along with questions about things nearby. */
export function usePosition() {
  const place = reactive<{ latitude: number | ''; longitude: number | ''; location: string }>({ latitude: '', longitude: '', location: '' })

  async function locate() {
    Object.assign(place, await getLocationAsync(), { location: '' })
  }

  /** Updates the position and its address. Never throws: what can't be found out keeps its last value. */
  async function findAddress() {
    await locate().catch(() => {})
    const { latitude, longitude } = place
    if (!latitude || !longitude || place.location) return
    const found = await lookAround({ latitude, longitude }).catch(() => undefined)
    const [nearest] = found?.pois ?? []
    if (found) place.location = found.area + (nearest?.address ?? '') + (nearest?.name ?? '')
  }

  return { place, locate, findAddress }
}
