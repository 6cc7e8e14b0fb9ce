import { changedOnClosing, removedOnClosing } from '../core/closing'
import { seed } from '../core/village'

export interface KeptLine {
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

declare module '../core/village' {
  interface Village {
    /** the newest first */
    cartLines: KeptLine[]
    purchaseIntents: PurchaseIntent[]
  }
}

seed('cartLines', () => [])
removedOnClosing('cartLines')

seed('purchaseIntents', () => [])
changedOnClosing('purchaseIntents', { userId: '' }, 'userId')
