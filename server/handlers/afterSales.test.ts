/*
 * Plays after-sales cases through from the request to the final state of order, case, stock and
 * money. Requests go through test phones, while the decisions of shop and platform happen when
 * runPendingTimers is called, one step per call. Tests therefore alternate requests and timer
 * runs, and read the results straight from the database. The database and the farmer's phone are
 * made anew before each test.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { CaseState, RefundState } from '../../src/domain/afterSales'
import { HireState } from '../../src/domain/hireOrder'
import { addUp } from '../../src/domain/money'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { phone, phoneOf } from '../core/testPhone'
import { db, runPendingTimers, resetDatabase } from '../core/database'
import { balanceOf } from '../rules/ledger'
import type { StoredSupplyOrder } from '../seed/supplyOrders'
import { people } from '../seed/users'

const { paid, shipped, received, refundAsked, refunded, closed } = SupplyOrderState
const cases = 'aftersalesorder/afterSalesOrders'
let farmer: ReturnType<typeof phone>
beforeEach(() => {
  resetDatabase()
  farmer = phoneOf('farmer')
})

/**
 * Finds one of the farmer's own demo orders. The tests rely on the demo data having one for each
 * state and delivery type they ask for.
 */
const orderIn = (state: SupplyOrderState, deliveryType = 1) =>
  db().supplyOrders.find(one => one.agriculturalOrderStatus === state && one.deliveryType === deliveryType && one.createBy === people.farmer.id)!
/**
 * The handlers' readForm doesn't take over refundAmount, so the 99999 must not show up in any
 * balance. The expected sums come from the order instead.
 */
const form = (order: StoredSupplyOrder, more = {}) =>
  ({ agriculturalMaterialOrder: order.id, afterSalesType: 1, exchangeReason: '2', exchangePicture: '', refundAmount: 99999, ...more })
/**
 * Reads the case at index 0, which is the newest one, so call it only after the order's case has
 * been opened and before another order gets one.
 */
const stateOf = (order: StoredSupplyOrder) => [order.agriculturalOrderStatus, db().afterSales[0]!.afterSalesStatus]

describe('a refund before shipping', () => {
  it.each([
    ['POST nongBankPay/AfterSalesDirectRefund', paid, 1], ['POST sys/alipay/appRefund', shipped, 2],
  ] as const)('by %s is paid at once, and only once', async (path, state, deliveryType) => {
    // A shipped order is refunded at once only in the run with delivery type 2. With type 1 the
    // same state is refused, as the next test shows.
    const order = orderIn(state, deliveryType)
    const form1 = db().specifications.find(one => one.id === order.specificationNo)!
    const stock = form1.currentInventory
    const before = balanceOf(db(), order.product.createBy)
    // The second tap finds the order already closed and must still get the same answer. The stock
    // and balance checks below would fail if it paid or restocked again.
    for (let tap = 0; tap < 2; tap++) expect(await farmer(path, form(order))).toBe('退款成功，钱款将原路退回')
    expect([...stateOf(order), form1.currentInventory]).toEqual([closed, CaseState.refunded, stock + order.orderQuantity])
    // The whole price leaves the pending money and only the freight becomes available. With a
    // price of 110 and a freight of 10, pending falls by 110 and available rises by 10.
    const { available, pending } = balanceOf(db(), order.product.createBy)
    // The shop keeps the postage
    expect([available, pending]).toEqual([addUp(before.available, order.freight), addUp(before.pending, -order.totalOrderPrice)])
  })

  it('is refused for shipped orders and for orders of other users', async () => {
    expect(await farmer('POST nongBankPay/AfterSalesDirectRefund', form(orderIn(shipped)))).toBe('refused: 商家已发货，请返回重新申请')
    expect(await phoneOf('driver')('POST nongBankPay/AfterSalesDirectRefund', form(orderIn(paid)))).toBe('refused: 没有找到这个订单')
  })
})

describe('an after-sales case', () => {
  const apply = (order: StoredSupplyOrder, more = {}) => farmer(`POST ${cases}/addAfterSalesApp`, form(order, more))
  const edit = (id: string, changes: object) => farmer(`POST ${cases}/edit`, { id, ...changes })
  /** Makes the product one that can't be returned without a reason, so the shop rejects the case. */
  const unreturnable = (order: StoredSupplyOrder) => Object.assign(order.product, { noReason: 'false' })

  it('without a return is approved and then refunded', async () => {
    const order = orderIn(shipped)
    const id = await apply(order)
    // While a case is open, applying again answers the same id instead of opening a second one.
    expect(await apply(order)).toBe(id)
    // The first run lets the shop decide, the second pays the refund.
    runPendingTimers()
    expect(stateOf(order)).toEqual([shipped, CaseState.approved])
    runPendingTimers()
    // The order itself stays shipped, and only the case records the refund. An order that was
    // already received changes to refunded instead, as a later test shows.
    expect(stateOf(order)).toEqual([shipped, CaseState.refundedAfterShipping])
    expect(await farmer(`DELETE ${cases}/cancel`, { id })).toBe('refused: 已经退款，不能取消售后')
    expect(await farmer('POST agricultural_material_order/agriculturalMaterialOrder/edit', { id: order.id, agriculturalOrderStatus: received }))
      .toBe('refused: 这个订单已申请售后')
    expect(await edit(id, { uDelete: 'Y' })).toBeNull()
    // The large page size puts all cases on one page, so the id can't be missing merely because it
    // is on a later page.
    expect((await farmer(`GET ${cases}/productOrdersListNew`, { pageSize: 1000 })).records.map((one: any) => one.id)).not.toContain(id)
  })

  it('with a return is refunded after the goods are sent back', async () => {
    const order = orderIn(received)
    const id = await apply(order, { afterSalesType: 2 })
    runPendingTimers()
    // An approved return still waits for the goods, so it counts as open and can't be deleted.
    expect(await edit(id, { uDelete: 'Y' })).toBe('refused: 售后还在处理中，不能删除')
    expect(await edit(id, { afterSalesStatus: 4, returnTrackingNumber: ' ' })).toBe('refused: 请输入快递单号')
    // Sending the same number twice is accepted both times, so a double tap does no harm.
    for (let tap = 0; tap < 2; tap++) expect(await edit(id, { afterSalesStatus: 4, returnTrackingNumber: '123' })).toBeNull()
    runPendingTimers()
    expect(stateOf(order)).toEqual([refunded, CaseState.refunded])
  })

  // Each row holds the states after two timer runs. With a picture a plain refund is approved and
  // then paid, but a return stays approved because the goods haven't been sent back. Without a
  // picture the rejection is final, so the second run changes nothing.
  it.each([
    [1, '/proof.jpg', [CaseState.platformApproved, CaseState.refunded]],
    [2, '/proof.jpg', [CaseState.approved, CaseState.approved]],
    [1, '', [CaseState.platformRejected, CaseState.platformRejected]],
  ])('of type %s that the shop rejected is decided by the platform, with the picture "%s"', async (afterSalesType, exchangePicture, states) => {
    const order = orderIn(shipped)
    unreturnable(order)
    // Reason '1' on a product with noReason 'false' is what leads to the rejection. Another reason
    // would be approved, even for this product.
    const id = await apply(order, { exchangeReason: '1', afterSalesType, exchangePicture })
    runPendingTimers()
    expect(stateOf(order)).toEqual([shipped, CaseState.rejected])
    // 7 hands the rejected case to the platform, which then decides in the first run of the loop.
    await edit(id, { afterSalesStatus: 7 })
    for (const state of states) {
      runPendingTimers()
      expect(stateOf(order)).toEqual([shipped, state])
    }
  })

  it('that the shop rejected can be followed by a new one with another reason', async () => {
    const order = orderIn(received)
    unreturnable(order)
    const first = await apply(order, { exchangeReason: '1' })
    runPendingTimers()
    expect(stateOf(order)).toEqual([received, CaseState.rejected])
    // Uses the form's reason '2', so the shop approves this time although the product is
    // unchanged. Opening this case also closes the first one.
    const second = await apply(order)
    expect(second).not.toBe(first)
    runPendingTimers()
    runPendingTimers()
    expect(stateOf(order)).toEqual([refunded, CaseState.refundedAfterShipping])
    expect(db().afterSales.find(one => one.id === first)!.afterSalesStatus).toBe(CaseState.closed)
  })

  it('fails if the shop has no money left, and the order keeps its state', async () => {
    const order = orderIn(received)
    await apply(order)
    // Removes the shop's bills after the case was opened, so the refund finds no money in the
    // second timer run.
    db().bills = db().bills.filter(one => one.owner !== order.product.createBy)
    runPendingTimers()
    runPendingTimers()
    expect(stateOf(order)).toEqual([received, CaseState.refundFailed])
    expect(db().afterSales[0]!.refundStatus).toBe(RefundState.failed)
    // After a failed refund the order no longer shows an after-sales state, as if no case were
    // attached to it.
    expect((await farmer('GET agricultural_material_order/agriculturalMaterialOrder/queryOrderInfoById', { orderId: order.id }))
      .queryOrderInfoAndEnterpriseInfoById.afterSalesStatus).toBeNull()
  })

  it('opened from the order sets its state, and withdrawing the case restores it', async () => {
    const order = orderIn(paid)
    const ask = (more: object) => farmer('POST agricultural_material_order/agriculturalMaterialOrder/edit', { id: order.id, agriculturalOrderStatus: refundAsked, ...more })
    // The new state alone isn't enough: without a reason no case is opened.
    expect(await ask({})).toBe('refused: 请选择退款原因')
    await ask({ receivedGoods: 1, reasonRefund: '3' })
    expect(stateOf(order)).toEqual([refundAsked, CaseState.asked])
    const { id, exchangeReasonText } = db().afterSales[0]!
    expect(exchangeReasonText).toBe('不想要了')
    // The answer is the state from before the application, which here is paid.
    expect(await farmer(`DELETE ${cases}/delete`, { id })).toBe(paid)
    expect(stateOf(order)).toEqual([paid, CaseState.closed])
  })

  describe('on a hire', () => {
    // Picks a hire with the farmer as renter and the driver as owner, so that both sides can
    // complain about the same order.
    const hireIn = (state: HireState) => db().hireOrders.find(one => one.orderStatus === state && one.createBy === people.farmer.id && one.sellerId === people.driver.id)!
    // The amount of 1 isn't what gets refunded; the first test below expects the order's price
    // less the coupon.
    const complain = (ask: typeof farmer, order: { id: string }) =>
      ask('POST agriculturalmachineryinformation/afterMachine/add', { workOrderId: order.id, amount: 1, description: '漏收了一亩' })

    it('gives the renter money and coupon back if the machine never came, and can then be deleted', async () => {
      const order = hireIn(HireState.paid)
      // Ties a coupon worth 10 to the order by hand, so the test can see it released with the
      // refund.
      const coupon = Object.assign(db().coupons[0]!, { usedFor: order.id })
      order.couponAmount = 10
      const before = balanceOf(db(), people.driver.id)
      // The balance above was read before this cut of 10. With a bill of 300, pending falls by 10
      // here and by 290 in the refund, so the test expects the full 300 less.
      db().bills.find(one => one.orderId === order.id && one.billStatus === 'revenue')!.collectAmount = addUp(order.totalOrderPrice, -10)
      await complain(farmer, order)
      await farmer('GET agriculturalmachineryinformation/afterMachine/cancel', { orderId: order.id })
      expect(order.orderStatus).toBe(HireState.paid)
      // A withdrawn case must not block a new one on the same order.
      await complain(farmer, order)
      for (let step = 0; step < 2; step++) runPendingTimers()
      expect([order.orderStatus, coupon.usedFor]).toEqual([HireState.closed, undefined])
      expect(balanceOf(db(), people.driver.id)).toEqual({ ...before, pending: addUp(before.pending, -order.totalOrderPrice) })
      const { id } = db().afterSales[0]!
      expect(await farmer(`GET ${cases}/queryServiceOrderInfo`, { afterId: id }))
        .toMatchObject({ refundStatus: RefundState.refunded, refundAmount: addUp(order.totalOrderPrice, -10), machineryName: order.machine.machineryName, orderType: 2 })
      expect(await farmer(`DELETE ${cases}/cancel`, { id })).toBe('refused: 已经退款，不能取消售后')
      expect(await edit(id, { uDelete: 'Y' })).toBeNull()
    })

    it.each([HireState.arrived, HireState.done, HireState.confirmed])('leaves the order in state %i if the machine came but the renter claims the money back', async state => {
      const order = hireIn(state)
      // Reads status and pending flag afresh at each call, so comparing the two results shows
      // whether the case moved any money.
      const bills = () => db().bills.filter(one => one.orderId === order.id).map(one => [one.billStatus, Boolean(one.isPending)])
      const before = bills()
      await complain(farmer, order)
      for (let step = 0; step < 2; step++) runPendingTimers()
      expect([db().afterSales[0]!.afterSalesStatus, order.orderStatus, bills()]).toEqual([CaseState.rejected, state, before])
    })

    it('can\'t be changed into a return of goods', async () => {
      await complain(farmer, hireIn(HireState.paid))
      const { id } = db().afterSales[0]!
      // Tried twice, because the case is still undecided here and already decided at the next
      // attempt. Neither the type nor the sent-back state may get through.
      expect(await edit(id, { afterSalesType: 2 })).toMatch('refused')
      runPendingTimers()
      expect(await edit(id, { afterSalesStatus: CaseState.sentBack, returnTrackingNumber: 'SF1' })).toMatch('refused')
    })

    it('gives the owner the pay for finished work', async () => {
      const driver = phoneOf('driver')
      const order = hireIn(HireState.done)
      const before = balanceOf(db(), people.driver.id)
      await complain(driver, order)
      // One order can't have open cases from both sides, so the renter has to wait for the owner's
      // case.
      expect(await complain(farmer, order)).toBe('refused: 对方已申请售后，请等待处理结果')
      for (let step = 0; step < 2; step++) runPendingTimers()
      expect(order.orderStatus).toBe(HireState.confirmed)
      // The pay only moves from pending to available, so the sum of both stays the same.
      expect(balanceOf(db(), people.driver.id)).toEqual({ available: addUp(before.available, order.totalOrderPrice), pending: addUp(before.pending, -order.totalOrderPrice) })
    })
  })

  it('from the demo data is decided like any other', () => {
    // Collected before the timers run, since the cases leave the asked state then. The objections
    // are read from these same objects afterwards.
    const open = db().afterSales.filter(one => one.afterSalesStatus === CaseState.asked)
    runPendingTimers()
    expect(open.map(one => one.objection)).toEqual(['已经确认完成', '还没有确认完工'])
  })
})
