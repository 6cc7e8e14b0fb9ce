import { on } from '../core/on'
import { stepsOf } from '../rules/parcels'

/** The result is the courier's own reply, as a JSON text. */
on('GET merchant/kuaidi100/findOrder', ({ data, user, db }) => {
  const order = db.supplyOrders.find(one =>
    one.trackingNumber === data.orderId && one.logisticsCompany === data.comCode && [one.createBy, one.product.createBy].includes(user.id))
  return JSON.stringify({ data: order ? stepsOf(order) : [] })
})
