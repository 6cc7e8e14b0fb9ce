import { type Amount, isPrice } from './money'
import { type Specification, type Supply, SupplyState } from './supply'

/** A product in the list of its seller. */
export interface ManagedSupply extends Pick<Supply, 'id' | 'agriculturalMaterialName' | 'agriculturalMaterialsPhoto' | 'productStatus'> {
  createTime: string
}

/** Filter of the product list. For sales and prices, the server takes the lower bound as `end…` and the upper bound as `begin…`. */
export interface SupplyFilter {
  productStatus: SupplyState | ''
  ids: string
  agriculturalMaterialName: string
  endSales: string
  beginSales: string
  endPrice: string
  beginPrice: string
  beginCreateTime: string
  endCreateTime?: string
  agriculturalMaterialType: string
  affiliatedCompany?: string
}

/** Number of products in each state. */
export interface SupplyCounts {
  underReview: number
  removed: number
  onSale: number
  rejected: number
  draft: number
  soldOut: number
}

export type ManagerAction = '编辑' | '提交审批' | '下架' | '上架' | '删除'

const { inReview, takenOff, onSale, rejected, draft, soldOut } = SupplyState

/** For each state its texts and the actions that sellers and operators can take. */
export const managedStates: Record<SupplyState, { text: string; count: keyof SupplyCounts; tag?: string; actions: ManagerAction[] }> = {
  [onSale]: { text: '在售中', count: 'onSale', tag: '已上架', actions: ['编辑', '下架', '删除'] },
  [takenOff]: { text: '已下架', count: 'removed', tag: '已下架', actions: ['编辑', '上架'] },
  [soldOut]: { text: '已售空', count: 'soldOut', actions: ['编辑'] },
  [inReview]: { text: '审核中', count: 'underReview', actions: [] },
  [rejected]: { text: '已驳回', count: 'rejected', actions: ['编辑', '删除'] },
  [draft]: { text: '草稿箱', count: 'draft', actions: ['编辑', '提交审批', '删除'] },
}

/** New state of a product after an action. */
export const stateAfter: Partial<Record<ManagerAction, SupplyState>> = { 提交审批: inReview, 下架: takenOff, 上架: onSale }

interface SupplyRule {
  isFine: (value?: Amount) => boolean
  /** error text */
  fault: string
}
const isText = (value: Amount = '') => !!String(value).trim()
const isCountFrom = (least: number) => (value: Amount = '') => isText(value) && Number.isInteger(Number(value)) && Number(value) >= least

/** Checks for the seller's form: fields of the product, and of each specification. */
export const supplyRules = {
  agriculturalMaterialName: { isFine: isText, fault: '请输入商品名称' },
  agriculturalMaterialPrice: { isFine: isPrice, fault: '请输入正确的价格' },
} satisfies Partial<Record<keyof Supply, SupplyRule>>
export const specificationRules = {
  formName: { isFine: isText, fault: '请输入规格名称' },
  specificationUnitPrice: { isFine: isPrice, fault: '请输入正确的规格价格' },
  startingSalesQuantity: { isFine: isCountFrom(1), fault: '起售数量至少为1' },
  currentInventory: { isFine: isCountFrom(0), fault: '请输入库存数量' },
} satisfies Partial<Record<keyof Specification, SupplyRule>>

/** Error text for the first field with a wrong value, if any. */
export const supplyFault = <F extends string>(rules: Record<F, SupplyRule>, written: { [N in NoInfer<F>]?: Amount }) =>
  (Object.keys(rules) as F[]).map(name => (rules[name].isFine(written[name]) ? undefined : rules[name].fault)).find(Boolean)

/** Request that changes a product. It has to contain all specifications; those without an `id` are new. */
export interface SupplyEdit extends Pick<Supply, 'id' | 'agriculturalMaterialName' | 'agriculturalMaterialPrice' | 'agriculturalMaterialsPhoto'> {
  agriculturalMaterialSpecificationsList: Partial<Specification>[]
}
