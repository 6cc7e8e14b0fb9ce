import type { CartShop } from '@/domain/cart'
import { del, getMany, post } from '@/utils/operation'

export const addShopCart = post<unknown, { agriculturalMaterialNumber: string; createBy: string; purchaseQuantity: number; specificationNo: string }>('agriculturalshoppingcart/agriculturalShoppingCart/add')
export const cartList = (userId: string) =>
  getMany<CartShop>('agriculturalshoppingcart/agriculturalShoppingCart/queryMyShoppingCartListNew')({ userId })
/** `ids` are joined by ",". */
export const deleteBatch = (ids: string) => del('agriculturalshoppingcart/agriculturalShoppingCart/deleteBatch')({ ids })
