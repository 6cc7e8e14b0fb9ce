import { reactive } from 'vue'
import { requestPermission, type Permission } from '@/device/permission'
import { currentPosition } from '@/device/position'
import { lookAround } from '@/utils/map/places'

/** Where the person was when it was last asked, for questions about what is near. */
export function usePosition() {
  const place = reactive<{ latitude: number | ''; longitude: number | ''; location: string }>({ latitude: '', longitude: '', location: '' })

  return {
    place,
    async locate() {
      const position = await currentPosition()
      Object.assign(place, position)
      const found = await lookAround(position)
      const [nearest] = found?.pois ?? []
      if (found) place.location = found.area + (nearest?.address ?? '') + (nearest?.name ?? '')
    },
  }
}

const settled = new Set<Permission>()

/** Asks for a permission. Who refuses is stopped once; after that they know, and go on without it. */
export async function passGate(permission: Permission): Promise<boolean> {
  const knows = settled.has(permission)
  const answer = await requestPermission(permission)
  settled.add(permission)
  return answer === 'granted' || knows
}
