import { changedOnClosing, deletedWithAccount } from '../core/closing'
import { seed } from '../core/database'

export interface StoredLine {
  id: string
  createBy: string
  /** ids of the product and of its specification */
  agriculturalMaterialNumber: string
  specificationNo: string
  purchaseQuantity: number
  createTime: string
}

/** Recorded when a user starts to order a product or a machine. */
interface PurchaseIntent {
  userId: string
  productId: string
  /** id of the specification; a machine has none */
  specId?: string
  operate: string
}

declare module '../core/database' {
  interface Database {
    /** the newest first */
    cartLines: StoredLine[]
    purchaseIntents: PurchaseIntent[]
  }
}

seed('cartLines', () => [])
deletedWithAccount('cartLines')

seed('purchaseIntents', () => [])
changedOnClosing('purchaseIntents', { userId: '' }, 'userId')
