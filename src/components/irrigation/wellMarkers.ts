import { computed, ref } from 'vue'
import type { MapMarker } from '@/controls/mapView.vue'
import { type IrrigationDevice, isOffline, placeOf } from '@/domain/irrigationDevice'
import { onAppEvent, storage, usePage } from '@/kit'
import offline from '@/static/img/map/well-offline.svg'
import online from '@/static/img/map/well.svg'

/** The one city that has wells. */
export const wellCity = '菏泽'
/** Only the web page shows this device. */
const webOnly = '74933'

/** Wells as the app's maps show them, and the city above them. A tap on a well opens it. */
export function useWellMarkers(wells: () => IrrigationDevice[]) {
  const page = usePage()

  const city = ref((storage.get('myCityObj') as { name?: string } | null)?.name || wellCity)
  // Whatever city was stored, only a choice made here clears the map
  const hasWells = ref(true)
  onAppEvent('selectCity', ({ name }) => {
    city.value = name
    hasWells.value = name === wellCity
  })

  const markers = computed(() => (hasWells.value ? wells() : []).flatMap((well): MapMarker[] => {
    const place = placeOf(well)
    if (!place || String(well.id) === webOnly) return []
    return [{ id: well.id, ...place, title: well.model, width: 30, height: 30, iconPath: isOffline(well) ? offline : online }]
  }))

  function open(id: string | number) {
    const well = wells().find(one => String(one.id) === String(id))!
    page.navigateTo('/pages/mine/map/details', {
      id: well.id, title: well.id, status: well.devStatus, sumWater: well.sumWater, sumEle: well.sumEle,
      city: city.value, online: isOffline(well) ? '0' : '1', sn: well.devSn,
    })
  }

  return { city, hasWells, markers, open }
}
