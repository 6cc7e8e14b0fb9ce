import type { CheckoutLine, SupplyState } from './supply'

/** How a shop can be paid: 1 says that it takes WeChat Pay, or Alipay. */
export interface PayFlags {
  wxpay?: number | null
  aliPay?: number | null
}

/** Some pieces of a product in one form that a person has laid aside. */
export interface CartLine extends CheckoutLine, PayFlags {
  id: string
  /** the form's name as the cart shows it */
  specsName: string
  /** stored path */
  specificationImage: string
  startingSalesQuantity: number
  productStatus: SupplyState
  /** user id of the shop's owner */
  userId: string
  /** true once the cart has handed it to the checkout */
  checked?: boolean
}

/** What a person has laid aside from one seller. */
export interface CartShop extends PayFlags {
  /** enterprise id and company id; a private seller has neither */
  interpriseId: string
  companyId: string
  businessLicenseName: string
  agriculturalShoppingCartList: CartLine[]
}

const takes = (flag: number | null | undefined) => flag === 1

/** The pay channels that all of these have in common; both, as long as there is nothing. */
export const openChannels = (lines: PayFlags[]) => ({
  wx: lines.every(({ wxpay }) => takes(wxpay)),
  zfb: lines.every(({ aliPay }) => takes(aliPay)),
})
type OpenChannels = ReturnType<typeof openChannels>

export const isPayable = ({ wxpay, aliPay }: PayFlags, { wx, zfb }: OpenChannels) => (zfb && takes(aliPay)) || (wx && takes(wxpay))

/** Why a shop cannot be paid together with what is ticked: it names the channel that is closed. */
export function whyUnpayable({ wx, zfb }: OpenChannels) {
  if (!wx) return '该店铺暂不支持微信支付'
  return zfb ? '该店铺无法付款' : '该店铺暂不支持支付宝支付'
}

/** A tap on the box of a line, or of a shop with all its lines: the ticked ids after it, in the order in which they were ticked. */
export const flipTicks = (ticked: string[], ids: string[]) =>
  ids.every(id => ticked.includes(id)) ? ticked.filter(id => !ids.includes(id)) : [...new Set([...ticked, ...ids])]

const channelCount = ({ wxpay, aliPay }: PayFlags) => [wxpay, aliPay].filter(takes).length

/** The owner of the shop that can be paid in the fewest ways: among shops that were ticked together, what this one takes, all take. */
export const narrowestSeller = (lines: Pick<CartLine, 'userId' | 'wxpay' | 'aliPay'>[]): string | undefined =>
  [...lines].sort((a, b) => channelCount(a) - channelCount(b))[0]?.userId
