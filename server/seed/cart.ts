import { changedOnClosing, removedOnClosing } from '../core/closing'
import { seed } from '../core/village'

/** Some pieces of a product in one form that a person has laid aside. */
export interface KeptLine {
  id: string
  /** user id of the person */
  createBy: string
  /** ids of the product and of its specification */
  agriculturalMaterialNumber: string
  specificationNo: string
  purchaseQuantity: number
  createTime: string
}

/** A person was about to order something, from which page. */
export interface PurchaseIntent {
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
