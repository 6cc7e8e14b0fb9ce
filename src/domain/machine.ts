import { type Amount, isPrice } from './money'

/** Of the two only a machine needs a driving licence; its `machineSort`. */
export enum MachineSort {
  machine = 1,
  drone = 2,
}

interface FieldRule {
  /** an `amount` is typed, a `code` is chosen and 0 is none */
  kind: 'text' | 'amount' | 'number' | 'code'
  label?: string
  unit?: string
  /** how its owner is asked for what must not be missing */
  ask?: '请输入' | '请选择'
  /** how many characters its owner can type */
  longest?: number
}

/**
 * What people write about a machine, and what their forms and its pages call it. The type `Machine`, the forms' fields and
 * what the server takes follow from here.
 */
export const machineFields = {
  machineryName: { kind: 'text', label: '农机名称', ask: '请输入', longest: 15 },
  /** a `MachineSort` */
  machineSort: { kind: 'code', label: '农机类型' },
  /** id of its category */
  machineType: { kind: 'text', label: '机器类型', ask: '请选择' },
  brand: { kind: 'text', label: '品牌', ask: '请选择', longest: 15 },
  /** stored paths joined by ","; the first is the machine's main picture */
  hostPicture: { kind: 'text', label: '农机主图' },
  /** the detail pictures, the same way */
  workPhoto: { kind: 'text', label: '农机详情图' },
  machineVideo: { kind: 'text' },
  rentalUnitPrice: { kind: 'amount', label: '价格', unit: '元/亩', ask: '请输入', longest: 4 },
  workEfficiency: { kind: 'text', label: '作业效率', unit: '亩/天', ask: '请输入', longest: 4 },
  /** a code of `machineService` */
  services: { kind: 'code', label: '提供服务' },
  serviceRadius: { kind: 'text', label: '服务范围' },
  /** codes of the dictionaries `application_environment` and `applicable_stage` */
  applicationEnvironment: { kind: 'code', label: '适用环境' },
  applicableStage: { kind: 'code', label: '适用阶段' },
  /** codes of `cropNames` joined by "," */
  applicableObjects: { kind: 'text', label: '适用对象' },
  requirements: { kind: 'text', label: '机器使用拓展', longest: 600 },
  model: { kind: 'text', label: '机器型号' },
  mechanicalNumber: { kind: 'text', label: '机器编号' },
  machineSize: { kind: 'text', label: '机器尺寸' },
  engineModel: { kind: 'text', label: '发动机型号' },
  engineSize: { kind: 'text', label: '发动机大小', unit: 'hp' },
  machineryLatitude: { kind: 'number', label: '机器位置', ask: '请选择' },
  machineryLongitude: { kind: 'number', label: '机器位置', ask: '请选择' },
} as const satisfies Record<string, FieldRule>

type Fields = typeof machineFields
export type MachineField = keyof Fields
export type WrittenMachine = { -readonly [F in MachineField]: { text: string; amount: Amount; number: number; code: number }[Fields[F]['kind']] }

/** A machine or drone that its owner hires out by the mu: what people write about it, and what the server adds. */
export interface Machine extends WrittenMachine {
  id: string
  /** the least area for a hire, a code of `rentalRequirement` */
  rentalRequirements: number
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

/** What forms send of a machine: numbers as they were typed. */
export type MachineInput = { [F in MachineField | 'id' | 'onState' | 'chineseAddress']?: Machine[F] | string }

/** Some fields of a machine as a form holds them, empty for a new one. */
export const formOf = <F extends MachineField>(fields: readonly F[], machine?: Machine) =>
  Object.fromEntries(fields.map(name => [name, machineFields[name].kind === 'code' ? Number(machine?.[name] ?? 0) : String(machine?.[name] ?? '')])) as
    { [N in F]: Fields[N]['kind'] extends 'code' ? number : string }

/** What every page with a machine's parameters says, whatever else it knows. */
export const machineParameters = (machine: Machine | undefined, typeName: string) => [
  { title: machineFields.machineType.label, text: typeName },
  { title: machineFields.workEfficiency.label, text: `${machine?.workEfficiency || 0}${machineFields.workEfficiency.unit}` },
  { title: '机器品牌', text: machine?.brand },
]

/** A machine as the large screen shows it, in words; the server may not know all of it. */
export interface MachinePosition {
  machineryName?: string | null
  brand?: string | null
  machineType?: string | null
  workEfficiency?: number | string | null
  applicableObjects?: string | null
  /** the least area for a hire */
  rentalRequire?: string | null
  rentalUnitPrice?: Amount
  machineryLongitude?: number
  machineryLatitude?: number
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

export type OwnerAction = '删除' | '编辑' | '修改价格' | '接单' | '暂停接单'

/** What owners read about a machine in each state, and what they may do with it then; deleting comes last. */
export const ownerStates: Record<MachineState, { text: string; actions: OwnerAction[] }> = {
  [MachineState.inReview]: { text: '待审核', actions: ['编辑', '删除'] },
  [MachineState.paused]: { text: '暂停接单', actions: ['编辑', '修改价格', '接单', '删除'] },
  [MachineState.open]: { text: '接单中', actions: ['暂停接单'] },
  [MachineState.working]: { text: '作业中', actions: [] },
  [MachineState.inRepair]: { text: '维护中', actions: [] },
  [MachineState.rejected]: { text: '审核未通过', actions: ['删除'] },
  [MachineState.takenDown]: { text: '已下架', actions: [] },
}

const rules: Record<MachineField, FieldRule> = machineFields
type Written = { readonly [F in MachineField]?: Amount }

/** A place at 0 is none. */
const isMissing = (field: MachineField, value: Amount = '') =>
  !!rules[field].ask && (rules[field].kind === 'number' ? !Number(value) : !String(value).trim())

/** What an owner still has to fill in. */
export const missingFields = (written: Written) => (Object.keys(rules) as MachineField[]).filter(field => isMissing(field, written[field]))

/** As forms count them: an emoji is one. */
const lengthOf = (value: Amount = '') => [...String(value)].length

/** How many characters a form takes. What stands there already may be longer, and stays whole. */
export const longestOf = (field: MachineField, before?: Written) => Math.max(rules[field].longest ?? Infinity, lengthOf(before?.[field]))

/** What is wrong with a price per mu, if anything. */
export function priceFault(price?: Amount) {
  if (!(Number(price) >= 0.11)) return '价格不可低于0.11元'
  return isPrice(price) ? undefined : '价格最多两位小数'
}

/** What is wrong with a field that an owner has written, if anything. */
export function machineFault(field: MachineField, value?: Amount, before?: Written) {
  const { ask, label } = rules[field]
  const fault = isMissing(field, value) ? `${ask}${label}` : field === 'rentalUnitPrice' && priceFault(value)
  const longest = longestOf(field, before)
  return fault || (lengthOf(value) > longest ? `${label}最多${longest}个字符` : undefined)
}

type Code = number | string | null | undefined

const areas = ['1亩起租', '10亩起租', '100亩起租']
/** The least area for a hire, in words. */
export const rentalRequirement = (code: Code) => areas[Number(code) - 1] ?? ''

export const machineServices = ['下单直达', '24小时到达', '48小时到达', '72小时到达']
/** What the owner promises. */
export const machineService = (code: Code) => machineServices[Number(code) - 1] ?? ''

export const machineCrops = ['小麦', '玉米', '大豆', '棉花', '花生', '谷子', '其他']
/** The crops that a machine serves. */
export const cropNames = (codes = '') => codes.split(',').flatMap(code => machineCrops[Number(code) - 1] ?? [])

export const terrains = ['平原', '山地', '丘陵', '梯田']
/** The land on which a machine can work. */
export const terrain = (code: Code) => terrains[Number(code) - 1] ?? ''
