import type { Amount } from './money'
import type { FarmWork } from './farmWork'
import type { SupplyCard } from './feedItem'
import { type Machine, MachineSort } from './machine'
import type { Rating } from './rating'
import { isForSale, type Specification, type Supply } from './supply'
import type { SupplyOrder } from './supplyOrder'

/** `type` in the addresses of all pages that show one item, and `businessType` of an item in a chat. Pages with lists use `ListKind`. */
export enum ItemKind {
  supply = 1,
  machine = 2,
}

/** Seller or owner of an item. The server adds these fields to the item's details. */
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
  contactPhone?: string
  contactWechat?: string
  registeredAddress?: string
  /** whether the current user follows its owner */
  followStatus?: boolean
  /** 0: its owner has no driving licence on file */
  licenseStatus?: number
  productStatus?: number
}

/** Copy of a machine and its owner's data from the time of the order. */
export type MachineSnapshot = Machine & Pick<MachineDetail, 'userId' | 'realName' | 'avatar' | 'companyId' | 'businessLicenseName' | 'enterpriseLogo' | 'numberFollowers'>

type AlwaysFilled = 'id' | 'agriculturalMaterialName'
/** A product as its page gets it. Sellers leave many of the fields empty. */
export interface SupplyProduct extends Pick<Supply, AlwaysFilled>, Partial<Omit<Supply, AlwaysFilled>>, Omit<Owner, 'createBy' | 'affiliatedCompany'> {
  /** age of the shop in years */
  yearEmployment?: number | string
}

export interface SupplyDetail {
  agriculturalMaterialsDetails?: SupplyProduct
  agriculturalMaterialSpecifications?: Specification[]
  /** 1: the current user follows its shop */
  FollowState?: number
  /** services that the shop promises */
  provideServicesList?: { name: string; details: string }[]
  /** 1: it is among the user's favourites */
  collectState?: number
  sellQuantity?: number
  /** other products of the shop */
  agriculturalMaterialInformations?: SupplyCard[]
  AgriculturalMaterialOrderEvaluationList?: Omit<Rating, 'orderId' | 'evaluationTime' | 'commentNumber' | 'likeNumber' | 'mark'>[]
}

/** Copy of a product and the ordered specification from the time of the order. */
export type SupplySnapshot = Pick<
  SupplyProduct & Specification,
  | 'agriculturalMaterialName' | 'agriculturalMaterialsPhoto' | 'detailedDiagram' | 'dwName' | 'registeredAddress'
  | 'formName' | 'specificationUnitPrice' | 'specificationImage' | 'startingSalesQuantity'
  | 'affiliatedCompany' | 'businessLicenseName' | 'enterpriseLogo' | 'realName' | 'avatar' | 'numberFollowers'
>

/** Machines other than drones can only be hired if the owner has a driving licence. */
export const takesOrders = ({ productStatus, licenseStatus, machineSort }: Partial<Pick<MachineDetail, 'productStatus' | 'licenseStatus' | 'machineSort'>>) =>
  isForSale(productStatus) && !(machineSort === MachineSort.machine && licenseStatus === 0)

/** A bought product in the user's list of orders. */
export interface BoughtSupply extends Pick<
  SupplyOrder,
  'agriculturalMaterialName' | 'specificationImage' | 'formName' | 'orderQuantity' | 'totalOrderPrice' | 'agriculturalOrderStatus'
> {
  orderId: string
  expressFee?: Amount
  createOrderTime?: string
}

/** A farm work for which the user has signed up. */
export type WorkerJob = Pick<FarmWork, 'id' | 'workTitle' | 'chineseAddress' | 'industryProfession' | 'settlementMethod' | 'workQuotation' | 'workloadMu'>
  & { workingCondition: string }
