import { withUnit } from './money'

/** Whether the plots lie together. */
export type Distribution = 'connect' | 'sporadic'
export const distributionNames: Record<Distribution, string> = { connect: '集中连片', sporadic: '零星分布' }

/** The form for a machine demand: a user looks for a machine to work on the user's land. */
export interface MachineDemandForm {
  /** ids of a crop and of a kind of machine in their category trees */
  cropType: string
  machineryType: string
  /** mu, and yuan per mu, as typed */
  operationArea: string
  operationUnitPrice: string
  /** the first and the last day, joined by "," */
  operationStartTime: string
  operationAddress: string
  longitude: number | ''
  latitude: number | ''
  remark: string
  massifDistribution: Distribution
}

/** A machine demand, with texts for its codes and the user who posted it. */
export interface MachineDemand {
  id: string
  createBy: string
  cropTypeName: string
  machineTypeName: string
  operationArea: string
  operationUnitPrice: string
  /** the first and the last day, such as "2026-03-05" */
  operationStartTime?: string
  operationEndTime?: string
  operationAddress: string
  massifName: string
  remark: string
  /** km from the current user */
  distance?: number
  pageView?: number
  realName: string
  phone: string
  /** stored path */
  avatar: string
}

/** The first and the last day on two lines. */
export const workDays = ({ operationStartTime, operationEndTime }: MachineDemand) =>
  [operationStartTime, operationEndTime].filter(Boolean).join(' ~\n')

export const workTitle = ({ cropTypeName, machineTypeName, operationArea }: MachineDemand) =>
  [[cropTypeName, machineTypeName].filter(Boolean).join(' - '), withUnit(operationArea, '亩')].filter(Boolean).join('/')
