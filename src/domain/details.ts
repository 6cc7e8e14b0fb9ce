import type { Amount } from './money'
import type { FarmWork } from './farmWork'
import type { SupplyItem } from './feedItem'
import type { HireOrder } from './hireOrder'
import { type Machine, MachineSort } from './machine'
import type { Review } from './review'
import { isForSale, type Specification, type Supply } from './supply'
import type { SupplyOrder } from './supplyOrder'

/** `type` in the addresses of all pages of one item, and `businessType` of an item in a chat. Pages of lists have their own, see `ListKind`. */
export enum ItemKind {
  supply = 1,
  machine = 2,
}

/** Who offers something, as the server adds it to details. */
export interface Owner {
  userId?: string
  createBy?: string
  /** the shop's enterprise id; empty for a private owner */
  affiliatedCompany?: string
  companyId?: string
  businessLicenseName?: string
  enterpriseLogo?: string
  realName?: string
  avatar?: string
  numberFollowers?: number
  taskNumber?: number
  evaluationScore?: string
}

export interface MachineDetail extends Machine, Omit<Owner, 'createBy' | 'affiliatedCompany'> {
  machineTypeText?: string
  applicationEnvironmentText?: string
  cropName?: string
  contactPhone?: string
  contactWechat?: string
  registeredAddress?: string
  /** whether the person who looks at it follows its owner */
  followStatus?: boolean
  /** 0: its owner has no driving licence on file */
  licenseStatus?: number
  productStatus?: number
}

export interface SupplyProduct extends Supply, Omit<Owner, 'createBy' | 'affiliatedCompany'> {
  /** years that its shop has been in business */
  yearEmployment?: number | string
}

export interface SupplyDetail {
  agriculturalMaterialsDetails?: SupplyProduct
  agriculturalMaterialSpecifications?: Specification[]
  /** whether the person who looks at it follows its shop */
  FollowState?: boolean
  /** what the shop promises */
  provideServicesList?: { name: string; details: string }[]
  /** 1: it is among their favourites */
  collectState?: number
  sellQuantity?: number
  /** what else its shop sells */
  agriculturalMaterialInformations?: SupplyItem[]
  AgriculturalMaterialOrderEvaluationList?: Review[]
}

/** A product and its ordered form, as they were when the order was placed. */
export type SupplySnapshot = SupplyProduct & Specification

/** Whether an item takes orders. For a machine that is no drone its owner needs a driving licence. */
export const takesOrders = ({ productStatus, licenseStatus, machineSort }: Partial<Pick<MachineDetail, 'productStatus' | 'licenseStatus' | 'machineSort'>>) =>
  isForSale(productStatus) && !(machineSort === MachineSort.machine && licenseStatus === 0)

/** A machine that the person has hired, in a list of orders. */
export interface HiredMachine extends HireOrder {
  machineryName?: string
  workPhoto?: string
  businessLicenseName?: string
}

/** What the person has bought, in a list of orders. */
export interface BoughtSupply extends SupplyOrder {
  orderId: string
  expressFee?: Amount
  createOrderTime?: string
}

/** A farm work for which the person has enrolled; the state comes as a text. */
export type WorkerJob = FarmWork & { workingCondition: string; orderId?: string }
