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
  /** ticked by the person who looks at the cart */
  checked?: boolean
}

/** What a person has laid aside from one seller. */
export interface CartShop extends PayFlags {
  /** enterprise id and company id; a private seller has neither */
  interpriseId: string
  companyId: string
  businessLicenseName: string
  agriculturalShoppingCartList: CartLine[]
  checked?: boolean
}

const channelCount = ({ wxpay, aliPay }: PayFlags) => [wxpay, aliPay].filter(flag => Number(flag) === 1).length

/** The owner of the shop that can be paid in the fewest ways: among shops that were ticked together, what this one takes, all take. */
export const narrowestSeller = (lines: Pick<CartLine, 'userId' | 'wxpay' | 'aliPay'>[]): string | undefined =>
  [...lines].sort((a, b) => channelCount(a) - channelCount(b))[0]?.userId
