import { on, onOpen, refuse } from '../core/on'
import type { Village } from '../core/village'
import { wantedIds } from '../lists/filter'
import { ownerOf } from '../lists/owner'
import type { User } from '../seed/users'

/** What a person has bought, as lists name it. */
export const purchasesOf = (db: Village, user?: User) =>
  db.supplyOrders.filter(one => one.createBy === user?.id).map(order => ({
    ...order, product: undefined, form: undefined, orderId: order.id, expressFee: order.freight, createOrderTime: order.createTime,
  }))

// Whose orders they are is known by the login, whatever id comes with the call
onOpen('GET agricultural_material_order/agriculturalMaterialOrder/queryMyAgriculturalMaterialOrderList', ({ data, user, db }) => {
  const wanted = wantedIds(data.ids)
  return purchasesOf(db, user).filter(one => !wanted || wanted.includes(one.id))
})

// Only its two parties know of an order
on('GET agriculturalmaterial/agriculturalMaterialSnapshot/queryByOrderId', ({ data, user, db }) => {
  const { product, form } = db.supplyOrders.find(one => one.id === data.orderId && [one.createBy, one.product.createBy].includes(user.id))
    ?? refuse('没有找到这个订单')
  return { ...form, ...product, ...ownerOf(db, product, user) }
})
