/*
 * Turns a reactive list of machines into map markers and leads a tapped marker to a details page.
 * The tap handler searches the same computed markers that the map gets, so both follow the list.
 */
import { computed, type Ref } from 'vue'
import type { MapMarker } from '@/controls/mapView.vue'
import { ItemKind } from '@/domain/details'
import type { MachineItem } from '@/domain/feedItem'
import { usePage } from '@/kit'
import machinePicture from '@/static/img/map/machine.svg'

/** Map markers for machines. A tap opens the machine, or the first one if several machines share the place. */
export function useMachineMarkers(machines: Ref<MachineItem[]>) {
  const page = usePage()

  const markers = computed(() => machines.value.map(({ machineryId = '', machineryName, machineryLongitude, machineryLatitude }): MapMarker => ({
    id: machineryId,
    longitude: Number(machineryLongitude),
    latitude: Number(machineryLatitude),
    width: 60,
    height: 60,
    iconPath: machineryId ? machinePicture : undefined,
    callout: machineryName,
  })))

  function markTap(id: string | number) {
    const tapped = markers.value.find(one => one.id === id)
    // With A and B both at 115.5, 35.2, a tap on B finds A. An unknown id leaves `tapped`
    // undefined, which equals no coordinate, so nothing opens.
    const first = markers.value.find(one => one.longitude === tapped?.longitude && one.latitude === tapped.latitude)
    if (first?.id) page.navigateTo('/pages/agricultural-machinery-details/agricultural-machinery-details', { id: first.id, type: ItemKind.machine })
  }

  return { markers, markTap }
}
