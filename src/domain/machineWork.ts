import { withUnit } from './money'

/** A machine demand: a user looks for a machine to work on the user's land. */
export interface MachineWork {
  id: string
  createBy: string
  /** ids of a crop and of a kind of machine in their category trees */
  cropType: string
  machineryType: string
  /** mu, and yuan per mu, as typed */
  operationArea: string
  operationUnitPrice: string
  /** the first and the last day, such as "2026-03-05" */
  operationStartTime: string
  operationEndTime: string
  operationAddress: string
  longitude: number | ''
  latitude: number | ''
  remark: string
  massifDistribution: Distribution
  createTime: string
}

/** Whether the plots lie together. */
export type Distribution = 'connect' | 'sporadic'
export const distributionNames: Record<Distribution, string> = { connect: '集中连片', sporadic: '零星分布' }

/** Request of the form. `operationStartTime` holds the first and the last day, joined by ",". */
export type MachineWorkForm = Omit<MachineWork, 'id' | 'createBy' | 'operationEndTime' | 'createTime'>

/** A machine demand as lists show it, with texts for its codes and the user who posted it. */
export interface MachineWorkItem extends MachineWork {
  cropTypeName: string
  machineTypeName: string
  massifName: string
  /** km from the current user */
  distance?: number
  pageView?: number
  realName: string
  phone: string
  /** stored path */
  avatar: string
}

/** The first and the last day on two lines. */
export const workDays = ({ operationStartTime, operationEndTime }: MachineWork) =>
  [operationStartTime, operationEndTime].filter(Boolean).join(' ~\n')

export const workTitle = ({ cropTypeName, machineTypeName, operationArea }: MachineWorkItem) =>
  [[cropTypeName, machineTypeName].filter(Boolean).join(' - '), withUnit(operationArea, '亩')].filter(Boolean).join('/')
