/** Numbers and codes come as either; readers compare them loosely. */
type Figure = number | string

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
  different?: FeedKind | string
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
  rentalUnitPrice?: Figure
  serviceValue?: string[]
  taskNumber?: Figure
  chineseAddress?: string
  /** where it stands, in short */
  countyDistrict?: string
  /** the least area for a hire, in words */
  rentalRequire_dictText?: string
  /** mu a day */
  workEfficiency?: Figure
  machineryLongitude?: Figure
  machineryLatitude?: Figure
  pageView?: Figure
}

/** A supplies product, as lists hold it. */
export interface SupplyItem {
  different?: FeedKind | string
  materialId?: string
  /** stored paths joined by "," */
  agriculturalMaterialsPhoto?: string
  /** labels joined by "," */
  labelName?: string
  agriculturalMaterialName?: string
  serviceValue?: string[]
  /** yuan per unit */
  agriculturalMaterialPrice?: Figure
  /** the unit */
  itemText?: string
  originalPrice?: Figure
  /** years that its shop has been in business */
  yearEmployment?: Figure
  businessLicenseName?: string
  registeredAddress?: string
  pageView?: Figure
  /** a line about it */
  details?: string
  /** the least number of pieces to buy, and how many have been sold */
  startingSalesQuantity?: Figure
  salesVolume?: Figure
  /** 1 new, 2 sells well */
  agriculturalMaterialsLabel?: Figure[]
}

/** A worker who can be found, as lists hold them. */
export interface WorkerItem {
  different?: FeedKind | string
  /** the worker's user id */
  createBy?: string
  /** id of their CV */
  lookFarmPeopleId?: string
  avatar?: string
  realName?: string
  /** yuan per day */
  receiveOrderPrice?: Figure
  /** a `Sex` */
  sex?: Figure
  ageRange?: Figure
  age?: Figure
  receiveOrderRequirement?: string
  /** such as "10km" */
  receiveOrderRange?: string
  /** names joined by "," */
  industryName?: string
  masterWorkTypeName?: string
  /** codes of `job_type` joined by "," */
  masterWorkType?: string
  number?: Figure
  workAddress?: string
  chineseAddress?: string
  mapLongitude?: Figure
  mapLatitude?: Figure
  pageView?: Figure
}

/** A posted farm work, as lists hold it. */
export interface WorkItem {
  different?: FeedKind | string
  farmWorkId?: string
  workId?: string
  /** 1 marks a hot demand */
  anew?: Figure
  workTitle?: string
  workDetails?: string
  /** yuan per unit, and the lower end where the price is a range */
  workQuotation?: Figure
  lowestPrice?: Figure
  /** a `WorkUnit` */
  workloadUnit?: Figure
  workloadMu?: Figure
  peopleNumber?: Figure
  /** how many have signed up, and how the person's own order stands; empty without one */
  enrollment?: Figure
  workingCondition?: Figure
  startTime?: string
  /** user id of the publisher */
  createBy?: string
  /** codes of `industry` joined by "," */
  industryRequired?: string
  /** codes of `job_type` joined by "," */
  industryProfession?: string
  settlementMethod?: Figure
  /** ready texts */
  industryName?: string
  transferName?: string
  jobRequirementName?: string
  settlementMethodName?: string
  /** "null" is none */
  chineseAddress?: string
  mapLongitude?: Figure
  mapLatitude?: Figure
  createTime?: string
  releaseTime?: string
  avatar?: string
  contactName?: string
  contactPhone?: string
  pageView?: Figure
}

/** A shop, as lists hold it. */
export interface ShopItem {
  different?: FeedKind | string
  /** id of its enterprise */
  id?: string
  companyId?: string
  enterpriseLogo?: string
  operatingName?: string
  recommendingCommodities?: { commodityId?: string; agriculturalMaterialsPhoto?: string; commodityPrice?: Figure }[]
}

/** One record of a mixed list. */
export type FeedItem = MachineItem & SupplyItem & WorkerItem & WorkItem & ShopItem
