import { reactive } from 'vue'
import { requestPermission, type Permission } from '@/device/permission'
import { showToast } from '@/kit'
import { getLocationAsync } from '@/utils/map/amap'
import { lookAround } from '@/utils/map/places'

/** Where the person was when it was last asked, for questions about what is near. */
export function usePosition() {
  const place = reactive<{ latitude: number | ''; longitude: number | ''; location: string }>({ latitude: '', longitude: '', location: '' })

  async function locate() {
    Object.assign(place, await getLocationAsync(), { location: '' })
  }

  return {
    place,
    locate,
    /** With the address; what cannot be found out stays as it was known, or empty. */
    async findAddress() {
      await locate().catch(() => {})
      const { latitude, longitude } = place
      if (!latitude || !longitude || place.location) return
      const found = await lookAround({ latitude, longitude }).catch(() => undefined)
      const [nearest] = found?.pois ?? []
      if (found) place.location = found.area + (nearest?.address ?? '') + (nearest?.name ?? '')
    },
  }
}

const names = { location: '位置', microphone: '麦克风' }
const settled = new Set<Permission>()

/** Asks for a permission. Who refuses is stopped once, and reads why; after that they go on without it. */
export async function passGate(permission: keyof typeof names): Promise<boolean> {
  const knows = settled.has(permission)
  const answer = await requestPermission(permission)
  settled.add(permission)
  if (answer === 'granted' || knows) return true
  showToast(`请开启${names[permission]}权限`)
  return false
}
