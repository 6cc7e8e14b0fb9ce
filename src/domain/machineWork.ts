import { withUnit } from './money'
/** Machine work that somebody wants done on their land. */
export interface MachineWork {
  id: string
  createBy: string
  /** ids of a crop and of a kind of machine in their category trees */
  cropType: string
  machineryType: string
  /** mu, and yuan for each of them, as typed */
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

/** What the form posts: one field carries both days, joined by ",". */
export type MachineWorkForm = Omit<MachineWork, 'id' | 'createBy' | 'operationEndTime' | 'createTime'>

/** As people read it, with whoever posted it. */
export interface MachineWorkItem extends MachineWork {
  cropTypeName: string
  machineTypeName: string
  massifName: string
  /** km from the reader */
  distance?: number
  pageView?: number
  realName: string
  phone: string
  /** stored path */
  avatar: string
}

/** The first day over the last one, as far as they are known. */
export const workDays = ({ operationStartTime, operationEndTime }: MachineWork) =>
  [operationStartTime, operationEndTime].filter(Boolean).join(' ~\n')

export const workTitle = ({ cropTypeName, machineTypeName, operationArea }: MachineWorkItem) => [[cropTypeName, machineTypeName].filter(Boolean).join(' - '), withUnit(operationArea, '亩')].filter(Boolean).join('/')
