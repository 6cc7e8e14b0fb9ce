/*
 * Plays hire orders through the server's routes, with the farmer as renter and the driver as owner
 * of the machine. The database is reset before each test, and both phones are made anew. Most
 * tests pick a seeded order by its state or place a new one, send requests, and then read the same
 * database objects to see what changed. Replies that start with "refused" are the server's
 * refusals. Because orders are objects in the live database, a test can hold one and watch its
 * fields change after a request.
 */
import { addUp, multiply } from '../../src/domain/money'
import { beforeEach, describe, expect, it } from 'vitest'
import { HireState } from '../../src/domain/hireOrder'
import { MachineState } from '../../src/domain/machine'
import { SupplyState } from '../../src/domain/supply'
import { payFor, phone, phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { unrefundableOrder } from '../seed/hireOrders'
import { people, type Person } from '../seed/users'

const { unpaid, paid, arrived, done, confirmed, cancelled, refundAsked } = HireState
const orders = 'agriculturalmachineryorders/agriculturalMachineryOrders'

let farmer: ReturnType<typeof phone>
let driver: ReturnType<typeof phone>
beforeEach(() => {
  resetDatabase()
  farmer = phoneOf('farmer')
  driver = phoneOf('driver')
})

const isDriversOrder = (one: { createBy: string; sellerId: string }) => one.createBy === people.farmer.id && one.sellerId === people.driver.id
/**
 * Leaves out the order whose refund the bank refuses, so that tests of ordinary paid orders don't
 * pick it by chance. The first match counts, and a state without a seeded order gives undefined
 * despite the exclamation mark.
 */
const orderIn = (state: HireState) => db().hireOrders.find(one => one.orderStatus === state && one.id !== unrefundableOrder && isDriversOrder(one))!
const edit = (ask: typeof farmer, id: string, orderStatus: unknown) => ask(`POST ${orders}/edit`, { id, orderStatus })

describe('a new hire order', () => {
  const machineOf = (who: Person) => db().machines.find(one => one.createBy === people[who].id)!
  const plotOf = (who: Person) => db().plots.find(one => one.createBy === people[who].id)!
  const place = (data: object) => {
    // Plot size and price are read at the time of the call, so a test can change them first and
    // the total that is sent still fits. Fields in `data` come last and replace the defaults.
    const { id, rentalUnitPrice } = machineOf('driver')
    const { id: parcelId, plotSize } = plotOf('farmer')
    return farmer(`POST ${orders}/addAgriculturalMachinery`, { machineryId: id, parcelId, totalOrderPrice: multiply(plotSize, rentalUnitPrice).toFixed(2), ...data })
  }

  it('takes plot and price from the server\'s records, and keeps the machine as it was', async () => {
    const machine = machineOf('driver')
    // The plot size sent here is deliberately wrong: the order must get the size of the stored
    // plot.
    const id = await place({ plotSize: 1, orderContact: '春生', startTime: Date.now() })
    machine.machineryName = '换了名字'
    // Renaming and then removing the machine proves that the order lives on its own copy, not on a
    // reference to the record.
    db().machines = db().machines.filter(one => one !== machine)
    const order = await farmer(`GET ${orders}/queryOrderDetail`, { orderId: id })
    const { plotSize, cropType } = plotOf('farmer')
    expect(order).toMatchObject({ orderStatus: unpaid, plotSize, cropType, orderContact: '春生', publisherId: people.driver.id })
    expect(order.machineryName).toBe('4LZ-8自走式小麦收割机')
    expect(await driver('GET agriculturalmachineryinformation/agriculturalMachinerySnapshot/queryByOrderId', { orderId: id }))
      .toMatchObject({ machineryName: order.machineryName, realName: people.driver.name })
  })

  it('includes the supplies that the machine brings along, at the shop\'s price', async () => {
    const machine = db().machines.find(one => one.carryingGoods && one.createBy === people.driver.id)!
    const productId = machine.carryingGoods.split(',')[0]!
    const form = db().specifications.find(one => one.agriculturalMeansProduction === productId)!
    const work = multiply(plotOf('farmer').plotSize, machine.rentalUnitPrice)
    // The price of 0.01 stands for a phone that sends its own price. The first total below would
    // be right if the server believed it, the second uses the shop's price.
    const line = { productId, specId: form.id, price: 0.01 }
    const asked = { machineryId: machine.id, machineryCarryingAgriculturalOrders: [line] }
    expect(await place({ ...asked, totalOrderPrice: work + 0.01 })).toBe('refused: 价格已变化，请确认后重新下单')
    const id = await place({ ...asked, totalOrderPrice: addUp(work, form.specificationUnitPrice).toFixed(2) })
    // New orders are put at the front of the list, so index 0 is the one just placed.
    expect(db().hireOrders[0]).toMatchObject({ id, machineryCarryingAgriculturalOrders: [{ ...line, price: form.specificationUnitPrice }] })

    const offered = () => farmer('GET agricultural_material_information/agriculturalMaterialInformation/selectListByIds', { ids: productId })
    expect(await offered()).toMatchObject([{ id: productId, agriculturalMaterialSpecificationsList: [form] }])
    db().supplies.find(one => one.id === productId)!.productStatus = SupplyState.takenOff
    expect(await offered()).toEqual([])
    expect(await place(asked)).toBe('refused: 配套的农资已变化，请重新选择')
    // The supply goes back on sale before the stock is emptied, so the next refusal can only come
    // from the missing stock.
    db().supplies.find(one => one.id === productId)!.productStatus = SupplyState.onSale
    form.currentInventory = 0
    expect(await place(asked)).toBe('refused: 配套的农资已变化，请重新选择')

    // The order was placed without a start time, for which the notice to the owner is expected to
    // say that work starts at once.
    await payFor(farmer, 'machine', id, db().hireOrders[0]!.totalOrderPrice)
    const { content } = db().notices.find(one => one.owner === people.driver.id)!
    for (const part of ['工作时间：立刻出发', plotOf('farmer').chineseAddress, `（${form.formName}）`]) expect(content).toContain(part)
  })

  // The data are functions because they read the database: they must run inside the test, after
  // the reset, and not while the table is built.
  it.each([
    ['a wrong total', () => ({ totalOrderPrice: 1 }), '价格已变化，请确认后重新下单'],
    ['another user\'s plot', () => ({ parcelId: plotOf('neighbour').id }), '请选择地块'],
    ['a paused machine', () => ({ machineryId: db().machines.find(one => one.onState === MachineState.paused)!.id }), '这台农机暂停接单'],
    ['a machine whose owner has no licence', () => ({ machineryId: machineOf('neighbour').id }), '暂未认证不能下单'],
  ])('is refused with %s', async (_, data, reason) => {
    expect(await place(data())).toBe(`refused: ${reason}`)
  })

  // The order costs 2.5 × 33.33 = 83.325, rounded to 83.33. Taking off 15 leaves 68.33, paying
  // eight tenths gives 66.664 and so 66.66, and a coupon of 100 would go below zero, so 0.01
  // remains to be paid.
  it.each([
    [{ couponAmount: 15 }, 68.33],
    [{ couponType: '折扣券', discountRate: 8 }, 66.66],
    [{ couponAmount: 100 }, 0.01],
  ])('uses the coupon %o once, and takes it off both payment and refund', async (kind, sum) => {
    plotOf('farmer').plotSize = 2.5
    machineOf('driver').rentalUnitPrice = 33.33
    const coupon = db().coupons.find(one => one.createBy === people.farmer.id && one.suitCategory === 'machine')!
    // The coupon type is set first and `kind` afterwards, so only the row with its own type
    // replaces it.
    Object.assign(coupon, { couponType: '满减券' }, kind)
    const asked = { couponRecId: coupon.couRecId }
    const id = await place(asked)
    expect(await place(asked)).toBe('refused: 优惠券现在不能使用，请重新选择')

    expect(db().hireOrders[0]).toMatchObject({ id, totalOrderPrice: 83.33 })
    // The stored total stays the price before the coupon, but paying that full price is refused.
    expect(await payFor(farmer, 'machine', id, 83.33)).toMatch('refused')
    await payFor(farmer, 'machine', id, sum)
    await driver('POST nongBankPay/merchantRefundAmount', { orderNo: id, refundType: 'AgrMachine' })
    const bills = db().bills.filter(one => one.orderId === id)
    // Payment and refund each leave a pair of bills, and all four must show the reduced sum.
    expect(bills.map(one => [one.billStatus, one.collectAmount])).toEqual([['refund', sum], ['refund', sum], ['paid', sum], ['revenue', sum]])
    // The refund also frees the coupon for another order.
    expect(coupon.usedFor).toBeUndefined()
  })

  // 1e300 is a valid number but far outside the range of a JavaScript date, so it passes the
  // number conversion and fails only as a date.
  it.each([
    ['an official name', { orderContact: '青垄禾官方客服' }, '联系人：不能用客服或官方的名称'], ['an invalid date', { startTime: 1e300 }, '请选择作业时间'],
  ])('is refused with %s', async (_, data, message) => expect(await place(data)).toMatch(message))

  it('is refused for the user\'s own machine', async () => {
    // No plot or total is needed here, because the machine is checked before them.
    expect(await driver(`POST ${orders}/addAgriculturalMachinery`, { machineryId: machineOf('driver').id })).toBe('refused: 不能租用自己的农机')
  })
})

it('owner and renter take a paid hire to its end, and the machine counts as working in between', async () => {
  const order = orderIn(unpaid)
  const machine = db().machines.find(one => one.id === order.machineryId)!
  await payFor(farmer, 'machine', order.id, order.totalOrderPrice)
  expect(order).toMatchObject({ orderStatus: paid, paymentTime: expect.any(String) })

  // Each row sends its step twice, first as a string and then as the constant. The repeat must be
  // accepted without changing anything, so the working and finishing times noted in between have
  // to stay the same.
  for (const [ask, state, machineState] of [[driver, arrived, MachineState.working], [driver, done, MachineState.open], [farmer, confirmed, MachineState.open]] as const) {
    expect(await edit(ask, order.id, String(state))).toBeNull()
    const { workTime, finishTime } = order
    expect(await edit(ask, order.id, state)).toBeNull()
    expect([order.orderStatus, machine.onState, order.workTime, order.finishTime]).toEqual([state, machineState, workTime, finishTime])
  }
  expect(order.finishTime).toBeTruthy()
})

it('a machine is free again when it has finished its last hire', async () => {
  const machine = db().machines.find(one => one.id === orderIn(paid).machineryId)!
  // Two copies of a paid hire share one machine. They need ids of their own because the requests
  // find an order by its id.
  const hires = ['71', '72'].map(id => ({ ...orderIn(paid), id }))
  db().hireOrders.unshift(...hires)
  const states: number[] = []
  for (const state of [arrived, done]) {
    for (const { id } of hires) {
      await edit(driver, id, state)
      states.push(machine.onState)
    }
  }
  // Both hires arrive, then both finish. After the first one is done the machine still works for
  // the second, so it opens only at the fourth step.
  expect(states).toEqual([MachineState.working, MachineState.working, MachineState.working, MachineState.open])
})

it.each(['farmer', 'driver'] as const)('the %s can cancel an unpaid hire', async who => {
  const order = orderIn(unpaid)
  await edit(phoneOf(who), order.id, cancelled)
  expect(order.orderStatus).toBe(cancelled)
})

// The first row is special: a request for the paid state isn't compared with the allowed steps but
// goes to the payment check, which finds no payment. A paid hire can't simply be cancelled by
// either side, since its money has to go back through a refund.
it.each([
  ['farmer', unpaid, paid],
  ['driver', unpaid, arrived],
  ['farmer', paid, cancelled],
  ['driver', paid, cancelled],
  ['farmer', paid, arrived],
  ['driver', done, confirmed],
  ['farmer', confirmed, cancelled],
  ['neighbour', done, confirmed],
] as const)('the %s can\'t change a hire from state %s to %s', async (who, from, to) => {
  const { id } = orderIn(from)
  expect(await edit(phoneOf(who), id, to)).toMatch('refused')
  // The same order is still the first one found in its old state, so the refused request didn't
  // move it.
  expect(orderIn(from).id).toBe(id)
})

describe('the refund of a hire', () => {
  /** the refunds in the bills of both sides */
  const backOf = (id: string) => db().bills.filter(one => one.orderId === id && one.billStatus === 'refund').map(one => one.refundAmount)
  // Gives the refusal text, or the bank's return code from the JSON in the reply. The amount of
  // 99999 is there to show that the server ignores what the phone asks for.
  const refund = async (ask: typeof farmer, orderNo: string) => {
    const reply = await ask('POST nongBankPay/merchantRefundAmount', { orderNo, refundType: 'AgrMachine', trxAmount: 99999 })
    return /^refused/.test(reply) ? reply : JSON.parse(reply).MSG.Message.TrxResponse.ReturnCode
  }

  it('is paid once and cancels the order', async () => {
    const order = orderIn(paid)
    // Three requests at the same time, from both sides, all report success, yet the bills below
    // hold just one refund for each side.
    expect(await Promise.all([refund(farmer, order.id), refund(driver, order.id), refund(farmer, order.id)])).toEqual(['0000', '0000', '0000'])
    // The order is already cancelled by the refund, so this request finds nothing to do and is
    // accepted.
    expect(await edit(farmer, order.id, cancelled)).toBeNull()
    expect(order.orderStatus).toBe(cancelled)
    expect(backOf(order.id)).toEqual([order.totalOrderPrice, order.totalOrderPrice])
  })

  it('is paid when the owner agrees', async () => {
    const order = orderIn(refundAsked)
    // Here the owner's step to cancelled triggers the refund itself, without a separate refund
    // request.
    await edit(driver, order.id, cancelled)
    expect([order.orderStatus, backOf(order.id).length]).toEqual([cancelled, 2])
  })

  it('isn\'t paid if the bank refuses, if nothing was paid, or if another user asks', async () => {
    expect(await refund(farmer, unrefundableOrder)).toBe('9999')
    expect(await refund(farmer, orderIn(unpaid).id)).toMatch('refused')
    expect(await refund(phoneOf('neighbour'), orderIn(paid).id)).toMatch('refused')
    // After the bank's refusal no refund is booked and the order stays paid, so the money and the
    // state still agree.
    expect([backOf(unrefundableOrder), db().hireOrders.find(one => one.id === unrefundableOrder)!.orderStatus]).toEqual([[], paid])
  })
})
