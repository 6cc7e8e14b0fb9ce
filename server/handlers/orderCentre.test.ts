/*
 * Checks the combined order list, its tabs and counts, and the removal of orders, mostly by asking
 * both parties to the same order. `list` asks for state 0, meaning all tabs, and for a page large
 * enough to take in the demo orders, unless a test passes something else. The tests look up orders
 * by state in the demo data and rely on it having them.
 */
import { beforeEach, expect, it } from 'vitest'
import { EnrolmentState } from '../../src/domain/enrolment'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { SupplyState } from '../../src/domain/supply'
import { phone, phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people, type Person } from '../seed/users'

beforeEach(resetDatabase)
const list = (ask: ReturnType<typeof phone>, state = 0, pageSize = 500) => ask('GET sys/orderForGoods/getOrderForGoods', { state, queryType: '', pageNo: 1, pageSize })
const remove = (ask: ReturnType<typeof phone>, id: string, type: number) => ask('DELETE sys/orderForGoods/remover', { id, type })

it('the list has every kind of order from both sides, and the counts match its tabs', async () => {
  const farmer = phoneOf('farmer')
  expect(new Set((await list(farmer)).map((one: any) => one.type))).toEqual(new Set([1, 2, 3, 4]))
  const counts = await farmer('GET sys/orderForGoods/getOrderForGoodsNumber')
  for (const [state, name] of [[1, 'unpaid'], [2, 'unshipped'], [3, 'toBeReceived']] as const) {
    const { length } = await list(farmer, state)
    // The pair checks two things at once: the count equals the length of the tab, and the tab
    // isn't empty, as two zeros would prove nothing.
    expect([length > 0, length]).toEqual([true, counts[name]])
  }
  expect((await list(farmer, 4)).length).toBeGreaterThan(0)
  expect(await list(farmer, 0, 5)).toHaveLength(5)
})

it('both sides of a hire read the sum that is paid, not the one before the coupon', async () => {
  const order = db().hireOrders.find(one => one.createBy === people.farmer.id && one.sellerId === people.driver.id)!
  // 100 less a coupon of 10.5 is 89.5, which also shows that the sum isn't rounded.
  Object.assign(order, { totalOrderPrice: 100, couponAmount: 10.5 })
  const sumIn = (orders: any[]) => orders.find(one => one.id === order.id).totalOrderPrice
  expect(sumIn(await list(phoneOf('farmer')))).toBe(89.5)
  expect(sumIn(await list(phoneOf('driver')))).toBe(89.5)
  expect(sumIn(await phoneOf('farmer')('GET agriculturalmachineryorders/agriculturalMachineryOrders/queryOrderListAndDetail', { ids: '' }))).toBe(89.5)
})

it('a finished farm work is under "to rate" for both sides until they have rated it', async () => {
  const { id } = db().enrolments.find(one => one.createBy === people.farmer.id && one.workingCondition === EnrolmentState.confirmed)!
  // The publisher's entry has the id of the enrolment in `oederId`, the worker's entry in
  // `orderId`. `id` can't be used, because it is the worker's for one side and the work's for the
  // other.
  const toRate = async (who: Person) => (await list(phoneOf(who), 4)).map((one: any) => one.oederId ?? one.orderId)
  for (const [who, side] of [['worker', 'Live'], ['farmer', 'People']] as const) {
    expect(await toRate(who)).toContain(id)
    // The worker rates first, and the farmer's turn begins by checking that the order is still to
    // be rated there. So the rating of one side must not count for the other.
    await phoneOf(who)('POST nmhzorderevaluation/zidiOrderEvaluation/edit', { id, [`evaluationState${side}`]: 2, [`evaluationScore${side}`]: 8 })
    expect(await toRate(who)).not.toContain(id)
  }
})

it('a shop sees the orders to ship, but no unpaid or cancelled ones', async () => {
  // `userId` is the seller, so purchases that the shopkeeper made as a buyer are left out.
  const sales = (await list(phoneOf('shopkeeper'))).filter((one: any) => one.type === 4 && one.userId === people.shopkeeper.id)
  expect(new Set(sales.map((one: any) => one.agriculturalOrderStatus))).toEqual(new Set([SupplyOrderState.paid, SupplyOrderState.shipped]))
})

it('users can remove a finished order from their own list', async () => {
  const farmer = phoneOf('farmer')
  const [open] = (await list(farmer, 3)).filter((one: any) => one.type === 3)
  expect(await remove(farmer, open.id, 2)).toBe('refused: 订单还没有结束，不能删除')
  const over = (await list(farmer)).find((one: any) => one.type === 3 && one.orderStatus === 6)
  await remove(farmer, over.orderId, 2)
  expect((await list(farmer)).map((one: any) => one.orderId)).not.toContain(over.orderId)
  // Removal hides the order for one user only, and the driver still has it.
  expect((await list(phoneOf('driver'))).map((one: any) => one.orderId)).toContain(over.orderId)
  // The chat doesn't offer the removed order either
  const picked = async (who: Person, merchantId: string) =>
    (await phoneOf(who)('POST sys/userOrder/queryOrders', { merchantId })).machineryOrder.map((one: any) => one.id)
  expect(await picked('farmer', people.driver.id)).not.toContain(over.orderId)
  expect(await picked('driver', people.farmer.id)).toContain(over.orderId)
})

it('a running order can be opened even if its product is no longer on sale', async () => {
  // No product is on sale any more, so a difference in `isShelves` can come only from the state of
  // the order.
  for (const one of db().supplies) one.productStatus = SupplyState.takenOff
  const purchases = (await list(phoneOf('farmer'))).filter((one: any) => one.type === 4)
  const isGone = (state: SupplyOrderState) => purchases.find((one: any) => one.agriculturalOrderStatus === state).isShelves === '已下架'
  // Paid and shipped orders must stay without the mark, as it locks the order's page; a received
  // one gets it.
  expect([SupplyOrderState.paid, SupplyOrderState.shipped, SupplyOrderState.received].map(isGone)).toEqual([false, false, true])
})
