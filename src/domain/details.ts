import type { FarmWork } from './farmWork'
import type { HireOrder } from './hireOrder'
import type { Machine } from './machine'
import type { Specification, Supply } from './supply'
import type { SupplyOrder } from './supplyOrder'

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
  machineSize?: string
  contactPhone?: string
  contactWechat?: string
}

export interface SupplyDetail {
  agriculturalMaterialsDetails?: Supply & Omit<Owner, 'createBy' | 'affiliatedCompany'>
  agriculturalMaterialSpecifications?: Specification[]
}

/** A machine that the person has hired, in a list of orders. */
export interface HiredMachine extends HireOrder {
  machineryName?: string
  workPhoto?: string
  businessLicenseName?: string
}

/** What the person has bought, in a list of orders. */
export interface BoughtSupply extends SupplyOrder {
  orderId: string
  expressFee?: number
  createOrderTime?: string
}

/** A farm work for which the person has enrolled; the state comes as a text. */
export type WorkerJob = FarmWork & { workingCondition: string }
