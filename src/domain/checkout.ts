import type { ReceivingAddress } from './address'
import { type Coupon, isPercentageCoupon, priceAfterCoupon, shareToPay } from './coupon'
import type { SupplyDetail } from './details'
import { addUp, type Amount, leastToPay, multiply } from './money'
import { RatingState } from './rating'
import { type CheckoutLine, isForSale, isStockTooSmall, leastOf } from './supply'
import { DeliveryType, type SupplyOrderBody, SupplyOrderState } from './supplyOrder'

/** Total of an order. `goods` includes flat postage, `postage` is the postage by template. */
export function sumToPay(goods: number, postage: number, coupon?: Coupon): number {
  const sum = priceAfterCoupon(goods, coupon)
  return postage > 0 ? addUp(Math.max(0, sum), postage) : leastToPay(sum)
}

/** The total as text. Without goods, there is no postage either. */
export function sumText(goods: number, postage: number, coupon?: Coupon): string {
  if (!goods) return '0.00'
  const sum = sumToPay(goods, postage, coupon)
  return postage > 0 ? String(sum) : sum.toFixed(2)
}

/** The discount in yuan: `sumToPay` is the price of goods and postage minus this. */
export const couponOff = (goods: number, postage: number, coupon?: Coupon) =>
  (goods && coupon ? Math.max(0, addUp(goods, postage, -sumToPay(goods, postage, coupon))) : 0)

/** Price of all lines without postage. */
export const goodsPrice = (lines: CheckoutLine[]) => addUp(...lines.map(one => multiply(one.specificationUnitPrice, one.purchaseQuantity)))

/** Flat postage of all lines that are still ordered. */
export const flatPostage = (lines: CheckoutLine[]) => addUp(...lines.filter(one => one.purchaseQuantity).map(one => one.expressFee))

/** Updates a line to the shop's current price and stock, and notes what has changed. A line that is no longer sold stays visible with quantity 0. */
export function updateLine(line: ShownLine, { agriculturalMaterialsDetails: product, agriculturalMaterialSpecifications: forms }: SupplyDetail): ShownLine {
  if (!line.purchaseQuantity) return line
  const form = forms?.find(one => one.id === (line.specificationNo || line.specId))
  if (!product || !form) return { ...line, purchaseQuantity: 0, change: '已下架' }
  if (isStockTooSmall(form)) return { ...line, purchaseQuantity: 0, change: '暂时无货' }
  if (!isForSale(product.productStatus)) return { ...line, purchaseQuantity: 0, change: '已下架' }

  const [least, most] = [leastOf(form), Number(form.currentInventory)]
  const pieces = Math.min(most, Math.max(least, line.purchaseQuantity))
  const isNewPrice = Number(form.specificationUnitPrice) !== Number(line.specificationUnitPrice)
  return {
    ...line,
    specificationUnitPrice: form.specificationUnitPrice,
    formerPrice: isNewPrice ? line.specificationUnitPrice : line.formerPrice,
    purchaseQuantity: pieces,
    change: pieces === line.purchaseQuantity ? line.change : pieces === most ? `库存只剩${most}件` : `${least}件起售`,
    expressFee: product.expressFee,
    templateId: product.templateId,
  }
}

/** Postage of a line by template, in yuan. "false": the seller doesn't deliver to the address; undefined: not loaded yet. */
export type Postage = number | string | undefined

export const isDeliverable = (postage: Postage[]) => postage.every(one => String(one) !== 'false')
export const postageTotal = (postage: Postage[]) => (isDeliverable(postage) ? addUp(...postage) : 0)

/** A line on the checkout page, with its former price and a note if they have changed since the user chose it. */
export interface ShownLine extends CheckoutLine {
  formerPrice?: Amount
  change?: string
}

/** Groups the lines by shop. */
export function byShop(lines: ShownLine[]) {
  const shops = new Map<string, ShownLine[]>()
  for (const line of lines) {
    const name = line.businessLicenseName ?? ''
    shops.set(name, [...shops.get(name) ?? [], line])
  }
  return [...shops].map(([name, lines]) => ({ name, lines, years: Number.parseInt(String(lines[0]!.yearEmployment)) }))
}

/** Its orders, one for each line, have a main order in common. A single one of them is called a purchase. */
interface Checkout {
  /** user id of the buyer */
  createBy: string
  lines: CheckoutLine[]
  /** one entry for each line */
  postage: Postage[]
  /** price of all goods, including flat postage */
  goods: number
  address: ReceivingAddress
  coupon?: Coupon
  note: string
}

const lineTotal = ({ specificationUnitPrice, purchaseQuantity, expressFee }: CheckoutLine, coupon?: Coupon) =>
  (isPercentageCoupon(coupon)
    ? multiply(specificationUnitPrice, purchaseQuantity * shareToPay(coupon!)).toFixed(2)
    : addUp(multiply(specificationUnitPrice, purchaseQuantity), expressFee))

/** One request body for each line with a quantity. */
export const orderBodies = ({ createBy, lines, postage, goods, address, coupon, note }: Checkout): SupplyOrderBody[] =>
  lines.map((line, index): SupplyOrderBody => ({
    deliveryType: DeliveryType.express,
    pickup_address: '',
    specificationImage: line.agriculturalMaterialsPhoto,
    tradeName: line.agriculturalMaterialName,
    formName: line.formName,
    couponType: isPercentageCoupon(coupon) ? '2' : '1',
    discount: coupon?.discountRate,
    area: address.area,
    cargoReceiver: address.cargoReceiver,
    contactInformation: address.contactInformation,
    addressNumber: address.id,
    totalOrderPrice: lineTotal(line, coupon),
    mainOrderPrice: goods,
    originalPrice: goods,
    agriculturalMaterialNumber: line.amId,
    agriculturalOrderStatus: SupplyOrderState.unpaid,
    createBy,
    evaluationStatus: String(RatingState.open),
    freightInsurance: '',
    orderNotes: note && line === lines.find(one => one.purchaseQuantity) ? note : undefined,
    orderQuantity: line.purchaseQuantity,
    productRating: '',
    reasonRefund: '',
    refundAfterSales: '',
    specificationNo: line.specificationNo || line.specId || '',
    detailedAddress: address.detailedAddress,
    activityId: coupon?.activityId,
    couponId: coupon?.id,
    couponAmount: coupon?.couponAmount ?? 0,
    couponRecId: coupon?.couRecId,
    freight: postage[index],
    operate: '农资退款',
    sellerId: line.shopUserId,
  })).filter(one => one.orderQuantity)
