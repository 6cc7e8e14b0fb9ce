/*
 * Types the cart requests for adding, listing and bulk removal, plus logging what a user did with
 * a product, by merging entries into the shared Operations map.
 */
import type { CartShop, SentCartLine } from '../cart'

declare module '../operation' {
  // Interface merging collects the entries of all these files under one name, so a key repeated
  // elsewhere must have an identical type or compilation fails.
  interface Operations {
    'POST sys/userTransactionBehavior/add': { takes: { userId: string; productId: string; specId?: string; operate: string } }
    'POST agriculturalshoppingcart/agriculturalShoppingCart/add': {
      takes: { agriculturalMaterialNumber: string; createBy: string; purchaseQuantity: number; specificationNo: string }
    }
    'GET agriculturalshoppingcart/agriculturalShoppingCart/queryMyShoppingCartListNew': {
      takes: { userId: string }
      /**
       * The original list is omitted before the new one is added, because intersecting the two
       * list types would demand both line shapes at once.
       */
      answers: (Omit<CartShop, 'agriculturalShoppingCartList'> & { agriculturalShoppingCartList: SentCartLine[] })[]
    }
    'DELETE agriculturalshoppingcart/agriculturalShoppingCart/deleteBatch': { takes: { ids: string } }
  }
}
