import { on } from '../core/on'
import { stepsOf } from '../rules/parcels'

/** The courier's words are handed on as they come: a text. */
on('GET merchant/kuaidi100/findOrder', ({ data, user, db }) => {
  const order = db.supplyOrders.find(one =>
    one.trackingNumber === data.orderId && one.logisticsCompany === data.comCode && [one.createBy, one.product.createBy].includes(user.id))
  return JSON.stringify({ data: order ? stepsOf(order) : [] })
})
