import { type Specification, type Supply, SupplyState } from './supply'

/** How many products stand in each state. */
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

/** What whoever manages products reads about those in each state, and what they may do with them then. */
export const managedStates: Record<SupplyState, { text: string; count: keyof SupplyCounts; tag?: string; actions: ManagerAction[] }> = {
  [onSale]: { text: '在售中', count: 'onSale', tag: '已上架', actions: ['编辑', '下架', '删除'] },
  [takenOff]: { text: '已下架', count: 'removed', tag: '已下架', actions: ['编辑', '上架'] },
  [soldOut]: { text: '已售空', count: 'soldOut', actions: ['编辑'] },
  [inReview]: { text: '审核中', count: 'underReview', actions: [] },
  [rejected]: { text: '已驳回', count: 'rejected', actions: ['编辑', '删除'] },
  [draft]: { text: '草稿箱', count: 'draft', actions: ['编辑', '提交审批', '删除'] },
}

/** The state into which an action takes a product. */
export const stateAfter: Partial<Record<ManagerAction, SupplyState>> = { 提交审批: inReview, 下架: takenOff, 上架: onSale }

/** What is changed of a product. A form without an `id` is new; forms and their fields that are left out stay as they are. */
export interface SupplyEdit extends Pick<Supply, 'id' | 'agriculturalMaterialName' | 'agriculturalMaterialPrice' | 'agriculturalMaterialsPhoto'> {
  agriculturalMaterialSpecificationsList: Partial<Specification>[]
}
