import { del, get, post } from '@/utils/operation'

export const addShopCart = post('agriculturalshoppingcart/agriculturalShoppingCart/add')
export const cartList = (userId: string) =>
  get('agriculturalshoppingcart/agriculturalShoppingCart/queryMyShoppingCartListNew')({ userId })
/** Takes the lines' ids joined by ",". */
export const deleteBatch = (ids: string) => del('agriculturalshoppingcart/agriculturalShoppingCart/deleteBatch')({ ids })
