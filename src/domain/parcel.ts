import { recordIn } from './fields'

/** A tracking event of a parcel. */
export interface ParcelStep {
  /** text of the event, with its place between "【" and "】" */
  context: string
  ftime: string
  /** longitude and latitude joined by "," */
  areaCenter?: string
}

/** Reads the courier's answer, JSON text with the latest event first. Anything else gives an empty list. */
export function parcelSteps(reply: unknown): ParcelStep[] {
  const steps = recordIn<{ data: ParcelStep[] }>(reply)?.data
  return Array.isArray(steps) ? steps : []
}

/** The place in the text of an event, or an empty text. */
export const placeIn = (context?: string) => /【([^【】]*)】/.exec(context ?? '')?.[1] ?? ''

/** A marker on the map of a parcel's route. */
export interface ParcelStop {
  longitude: number
  latitude: number
  end?: 'start' | 'newest'
  callout?: string
}

/** The route of a parcel so far, beginning at the shop. Events without coordinates are left out. */
export function routeOf(steps: ParcelStep[]): ParcelStop[] {
  const way = steps.filter(one => one.areaCenter).reverse().map(({ areaCenter }): ParcelStop => {
    const [longitude, latitude] = String(areaCenter).split(',').map(Number)
    return { longitude: longitude!, latitude: latitude! }
  })
  if (way.length) Object.assign(way[0]!, { end: 'start', callout: `发${placeIn(steps.at(-1)!.context)}` })
  if (way.length && steps.length > 1) {
    const isSigned = /已签收/.test(steps[0]!.context)
    Object.assign(way.at(-1)!, { end: 'newest', callout: isSigned ? '已签收' : '运输中' })
  }
  return way
}

/** "山东省菏泽市牡丹区" → "山东省" */
export const leadingArea = (address?: string | null) => /^.*?(?:省|市|自治区|自治州|县|区)/.exec(address ?? '')?.[0] ?? ''

/** Query of the page that shows a parcel's route. */
export interface ParcelQuery {
  /** tracking number; `comCode` is the name of the courier */
  orderId?: string
  comCode?: string
  /** the order's own id */
  id: string
  area?: string
  detailedAddress?: string
  contactInformation?: string
  /** user id and name of the shop */
  toUser?: string
  busname?: string
  orderStatus?: number
  merAddress: string
  merLat?: number
  merLng?: number
  specificationImage?: string
}
