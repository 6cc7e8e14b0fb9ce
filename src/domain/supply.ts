import type { Amount } from './money'

/** `distributionService`: how the postage of a product is calculated. */
export enum Postage {
  free = 1,
  /** the amount in `expressFee` */
  flat = 2,
  /** by quantity and address, according to the template in `templateId` */
  byTemplate = 3,
}

/** A product: farm supplies or farm produce, sold by a shop or a private seller. */
export interface Supply {
  id: string
  agriculturalMaterialName: string
  /** id of its category */
  agriculturalMaterialType: string
  /** yuan per unit */
  agriculturalMaterialPrice: Amount
  dwName: string
  /** one-line description; `address` is the place of origin */
  details: string
  address: string
  /** stored paths joined by ","; the first is the main picture */
  agriculturalMaterialsPhoto: string
  detailedDiagram: string
  registeredAddress: string
  telephoneContact: string
  /** a value of the dictionary `promised_delivery_time` */
  promiseToShip: string
  distributionService: Postage
  expressFee: Amount
  templateId: string
  /** "true": can be returned within 7 days without a reason */
  noReason: 'true' | 'false'
  productStatus: SupplyState
  /** user id of the seller; `affiliatedCompany` is the id of the seller's shop, if there is one */
  createBy: string
  affiliatedCompany: string
}

export enum SupplyState {
  inReview = 1,
  takenOff = 2,
  onSale = 3,
  rejected = 4,
  draft = 5,
  soldOut = 6,
}

/** A variant of a product with its own price and stock, such as "40kg/袋". */
export interface Specification {
  id: string
  /** id of the product */
  agriculturalMeansProduction: string
  formName: string
  specificationUnitPrice: Amount
  /** minimum quantity of an order; many records have none, see `leastOf` */
  startingSalesQuantity?: number
  currentInventory: number
  inventoryStatus: string
  /** stored path */
  specificationImage: string
}

/** Name of a product's seller. Without a company, many records have none. */
export const sellerName = ({ businessLicenseName, realName }: { businessLicenseName?: string; realName?: string }) => businessLicenseName || realName || '个人卖家'

/** Products without a state are for sale, too. */
export const isForSale = (state?: SupplyState) => !state || state === SupplyState.onSale

/** Unit of the price; "亩" if the seller has left it empty. */
export const unitOf = ({ dwName }: Partial<Supply>) => (dwName === '' ? '亩' : dwName)

/** Sorts specifications by price, the cheapest first. */
export const byPrice = (forms: Specification[]) =>
  [...forms].sort((a, b) => Number(a.specificationUnitPrice) - Number(b.specificationUnitPrice))

/** Minimum quantity of an order. */
export const leastOf = ({ startingSalesQuantity }: Pick<Specification, 'startingSalesQuantity'>) => Number(startingSalesQuantity) || 1

/** Whether the stock is smaller than the minimum quantity of an order. */
export const isStockTooSmall = (form: Specification) => leastOf(form) > Number(form.currentInventory)

/** Initial quantity of a purchase. */
export const startingCount = (form: Specification) => (isStockTooSmall(form) ? 0 : leastOf(form))

/** A line of a supply order, handed to the checkout by a product's page or by the cart. */
export interface CheckoutLine {
  /** id of the product; the id of its specification is in `specificationNo`, or on some lines from the cart in `specId` */
  amId: string
  specificationNo: string
  specId?: string
  agriculturalMaterialName: string
  /** stored path */
  agriculturalMaterialsPhoto: string
  formName: string
  specificationUnitPrice: Amount
  agriculturalMaterialPrice?: Amount
  purchaseQuantity: number
  businessLicenseName?: string
  /** user id of the seller; unknown on lines from the cart */
  shopUserId?: string
  yearEmployment?: number | string
  /** flat postage of the line; `templateId` is the template for other postage */
  expressFee?: Amount
  templateId?: string
}
