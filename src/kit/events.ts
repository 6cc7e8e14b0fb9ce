import { onScopeDispose } from 'vue'

/** A place as the map service describes it; `location` is "longitude,latitude". */
export interface PickedPlace {
  name: string
  address: string
  location: string
  pname?: string
  cityname?: string
  adname?: string
}

/** Events that a page sends to pages below it on the stack. */
export interface AppEvents {
  /** whether the shared voice player is playing */
  playingStatus: boolean
  selectCity: { name: string }
  /** a city for the map on which the user picks a place */
  city: { name: string }
  /** the user has drawn the outline of a plot; `result` is what the plot stores of it */
  polygonResult: { result: string }
  /** data has changed, and all pages that listen reload it */
  refreshData: void
  /** id of a post that was deleted */
  postDeleted: string
  /** an operator has edited the texts of a farm work */
  workEdited: { id: string; workTitle: string; workDetails: string }

  // The user has picked a place on the map. All four are sent, because forms need it in different formats
  /** address and name of the place */
  detailAddress: string
  /** province, city and district joined by "-" */
  selectAddress: string
  /** province, city, district, address and name in one */
  detailAddressed: string
  /** the place itself */
  detailAdd1: PickedPlace
}

type Listener = (value: never) => void
const listeners = new Map<keyof AppEvents, Set<Listener>>()

export function emitAppEvent<K extends keyof AppEvents>(name: K, ...value: AppEvents[K] extends void ? [] : [AppEvents[K]]) {
  for (const listener of [...(listeners.get(name) ?? [])]) (listener as (...value: unknown[]) => void)(...value)
}

/** Listens until the calling component is removed. */
export function onAppEvent<K extends keyof AppEvents>(name: K, listener: (value: AppEvents[K]) => void) {
  const all = listeners.get(name) ?? new Set()
  listeners.set(name, all.add(listener))
  onScopeDispose(() => all.delete(listener), true)
}
