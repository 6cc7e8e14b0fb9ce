import { ItemKind } from './details'
import type { Amount } from './money'

const pages: Record<string, (id: string) => string> = {
  zidi_work: id => `/pages/farming/farming?id=${id}`,
  AgrMachine: id => `/pages/agricultural-machinery-details/agricultural-machinery-details?id=${id}&type=${ItemKind.machine}`,
  AgrMaterial: id => `/pages/agricultural-machinery-details/agricultural-machinery-details?id=${id}&type=${ItemKind.supply}`,
  knowledge: id => `/pages/knowledge/breed/breed?id=${id}`,
  information: id => `/pages/textual/textual?id=${id}`,
}

/** Address of the page that shows a shared item; empty for an unknown kind. */
export const pageOfSharedItem = (resourceType = '', infoNo = '') =>
  Object.hasOwn(pages, resourceType) ? pages[resourceType]!(infoNo) : ''

/** Request for a poster of an item: its picture with title, price and a QR code. */
export interface PosterRequest {
  /** stored path, URL-encoded */
  mainImage: string
  title: string
  price: Amount
  originalPrice: Amount
  /** address that the QR code opens */
  openUrl: string
}
