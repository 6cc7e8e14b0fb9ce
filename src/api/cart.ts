import type { CartLine } from '@/domain/cart'
import { sellerName } from '@/domain/supply'
import { recordsOf } from '@/kit/records'
import { del, getMany, post } from '@/utils/operation'

export const addShopCart = post('agriculturalshoppingcart/agriculturalShoppingCart/add')
const cartShops = getMany('agriculturalshoppingcart/agriculturalShoppingCart/queryMyShoppingCartListNew')
/** The shops of the cart, each with a name, which its lines need for the checkout. */
export const cartList = async (userId: string) => (await cartShops({ userId })).map(shop => {
  const businessLicenseName = sellerName(shop)
  const lines = recordsOf<CartLine>(shop.agriculturalShoppingCartList)
  return { ...shop, businessLicenseName, agriculturalShoppingCartList: lines.map(line => ({ ...line, businessLicenseName: line.businessLicenseName || businessLicenseName })) }
})
/** `ids` are joined by ",". */
export const deleteBatch = (ids: string) => del('agriculturalshoppingcart/agriculturalShoppingCart/deleteBatch')({ ids })
