import { onOpen } from '../core/on'
import type { Village } from '../core/village'
import { wantedIds } from '../lists/filter'
import type { User } from '../seed/users'

/** What a person has bought, as lists name it. */
export const purchasesOf = (db: Village, user?: User) =>
  db.supplyOrders.filter(one => one.createBy === user?.id).map(order => ({
    ...order, orderId: order.id, expressFee: order.freight, createOrderTime: order.createTime,
  }))

// Whose orders they are is known by the login, whatever id comes with the call
onOpen('GET agricultural_material_order/agriculturalMaterialOrder/queryMyAgriculturalMaterialOrderList', ({ data, user, db }) => {
  const wanted = wantedIds(data.ids)
  return purchasesOf(db, user).filter(one => !wanted || wanted.includes(one.id))
})
