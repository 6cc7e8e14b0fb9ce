import { type HireOrder, HireState } from '../../src/domain/hireOrder'
import { blocksClosing, changedOnClosing } from '../core/closing'
import { daysAgo, seed } from '../core/village'
import { steady } from './places'
import { people } from './users'

declare module '../core/village' {
  interface Village {
    /** the newest first */
    hireOrders: HireOrder[]
  }
}

seed('hireOrders', ({ machines, users }) => {
  const rows: [renter: string, machine: string, mu: number, HireState, days: number][] = [
    [people.farmer.id, '植保无人机', 36, HireState.paid, 0],
    [people.farmer.id, '旋耕机', 12, HireState.unpaid, 0],
    [people.neighbour.id, '播种机', 20, HireState.arrived, 1],
    [people.farmer.id, '播种机', 24, HireState.done, 3],
    [people.farmer.id, '收获机', 24, HireState.confirmed, 18],
    [people.shopkeeper.id, '收割机', 8, HireState.cancelled, 25],
  ]
  return rows.map(([createBy, name, mu, orderStatus, days], index): HireOrder => {
    const machine = machines.find(one => one.machineryName.includes(name) && one.createBy !== createBy)!
    const renter = users.find(one => one.id === createBy)!
    const time = (reached: HireState, later: number) =>
      (orderStatus >= reached && orderStatus < HireState.cancelled ? daysAgo(days, Math.max(0, 8 - later)) : undefined)
    return {
      id: `187000000000000${String(index + 1).padStart(4, '0')}`,
      machineryId: machine.id,
      createBy,
      sellerId: machine.createBy,
      orderContact: renter.realname,
      orderTelephone: renter.phone,
      parcelId: '',
      chineseAddress: '山东省菏泽市牡丹区青禾村东地',
      plotLongitude: Number((115.51 + 0.004 * steady(index, 'east')).toFixed(6)),
      plotLatitude: Number((35.232 + 0.004 * steady(index, 'north')).toFixed(6)),
      plotSize: mu,
      cropType: '1',
      orderWorkload: mu,
      startTime: daysAgo(days - 1),
      unitPrice: machine.rentalUnitPrice,
      totalOrderPrice: machine.rentalUnitPrice * mu,
      orderStatus,
      evaluationStatus: 1,
      createTime: daysAgo(days, 9),
      paymentTime: time(HireState.paid, 1),
      workTime: time(HireState.arrived, 4),
      finishTime: time(HireState.done, 7),
    }
  })
})

const open = [HireState.unpaid, HireState.paid, HireState.arrived, HireState.done, HireState.refundAsked, HireState.afterSales]

blocksClosing(({ user, db }) => db.hireOrders.some(one => [one.createBy, one.sellerId].includes(user.id) && open.includes(one.orderStatus)))

changedOnClosing('hireOrders', { orderContact: '', orderTelephone: '' })
