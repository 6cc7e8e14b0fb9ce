import { allChannels, type Channel, channels } from './payChannel'
import type { CheckoutLine, SupplyState } from './supply'

/** 1 for each channel that the shop accepts. */
export type PayFlags = Partial<Record<typeof channels[Channel]['cartFlag'], number | null>>

/** One product in the cart, in one specification. */
export interface CartLine extends CheckoutLine, PayFlags {
  id: string
  /** name of the specification */
  specsName: string
  /** stored path */
  specificationImage: string
  startingSalesQuantity?: number
  productStatus: SupplyState
  /** handed on to the checkout; not certain to be the seller's */
  userId: string
  /** true once the cart has handed it to the checkout */
  checked?: boolean
}

/** What the server sends of a line. The rest is set for the checkout. */
export type SentCartLine = Omit<CartLine, 'agriculturalMaterialPrice' | 'checked' | 'shopUserId'>

/** The lines of a checkout that came from the cart. On those from a product's page, `id` is another one, and the payment channels are missing. */
export const linesFromCart = (lines: CheckoutLine[]) => (lines as CartLine[]).filter(one => one.checked)

/** All lines in the cart from one seller. */
export interface CartShop extends PayFlags {
  /** enterprise id and company id; a private seller has neither */
  interpriseId: string
  companyId: string
  businessLicenseName: string
  agriculturalShoppingCartList: CartLine[]
}

const takes = (shop: PayFlags, channel: Channel) => shop[channels[channel].cartFlag] === 1

/** Payment channels that all lines accept. All are open while there are no lines. */
export const sharedChannels = (lines: PayFlags[]) => allChannels.filter(channel => lines.every(line => takes(line, channel)))

export const isPayable = (shop: PayFlags, open: Channel[]) => open.some(channel => takes(shop, channel))

/** Why a shop can't be paid together with the ticked lines. */
export function whyUnpayable(open: Channel[]) {
  const closed = allChannels.find(one => !open.includes(one))
  return closed ? `该店铺暂不支持${channels[closed].text}` : '该店铺无法付款'
}

/** The ticked ids after a tap on the checkbox of one line, or of a shop with all its lines. They stay in the order of ticking. */
export const toggleTicked = (ticked: string[], ids: string[]) =>
  ids.every(id => ticked.includes(id)) ? ticked.filter(id => !ids.includes(id)) : [...new Set([...ticked, ...ids])]
