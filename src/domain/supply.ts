import type { Amount } from './money'

/** What sending a product costs; its `distributionService`. */
export enum Postage {
  free = 1,
  /** `expressFee` */
  flat = 2,
  /** as the template says for so many pieces and such a place */
  byTemplate = 3,
}

/** Something for the farm, or from it, that a shop or a neighbour sells. */
export interface Supply {
  id: string
  agriculturalMaterialName: string
  /** id of its category */
  agriculturalMaterialType: string
  /** yuan per unit */
  agriculturalMaterialPrice: Amount
  /** the former price of a reduced product */
  originalPrice?: Amount
  dwName: string
  /** a line about it, and where it was grown or made */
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
  /** "true": may be returned within 7 days without a reason */
  noReason: 'true' | 'false'
  /** labels joined by "," */
  labelName: string
  /** 1 new, 2 sells well */
  agriculturalMaterialsLabel: number[]
  productStatus: SupplyState
  /** user id of its seller, and id of the seller's shop or nothing */
  createBy: string
  affiliatedCompany: string
  createTime: string
}

export enum SupplyState {
  inReview = 1,
  takenOff = 2,
  onSale = 3,
  rejected = 4,
  draft = 5,
  soldOut = 6,
}

/** One form in which a product is sold. */
export interface Specification {
  id: string
  /** id of the product */
  agriculturalMeansProduction: string
  formName: string
  specificationUnitPrice: Amount
  /** the least number of pieces to buy */
  startingSalesQuantity: number
  currentInventory: number
  inventoryStatus: string
  /** stored path */
  specificationImage: string
}

/** A product that says nothing of its state is for sale. */
export const isForSale = (state?: SupplyState) => !state || state === SupplyState.onSale

/** For what the price is; what was entered without a unit is sold by the mu. */
export const unitOf = ({ dwName }: Supply) => (dwName === '' ? '亩' : dwName)

/** The cheapest first. */
export const byPrice = (forms: Specification[]) =>
  [...forms].sort((a, b) => Number(a.specificationUnitPrice) - Number(b.specificationUnitPrice))

/** Fewer pieces are left than are sold at once. */
export const isShort = ({ startingSalesQuantity, currentInventory }: Specification) => Number(startingSalesQuantity) > Number(currentInventory)

/** How many pieces a purchase starts with. */
export const startingCount = (form: Specification) => (isShort(form) ? 0 : Number(form.startingSalesQuantity))

/** What the supplies checkout takes over, from a product's page or from the cart. */
export interface CheckoutLine {
  /** ids of the product and of its specification; a cart may know the latter only as `specId` */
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
  yearEmployment?: number | string
  /** flat postage for the line, and the template by which the rest is reckoned */
  expressFee?: Amount
  templateId?: string
  /** user id of the seller, and the line's own id: on lines from the cart */
  userId?: string
  cartLineId?: string
}
