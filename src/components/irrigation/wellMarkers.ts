import { computed, ref } from 'vue'
import type { MapMarker } from '@/controls/mapView.vue'
import { type IrrigationDevice, isOffline, positionOf } from '@/domain/irrigationDevice'
import { onAppEvent, storage, usePage } from '@/kit'
import offline from '@/static/img/map/well-offline.svg'
import online from '@/static/img/map/well.svg'

/** The only city that has wells. */
export const wellCity = '菏泽'
/** Id of a device that only the web map shows. */
const webOnlyId = '74933'

/** Markers of the wells for the app's maps, and the city chosen above the map. */
export function useWellMarkers(wells: () => IrrigationDevice[]) {
  const page = usePage()

  const city = ref((storage.get('myCityObj') || { name: '' }).name || wellCity)
  // The map opens with all wells, whatever city was stored; only a city chosen on this page can hide them
  const hasWells = ref(true)
  onAppEvent('selectCity', ({ name }) => {
    city.value = name
    hasWells.value = name === wellCity
  })

  const markers = computed(() => (hasWells.value ? wells() : []).flatMap((well): MapMarker[] => {
    const place = positionOf(well)
    if (!place || String(well.id) === webOnlyId) return []
    const look = isOffline(well) ? { iconPath: offline, color: '#8a919f' } : { iconPath: online, color: '#00b578' }
    return [{ id: well.id, ...place, title: well.model, width: 30, height: 30, ...look }]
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
