import { type CarriedSupply, HireState, hireTotal } from '../../src/domain/hireOrder'
import type { Amount } from '../../src/domain/money'
import type { PaidBy } from '../../src/domain/payChannel'
import { RatingState } from '../../src/domain/rating'
import { changedOnClosing } from '../core/closing'
import { daysAgo, seed } from '../core/database'
import type { StoredMachine } from './machines'
import { people } from './users'

/** One machine hired for the work on one plot. */
export interface StoredHireOrder {
  id: string
  machineryId: string
  /** a copy, because the machine may change or be deleted */
  machine: StoredMachine
  /** user ids of the renter and of the machine's owner */
  createBy: string
  sellerId: string
  orderContact: string
  orderTelephone: string
  /** id of the plot; the following fields are copied from the plot */
  parcelId: string
  chineseAddress: string
  plotLongitude: number | ''
  plotLatitude: number | ''
  plotSize: Amount
  cropType: string
  orderWorkload: Amount
  startTime: string
  /** yuan per mu; `totalOrderPrice` is the total before the coupon */
  unitPrice: Amount
  totalOrderPrice: Amount
  /** discount in yuan */
  couponAmount?: Amount
  couponId?: string
  couponRecId?: string
  activityId?: string
  machineryCarryingAgriculturalOrders: CarriedSupply[]
  orderStatus: HireState
  evaluationStatus: RatingState
  createTime: string
  paymentTime?: string
  /** only after a payment with Alipay */
  payWay?: PaidBy
  workTime?: string
  finishTime?: string
}

declare module '../core/database' {
  interface Database {
    /** the newest first */
    hireOrders: StoredHireOrder[]
  }
}

/** The bank refuses to refund this order. */
export const unrefundableOrder = '1870000000000000003'

seed('hireOrders', ({ machines, plots, users }) => {
  const { farmer, driver, neighbour, shopkeeper, worker } = people
  const { unpaid, paid, arrived, done, confirmed, cancelled, refundAsked, afterSales, closed } = HireState
  // First one order in each state between the farmer and the driver, then others
  const rows: [renter: string, machine: string, HireState, days: number][] = [
    [farmer.id, '打捆机', unpaid, 0],
    [farmer.id, '4LZ-8', paid, 0],
    [farmer.id, '拖车', paid, 1],
    [farmer.id, '玉米免耕', arrived, 1],
    [farmer.id, '玉米籽粒', done, 3],
    [farmer.id, '方捆', refundAsked, 5],
    [farmer.id, '4LZ-8', afterSales, 12],
    [farmer.id, '玉米免耕', confirmed, 18],
    [farmer.id, '拖车', cancelled, 25],
    [farmer.id, '玉米籽粒', closed, 40],
    [driver.id, '植保无人机', paid, 1],
    [neighbour.id, '4LZ-8', done, 2],
    [shopkeeper.id, '收割机', cancelled, 25],
    [worker.id, '旋耕机', confirmed, 30],
  ]
  return rows.map(([createBy, name, orderStatus, days], index): StoredHireOrder => {
    const machine = machines.find(one => one.machineryName.includes(name) && one.createBy !== createBy)!
    const renter = users.find(one => one.id === createBy)!
    const plot = plots.find(one => one.createBy === createBy) ?? plots[0]!
    const { chineseAddress, plotLongitude, plotLatitude, plotSize, cropType } = plot
    // The last regular state before the order was cancelled, disputed or closed
    const lastStep = { [cancelled]: unpaid, [refundAsked]: arrived, [afterSales]: confirmed, [closed]: paid }[orderStatus as number] ?? orderStatus
    const time = (reached: HireState, later: number) => (lastStep >= reached ? daysAgo(days, Math.max(0, 8 - later)) : undefined)
    return {
      id: `187000000000000${String(index + 1).padStart(4, '0')}`,
      machineryId: machine.id,
      machine: { ...machine },
      createBy,
      sellerId: machine.createBy,
      orderContact: renter.realname,
      orderTelephone: renter.phone,
      parcelId: plot.id,
      chineseAddress,
      plotLongitude,
      plotLatitude,
      plotSize,
      cropType,
      orderWorkload: plotSize,
      startTime: daysAgo(days - 1),
      unitPrice: machine.rentalUnitPrice,
      totalOrderPrice: hireTotal(plotSize, machine.rentalUnitPrice),
      machineryCarryingAgriculturalOrders: [],
      orderStatus,
      evaluationStatus: RatingState.open,
      createTime: daysAgo(days, 9),
      paymentTime: time(paid, 1),
      workTime: time(arrived, 4),
      finishTime: time(confirmed, 7),
    }
  })
})

changedOnClosing('hireOrders', { orderContact: '', orderTelephone: '' })
