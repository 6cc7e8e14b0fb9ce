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
  machineVideo?: string
  model?: string
  /** hp */
  engineSize?: string
  engineModel?: string
  mechanicalNumber?: string
  machineSize?: string
  machineryLatitude: number
  machineryLongitude: number
  chineseAddress: string
  onState: MachineState
  /** user id of its owner, and id of the owner's shop or nothing */
  createBy: string
  affiliatedCompany: string
  /** the organisation with which the server keeps it; may be empty */
  sysOrgCode?: string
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

/** A machine as its owner's forms send it: numbers as they were typed. */
export type MachineForm = { [F in keyof Machine]?: Machine[F] | string }

export type OwnerAction = '删除' | '编辑' | '修改价格' | '接单' | '暂停接单'

/** What owners read about a machine in each state, and what they may do with it then. */
export const ownerStates: Record<MachineState, { text: string; actions: OwnerAction[] }> = {
  [MachineState.inReview]: { text: '待审核', actions: ['删除', '编辑'] },
  [MachineState.paused]: { text: '暂停接单', actions: ['删除', '编辑', '修改价格', '接单'] },
  [MachineState.open]: { text: '接单中', actions: ['暂停接单'] },
  [MachineState.working]: { text: '作业中', actions: [] },
  [MachineState.inRepair]: { text: '维护中', actions: [] },
  [MachineState.rejected]: { text: '审核未通过', actions: ['删除'] },
  [MachineState.takenDown]: { text: '已下架', actions: [] },
}

/** The least that a form takes, in yuan per mu. */
export const leastPrice = 0.11
/** A price that the owner changes in the list has an upper bound too. */
export const isNewPrice = (price: number) => price > 0.1 && price < 999

type Code = number | string | null | undefined

const areas = ['1亩起租', '10亩起租', '100亩起租']
/** The least area for a hire, in words. */
export const rentalRequirement = (code: Code) => areas[Number(code) - 1] ?? ''

export const machineServices = ['下单直达', '24小时到达', '48小时到达', '72小时到达']
/** What the owner promises. */
export const machineService = (code: Code) => machineServices[Number(code) - 1] ?? ''

const crops = ['小麦', '玉米', '大豆', '棉花', '花生', '谷子', '其他']
/** The crops that a machine serves. */
export const cropNames = (codes = '') => codes.split(',').flatMap(code => crops[Number(code) - 1] ?? [])

const terrains = ['平原', '山地', '丘陵', '梯田']
/** The land on which a machine can work. */
export const terrain = (code: Code) => terrains[Number(code) - 1] ?? ''
