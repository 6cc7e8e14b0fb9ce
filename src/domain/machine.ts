import { type Amount, isPrice } from './money'

/** `machineSort`. Only the owner of a `machine` needs a driving licence. */
export enum MachineSort {
  machine = 1,
  drone = 2,
}

interface FieldRule {
  /** `amount`: a price; `code`: a choice, where 0 means none; `number`: a coordinate; `text`: everything else, also figures that are only shown */
  kind: 'text' | 'amount' | 'number' | 'code'
  label?: string
  unit?: string
  /** begins the error text of a required field; optional fields have none */
  ask?: '请输入' | '请选择'
  /** maximum number of characters */
  longest?: number
}

/**
 * The fields of a machine that its owner fills in. The type `Machine` and the server's checks are derived from this list. The owner's form
 * (`components/machines/ownerForm.vue`) and `machineParameters` name the fields that they show.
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
  /** stored paths of the detail pictures, joined by "," */
  workPhoto: { kind: 'text', label: '农机详情图' },
  machineVideo: { kind: 'text' },
  rentalUnitPrice: { kind: 'amount', label: '价格', unit: '元/亩', ask: '请输入', longest: 4 },
  workEfficiency: { kind: 'text', label: '作业效率', unit: '亩/天', ask: '请输入', longest: 4 },
  /** a code of `machineServices` */
  services: { kind: 'code', label: '提供服务' },
  serviceRadius: { kind: 'text', label: '服务范围' },
  /** codes of the dictionaries `application_environment` and `applicable_stage` */
  applicationEnvironment: { kind: 'code', label: '适用环境' },
  applicableStage: { kind: 'code', label: '适用阶段' },
  /** codes of `machineCrops` joined by "," */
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

/** A machine or drone for hire, priced by the mu. */
export interface Machine extends WrittenMachine {
  id: string
  /** minimum area of a hire, a code of `rentalRequirement` */
  rentalRequirements: number
  chineseAddress: string
  onState: MachineState
  /** user id of the owner; `affiliatedCompany` is the id of the owner's shop, if there is one */
  createBy: string
  affiliatedCompany: string
  /** code of the organisation that the server files it under; may be empty */
  sysOrgCode?: string
  /** ids of products that can be ordered with it, joined by "," */
  carryingGoods: string
  recommend: 'Y' | 'N'
}

/** A machine in the list of its owner or of the operators. */
export type ListedMachine = Pick<Machine, 'id' | 'hostPicture' | 'machineryName' | 'onState' | 'rentalUnitPrice'>

/** Fields that forms send. Numbers are texts, as the user typed them. */
export type MachineInput = { [F in MachineField | 'id' | 'onState' | 'chineseAddress']?: Machine[F] | string }

/** Initial values of a form with these fields, empty for a new machine. */
export const formOf = <F extends MachineField>(fields: readonly F[], machine?: Machine) =>
  Object.fromEntries(fields.map(name => [name, machineFields[name].kind === 'code' ? Number(machine?.[name] ?? 0) : String(machine?.[name] ?? '')])) as
    { [N in F]: Fields[N]['kind'] extends 'code' ? number : string }

/** Table of parameters on a machine's page, its shared page and its snapshot. */
export const machineParameters = (machine: Machine | undefined, typeName: string) => [
  { title: machineFields.machineType.label, text: typeName },
  { title: machineFields.workEfficiency.label, text: `${machine?.workEfficiency || 0}${machineFields.workEfficiency.unit}` },
  { title: '机器品牌', text: machine?.brand },
]

/** A machine on the map of the large screen. Codes are already texts, and every field may be missing. */
export interface MachinePosition {
  machineryName?: string | null
  brand?: string | null
  machineType?: string | null
  workEfficiency?: string | null
  applicableObjects?: string | null
  /** minimum area of a hire */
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

/** For each state its text and the actions that the owner can take, with "删除" last. */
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

/** A coordinate of 0 counts as missing. */
const isMissing = (field: MachineField, value: Amount = '') =>
  !!rules[field].ask && (rules[field].kind === 'number' ? !Number(value) : !String(value).trim())

/** Required fields that are still empty. */
export const missingFields = (written: Written) => (Object.keys(rules) as MachineField[]).filter(field => isMissing(field, written[field]))

/** Counts an emoji as one character, like the forms do. */
const lengthOf = (value: Amount = '') => [...String(value)].length

/** Maximum number of characters. A stored text may be longer than the limit and isn't cut. */
export const longestOf = (field: MachineField, before?: Written) => Math.max(rules[field].longest ?? Infinity, lengthOf(before?.[field]))

/** Error text for a price per mu, if it is wrong. */
export function priceFault(price?: Amount) {
  if (!(Number(price) >= 0.11)) return '价格不可低于0.11元'
  return isPrice(price) ? undefined : '价格最多两位小数'
}

/** Error text for a field of the form, if its value is wrong. */
export function machineFault(field: MachineField, value?: Amount, before?: Written) {
  const { ask, label } = rules[field]
  const fault = isMissing(field, value) ? `${ask}${label}` : field === 'rentalUnitPrice' && priceFault(value)
  const longest = longestOf(field, before)
  return fault || (lengthOf(value) > longest ? `${label}最多${longest}个字符` : undefined)
}

type Code = number | string | null | undefined

const areas = ['1亩起租', '10亩起租', '100亩起租']
/** Minimum area of a hire. */
export const rentalRequirement = (code: Code) => areas[Number(code) - 1] ?? ''

export const machineServices = ['下单直达', '24小时到达', '48小时到达', '72小时到达']
export const machineService = (code: Code) => machineServices[Number(code) - 1] ?? ''

export const machineCrops = ['小麦', '玉米', '大豆', '棉花', '花生', '谷子', '其他']
export const cropNames = (codes = '') => codes.split(',').flatMap(code => machineCrops[Number(code) - 1] ?? [])

export const terrains = ['平原', '山地', '丘陵', '梯田']
export const terrain = (code: Code) => terrains[Number(code) - 1] ?? ''

/** Filter of the operators' list; empty fields don't filter. */
export interface MachineFilter {
  machineryName: string
  recommend: 'Y' | 'N' | ''
  onState: MachineState | ''
  affiliatedCompany: string
  applicableStage: string
  applicationEnvironment: string
  machineSort: string
}
