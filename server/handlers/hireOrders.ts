import { onOpen } from '../core/on'
import type { Village } from '../core/village'
import { wantedIds } from '../lists/filter'
import type { User } from '../seed/users'

/** What a person has hired, with the machine. */
export const hiresOf = (db: Village, user?: User) =>
  db.hireOrders.filter(one => one.createBy === user?.id).map(order => {
    const machine = db.machines.find(one => one.id === order.machineryId)
    return {
      ...order,
      machineryName: machine?.machineryName,
      hostPicture: machine?.hostPicture,
      workPhoto: machine?.workPhoto,
      rentalUnitPrice: order.unitPrice,
      businessLicenseName: db.enterprises.find(one => one.id === machine?.affiliatedCompany)?.businessLicenseName
        ?? db.users.find(one => one.id === order.sellerId)?.realname,
    }
  })

// Whose orders they are is known by the login, whatever id comes with the call
onOpen('GET agriculturalmachineryorders/agriculturalMachineryOrders/queryOrderListAndDetail', ({ data, user, db }) => {
  const wanted = wantedIds(data.ids)
  return hiresOf(db, user).filter(one => !wanted || wanted.includes(one.id))
})
