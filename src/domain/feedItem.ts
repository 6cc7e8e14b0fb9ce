import type { EnrolmentState } from './enrolment'
import type { WorkTerms, WorkUnit } from './farmWork'
import type { Amount } from './money'
import type { Sex } from './user'

/** `different`: the kind of a record in a mixed list. */
export enum FeedKind {
  worker = 1,
  work = 2,
  machine = 3,
  supply = 4,
  shop = 7,
}

/** A machine for hire in a list. */
export interface MachineCard {
  machineryId?: string
  id?: string
  /** stored paths joined by "," */
  hostPicture?: string
  /** id of the shop that owns it; empty for a private owner */
  affiliatedCompany?: string
  machineryName?: string
  rentalRequirementName?: string
  machineTypeName?: string
  cropName?: string
  /** yuan per mu */
  rentalUnitPrice?: Amount
  serviceValue?: string[]
  taskNumber?: number
  chineseAddress?: string
  pageView?: number
}

/** The same with what only some lists send. */
export interface MachineItem extends MachineCard {
  different?: FeedKind
  /** the same as `hostPicture`; each name is read by other pages */
  workPhoto?: string
  /** short form of its place */
  countyDistrict?: string
  /** minimum area of a hire, as text */
  rentalRequire_dictText?: string
  /** mu per day */
  workEfficiency?: string
  machineryLongitude?: number
  machineryLatitude?: number
}

/** A product in a list. */
export interface SupplyCard {
  materialId?: string
  /** stored paths joined by "," */
  agriculturalMaterialsPhoto?: string
  /** labels joined by "," */
  labelName?: string
  agriculturalMaterialName?: string
  serviceValue?: string[]
  /** yuan per unit */
  agriculturalMaterialPrice?: Amount
  /** unit of the price */
  itemText?: string
  originalPrice?: Amount
  /** age of the shop in years */
  yearEmployment?: Amount
  businessLicenseName?: string
  pageView?: number
}

/** The same with what only some lists send. */
export interface SupplyItem extends SupplyCard {
  different?: FeedKind
  registeredAddress?: string
  /** one-line description */
  details?: string
  /** minimum quantity of an order, and number of pieces sold */
  startingSalesQuantity?: number
  salesVolume?: number
  /** 1: new, 2: bestseller */
  agriculturalMaterialsLabel?: number[]
}

/** A worker in a list. */
export interface WorkerCard {
  /** the worker's user id */
  createBy?: string
  /** id of the worker's profile */
  lookFarmPeopleId?: string
  avatar?: string
  realName?: string
  /** yuan per day */
  receiveOrderPrice?: Amount
  /** a `Sex` */
  sex?: Sex | 0
  ageRange?: string
  receiveOrderRequirement?: string
  /** names joined by "," */
  industryName?: string
  number?: number
  workAddress?: string
  pageView?: number
}

/** The same with what only some lists send. */
export interface WorkerItem extends WorkerCard {
  different?: FeedKind
  age?: number
  /** such as "10km" */
  receiveOrderRange?: string
  masterWorkTypeName?: string
  /** codes of `job_type` joined by "," */
  masterWorkType?: string
  chineseAddress?: string
  mapLongitude?: number | ''
  mapLatitude?: number | ''
}

/** A farm work in a list. */
export interface WorkCard {
  farmWorkId?: string
  workId?: string
  /** 1: its card has the badge "新" */
  anew?: number
  workTitle?: string
  workDetails?: string
  /** yuan per unit; `lowestPrice` is the lower end if the price is a range */
  workQuotation?: Amount
  lowestPrice?: Amount
  /** a `WorkUnit` */
  workloadUnit?: WorkUnit | ''
  /** codes of `industry` joined by "," */
  industryRequired?: string
  /** may be the text "null" for a missing address */
  chineseAddress?: string
  createTime?: string
  releaseTime?: string
  avatar?: string
  contactName?: string
}

/** The same with what only some lists send. It has all terms, so that the compiler finds each place where a new one would be forgotten. */
export interface WorkItem extends WorkCard, Partial<Omit<WorkTerms, keyof WorkCard>> {
  different?: FeedKind
  /** number of enrolments, and state of the user's own one; empty without one */
  enrollment?: number
  workingCondition?: EnrolmentState | ''
  /** user id of the publisher */
  createBy?: string
  /** codes of the terms as texts */
  industryName?: string
  transferName?: string
  jobRequirementName?: string
  settlementMethodName?: string
  pageView?: number
}

/** A shop in a list. */
export interface ShopItem {
  different?: FeedKind
  /** id of its enterprise */
  id?: string
  companyId?: string
  enterpriseLogo?: string
  operatingName?: string
  recommendingCommodities?: { commodityId?: string; agriculturalMaterialsPhoto?: string; commodityPrice?: Amount }[]
}

/** One record of a mixed list, with what its card shows. */
export type FeedCard = MachineCard & SupplyCard & WorkerCard & WorkCard
export type FeedItem = MachineItem & SupplyItem & WorkerItem & WorkItem & ShopItem

/** An item as our server builds it: it can't forget a field, except second names of the id. */
export type WholeItem<Item, SecondId extends keyof Item = never> = { [Field in keyof Required<Omit<Item, SecondId>>]: Item[Field] }

/** The id of a record in a list. Each kind has its own name for it. */
export const feedItemId = ({ machineryId, materialId, farmWorkId, lookFarmPeopleId, id }: FeedItem) =>
  machineryId ?? materialId ?? farmWorkId ?? lookFarmPeopleId ?? id
