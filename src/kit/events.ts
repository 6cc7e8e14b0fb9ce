import { onScopeDispose } from 'vue'

/** A place of the map provider; `location` is "longitude,latitude". */
export interface PickedPlace {
  name: string
  address: string
  location: string
  pname?: string
  cityname?: string
  adname?: string
}

/** What pages tell one another across the stack. A listener subscribes before it opens the page that sends. */
export interface AppEvents {
  /** the shared voice player plays or has come to its end */
  playingStatus: boolean
  /** the city that was chosen */
  selectCity: { name: string }
  /** the city that was chosen for the map that picks a place */
  city: { name: string }
  /** the outline of a plot was drawn; `result` is what the plot stores of it */
  polygonResult: { result: string }
  /** something was changed that a page further down shows: whoever listens loads again */
  refreshData: void
  /** a post of the circle is gone; its id */
  postDeleted: string
  /** an operator has mended the words of a farm work */
  workMended: { id: string; workTitle: string; workDetails: string }

  /** A place was picked on the map. Four events in this order, each as one kind of form wants it. */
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

/** Listens as long as the page or control lives that asks. */
export function onAppEvent<K extends keyof AppEvents>(name: K, listener: (value: AppEvents[K]) => void) {
  const all = listeners.get(name) ?? new Set()
  listeners.set(name, all.add(listener))
  onScopeDispose(() => all.delete(listener), true)
}
