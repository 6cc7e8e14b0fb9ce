import { recordIn } from './fields'

/** A step on a parcel's way. */
export interface ParcelStep {
  /** the place stands between "【" and "】" */
  context: string
  ftime: string
  /** longitude and latitude joined by "," */
  areaCenter?: string
}

/** The courier's words come as a text of JSON, the newest step first. Whatever else comes means that nothing is known. */
export function parcelSteps(reply: unknown): ParcelStep[] {
  const steps = recordIn<{ data: ParcelStep[] }>(reply)?.data
  return Array.isArray(steps) ? steps : []
}

/** The place that a step names, or an empty text. */
export const placeIn = (context?: string) => /【([^【】]*)】/.exec(context ?? '')?.[1] ?? ''

/** A place on a parcel's way, as a map shows it. */
export interface ParcelStop {
  longitude: number
  latitude: number
  end?: 'start' | 'newest'
  callout?: string
}

/** The way that a parcel has come so far, from the shop on; not every step says where it was. */
export function wayOf(steps: ParcelStep[]): ParcelStop[] {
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

/** The beginning of an address, as far as its first administrative area: "山东省" of "山东省菏泽市牡丹区". */
export const leadingArea = (address?: string | null) => /^.*?(?:省|市|自治区|自治州|县|区)/.exec(address ?? '')?.[0] ?? ''

/** What the page with a parcel's way wants to know. */
export interface ParcelAsked {
  /** the number and the name of the courier */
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
