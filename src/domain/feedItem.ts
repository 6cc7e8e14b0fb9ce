import type { EnrolmentState } from './enrolment'
import type { WorkUnit } from './farmWork'
import type { Amount } from './money'
import type { Sex } from './user'

/** What a record of a mixed list is; its `different`. */
export enum FeedKind {
  worker = 1,
  work = 2,
  machine = 3,
  supply = 4,
  shop = 7,
}

/** A machine for hire, as lists hold it. */
export interface MachineItem {
  different?: FeedKind
  machineryId?: string
  id?: string
  /** stored paths joined by ",", under the two names by which pages know them */
  hostPicture?: string
  workPhoto?: string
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
  /** where it stands, in short */
  countyDistrict?: string
  /** the least area for a hire, in words */
  rentalRequire_dictText?: string
  /** mu a day */
  workEfficiency?: string
  machineryLongitude?: number
  machineryLatitude?: number
  pageView?: number
}

/** A supplies product, as lists hold it. */
export interface SupplyItem {
  different?: FeedKind
  materialId?: string
  /** stored paths joined by "," */
  agriculturalMaterialsPhoto?: string
  /** labels joined by "," */
  labelName?: string
  agriculturalMaterialName?: string
  serviceValue?: string[]
  /** yuan per unit */
  agriculturalMaterialPrice?: Amount
  /** the unit */
  itemText?: string
  originalPrice?: Amount
  /** years that its shop has been in business */
  yearEmployment?: Amount
  businessLicenseName?: string
  registeredAddress?: string
  pageView?: number
  /** a line about it */
  details?: string
  /** the least number of pieces to buy, and how many have been sold */
  startingSalesQuantity?: number
  salesVolume?: number
  /** 1 new, 2 sells well */
  agriculturalMaterialsLabel?: number[]
}

/** A worker who can be found, as lists hold them. */
export interface WorkerItem {
  different?: FeedKind
  /** the worker's user id */
  createBy?: string
  /** id of their CV */
  lookFarmPeopleId?: string
  avatar?: string
  realName?: string
  /** yuan per day */
  receiveOrderPrice?: Amount
  /** a `Sex` */
  sex?: Sex | 0
  ageRange?: string
  age?: number
  receiveOrderRequirement?: string
  /** such as "10km" */
  receiveOrderRange?: string
  /** names joined by "," */
  industryName?: string
  masterWorkTypeName?: string
  /** codes of `job_type` joined by "," */
  masterWorkType?: string
  number?: number
  workAddress?: string
  chineseAddress?: string
  mapLongitude?: number | ''
  mapLatitude?: number | ''
  pageView?: number
}

/** A posted farm work, as lists hold it. */
export interface WorkItem {
  different?: FeedKind
  farmWorkId?: string
  workId?: string
  /** 1 marks a hot demand */
  anew?: number
  workTitle?: string
  workDetails?: string
  /** yuan per unit, and the lower end where the price is a range */
  workQuotation?: Amount
  lowestPrice?: Amount
  /** a `WorkUnit` */
  workloadUnit?: WorkUnit | ''
  workloadMu?: Amount
  peopleNumber?: string
  /** how many have signed up, and how the person's own order stands; empty without one */
  enrollment?: number
  workingCondition?: EnrolmentState | ''
  startTime?: string
  /** user id of the publisher */
  createBy?: string
  /** codes of `industry` joined by "," */
  industryRequired?: string
  /** codes of `job_type` joined by "," */
  industryProfession?: string
  settlementMethod?: string
  /** ready texts */
  industryName?: string
  transferName?: string
  jobRequirementName?: string
  settlementMethodName?: string
  /** "null" is none */
  chineseAddress?: string
  mapLongitude?: number | ''
  mapLatitude?: number | ''
  createTime?: string
  releaseTime?: string
  avatar?: string
  contactName?: string
  contactPhone?: string
  pageView?: number
}

/** A shop, as lists hold it. */
export interface ShopItem {
  different?: FeedKind
  /** id of its enterprise */
  id?: string
  companyId?: string
  enterpriseLogo?: string
  operatingName?: string
  recommendingCommodities?: { commodityId?: string; agriculturalMaterialsPhoto?: string; commodityPrice?: Amount }[]
}

/** One record of a mixed list. */
export type FeedItem = MachineItem & SupplyItem & WorkerItem & WorkItem & ShopItem
