/** A machine or drone that its owner hires out by the mu. */
export interface Machine {
  id: string
  machineryName: string
  /** 1 machine, 2 drone */
  machineSort: number
  /** id of its category */
  machineType: string
  brand: string
  /** stored paths joined by ","; the first is the machine's main picture */
  hostPicture: string
  /** the detail pictures, the same way */
  workPhoto: string
  /** yuan per mu */
  rentalUnitPrice: number
  /** the least area for a hire, a code of `rentalRequirement` */
  rentalRequirements: number
  /** mu a day */
  workEfficiency: string
  /** a code of `machineService`, 0 none */
  services: number
  serviceRadius: string
  /** codes of the dictionaries `application_environment` and `applicable_stage`, 0 not set */
  applicationEnvironment: number
  applicableStage: number
  /** codes of `cropNames` joined by "," */
  applicableObjects: string
  requirements: string
  machineryLatitude: number
  machineryLongitude: number
  chineseAddress: string
  onState: MachineState
  /** user id of its owner, and id of the owner's shop or nothing */
  createBy: string
  affiliatedCompany: string
  /** ids of supplies offered together with it, joined by "," */
  carryingGoods: string
  recommend: 'Y' | 'N'
  createTime: string
}

/** A machine as the large screen shows it, in words; the server may not know all of it. */
export interface MachinePosition {
  machineryName?: string | null
  brand?: string | null
  machineType?: string | null
  workEfficiency?: number | string | null
  applicableObjects?: string | null
  /** the least area for a hire */
  rentalRequire?: string | null
  rentalUnitPrice?: number | string | null
  machineryLongitude?: number | string
  machineryLatitude?: number | string
}

export enum MachineState {
  inReview = 1,
  paused = 2,
  open = 3,
  working = 4,
  inRepair = 5,
  rejected = 6,
  takenDown = 7,
}

type Code = number | string | null | undefined

const areas = ['1亩起租', '10亩起租', '100亩起租']
/** The least area for a hire, in words. */
export const rentalRequirement = (code: Code) => areas[Number(code) - 1] ?? ''

const services = ['下单直达', '24小时到达', '48小时到达', '72小时到达']
/** What the owner promises. */
export const machineService = (code: Code) => services[Number(code) - 1] ?? ''

const crops = ['小麦', '玉米', '大豆', '棉花', '花生', '谷子', '其他']
/** The crops that a machine serves. */
export const cropNames = (codes = '') => codes.split(',').flatMap(code => crops[Number(code) - 1] ?? [])

const terrains = ['平原', '山地', '丘陵', '梯田']
/** The land on which a machine can work. */
export const terrain = (code: Code) => terrains[Number(code) - 1] ?? ''
