/*
 * Checks who gets which notice when orders and reports move on, and how users read, clear and
 * delete their notices. `purchase` and `hire` pick demo orders of the farmer by state, and
 * `editPurchase` and `editHire` change that state by request. `heardOf` runs one action and
 * returns the new notices as lines of person and title, which the table of cases compares as a
 * whole. Work that the server puts off is done when `runPendingTimers` is called, so the number
 * and place of those calls belong to a case.
 */
import { beforeEach, expect, it } from 'vitest'
import { EnrolmentState } from '../../src/domain/enrolment'
import { HireState } from '../../src/domain/hireOrder'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { payFor, phone, phoneOf } from '../core/testPhone'
import { db, runPendingTimers, resetDatabase } from '../core/database'
import { people } from '../seed/users'

beforeEach(resetDatabase)

type Phone = ReturnType<typeof phone>

const { unpaid, paid, shipped, received } = SupplyOrderState
/**
 * The `!` holds while the demo data has such an order of the farmer; otherwise the caller fails on
 * reading `id`.
 */
const purchase = (state: SupplyOrderState, deliveryType = 1) =>
  db().supplyOrders.find(one => one.createBy === people.farmer.id && one.agriculturalOrderStatus === state && one.deliveryType === deliveryType)!
const editPurchase = (ask: Phone, id: string, agriculturalOrderStatus: SupplyOrderState, more = {}) =>
  ask('POST agricultural_material_order/agriculturalMaterialOrder/edit', { id, agriculturalOrderStatus, ...more })

/**
 * Both sides are fixed, the farmer as renter and the driver as owner, so the cases can name who
 * should hear what.
 */
const hire = (state: HireState) => db().hireOrders.find(one => one.createBy === people.farmer.id && one.sellerId === people.driver.id && one.orderStatus === state)!
const editHire = (ask: Phone, id: string, orderStatus: HireState) => ask('POST agriculturalmachineryorders/agriculturalMachineryOrders/edit', { id, orderStatus })

/** The notices since the start of the test, oldest first. */
async function heardOf(act: () => Promise<unknown>) {
  db()
  // Finish what is pending in the demo data
  runPendingTimers()
  // Counted after the pending work is done, so that notices from the demo data don't get into the
  // result.
  const before = db().notices.length
  await act()
  // New notices are put at the front. With 10 before and 12 after, entries 0 and 1 are new, newest
  // first, and `reverse` restores the order in which they came. An owner who isn't among `people`
  // makes the lookup below throw.
  return db().notices.slice(0, db().notices.length - before).reverse()
    .map(one => `${Object.entries(people).find(([, { id }]) => id === one.owner)![0]}: ${one.title}`)
}

it.each<[string, string[], (farmer: Phone) => Promise<unknown>]>([
  ['an order that is shipped, gets a new tracking number and is received', ['farmer: 订单已发货', 'shopkeeper: 订单已完成'], async farmer => {
    const { id } = purchase(paid)
    const parcel = { logisticsCompany: '顺丰速运', trackingNumber: 'SF1' }
    await editPurchase(phoneOf('shopkeeper'), id, shipped, parcel)
    // This edit changes only the tracking number and leaves the state as it was. The farmer must
    // still hear of one shipping, not two.
    await editPurchase(phoneOf('shopkeeper'), id, shipped, { ...parcel, trackingNumber: 'SF2' })
    await editPurchase(farmer, id, received)
  }],
  ['the cancelling of an unpaid order', ['shopkeeper: 订单已取消'], farmer => editPurchase(farmer, purchase(unpaid).id, SupplyOrderState.cancelled)],
  ['a refund before shipping', ['shopkeeper: 订单已退款'], farmer =>
    farmer('POST nongBankPay/AfterSalesDirectRefund', { agriculturalMaterialOrder: purchase(paid).id, exchangeReason: '6' })],
  ['an after-sales case for a shipped order', ['shopkeeper: 对方申请售后', 'farmer: 售后申请已通过', 'farmer: 订单已退款', 'shopkeeper: 订单已退款'], async farmer => {
    const form = { agriculturalMaterialOrder: purchase(shipped).id, exchangeReason: '2', afterSalesType: 1 }
    await farmer('POST aftersalesorder/afterSalesOrders/addAfterSalesApp', form)
    // The same application a second time: the shopkeeper may hear of only one case.
    await farmer('POST aftersalesorder/afterSalesOrders/addAfterSalesApp', form)
    runPendingTimers()
    // A second round does the work that the first one has put off in its turn.
    runPendingTimers()
  }],
  ['every step of a hire', ['driver: 订单已付款', 'farmer: 农机已到达', 'farmer: 作业已完成', 'driver: 订单已完成'], async farmer => {
    const { id, totalOrderPrice } = hire(HireState.unpaid)
    // The hire becomes paid by way of a payment, not by an edit of its state, and only the driver
    // is told.
    await payFor(farmer, 'machine', id, totalOrderPrice)
    for (const state of [HireState.arrived, HireState.done]) await editHire(phoneOf('driver'), id, state)
    await editHire(farmer, id, HireState.confirmed)
  }],
  ['a hire that its owner cancels', ['farmer: 订单已取消'], () => editHire(phoneOf('driver'), hire(HireState.unpaid).id, HireState.cancelled)],
  ['a paid hire that the renter cancels', ['driver: 订单已取消'], async farmer => {
    const { id } = hire(HireState.paid)
    db().keptByBank.clear()
    // The refund is asked for first and the state changed afterwards. Together the two requests
    // may give the driver only one notice.
    await farmer('POST nongBankPay/merchantRefundAmount', { orderNo: id, refundType: 'AgrMachine' })
    await editHire(farmer, id, HireState.cancelled)
  }],
  ['a withdrawn after-sales case for a hire', ['driver: 对方申请售后', 'driver: 售后已取消'], async farmer => {
    const { id } = hire(HireState.done)
    await farmer('POST agriculturalmachineryinformation/afterMachine/add', { workOrderId: id, description: '漏收了一亩' })
    // The case is withdrawn by the id of the hire, not by one of its own. The farmer acts in both
    // steps, so just the driver is told.
    await farmer('GET agriculturalmachineryinformation/afterMachine/cancel', { orderId: id })
  }],
  ['an unfounded claim for pay', ['farmer: 对方申请售后', 'worker: 售后申请没有通过', 'farmer: 对方的售后申请没有通过'], async () => {
    // This enrolment is paid, but its work hasn't started, so the claim that it is done gets
    // turned down. Both sides hear of that.
    const order = db().enrolments.find(one => one.workerNumber === people.worker.id && one.workingCondition === EnrolmentState.paid)!
    await phoneOf('worker')('POST nmhzfarmwork/afterFarmwork/add', { workOrderId: order.id, workStatus: '3', description: '干完了' })
    runPendingTimers()
  }],
])('the right side gets one notice of %s', async (_, heard, act) => {
  // The whole list is compared, so a wrong order, a repeated notice or one to the wrong side fails
  // as well.
  expect(await heardOf(() => act(phoneOf('farmer')))).toEqual(heard)
})

const lists = 'GET notice/notificationList/queryByUserId'
const messages = 'GET notice/notificationMessage/queryByListId'
const reportOf = 'GET notice/notificationMessage/queryByIdAndType'

it('a list of notices belongs to one user, and reappears with the next notice', async () => {
  const farmer = phoneOf('farmer')
  const [list] = await farmer(lists)
  expect(list).toMatchObject({ type: 1, title: '订单通知', unread: 1 })
  // The driver uses a list id that exists, and is refused because the list belongs to the farmer.
  expect(await phoneOf('driver')(messages, { id: list.id })).toMatch(/^refused/)
  const unread = () => farmer('GET livechat/chatList/queryUnread')
  const before = await unread()
  await farmer('DELETE notice/notificationList/clearUnread', { id: list.id })
  expect(await farmer(lists)).toMatchObject([{ unread: 0 }])
  // The list had one unread notice, which is also part of the total, so clearing it lowers the
  // total by exactly 1.
  expect(await unread()).toBe(before - 1)
  await farmer('DELETE notice/notificationList/deleteById', { id: list.id })
  expect(await farmer(lists)).toEqual([])
  // The arrival of the machine gives the farmer, who is the renter, a new notice.
  await editHire(phoneOf('driver'), hire(HireState.paid).id, HireState.arrived)
  expect(await farmer(lists)).toMatchObject([{ unread: 1, subtitle: '农机已到达' }])
  // The old id still works, as the list was hidden and not removed. There is one message because
  // the earlier ones were deleted together with the list.
  expect(await farmer(messages, { id: list.id })).toHaveLength(1)
})

// Each case has a path, a form, what the notice must say and what its sender must read back. What
// comes back isn't always what was sent: `reportContent` returns as `particulars`, and the codes
// `1,2` return as their texts.
it.each<[string, string, object, object, object]>([
  ['a message', 'report/userReporting/add', { orderId: 'm1', type: 5, reason: '客服态度不好', reportContent: '' },
    { 举报内容: '给钱不干活' }, { reason: '客服态度不好', particulars: '' }],
  ['the report form', 'report/userReporting/add', { orderId: '7', reason: '5', particulars: '卖假种子', fileAddress: '/a.png,/b.png', contactInformation: '138' },
    { 举报内容: '卖假种子' }, { reason: '5', particulars: '卖假种子', fileAddress: '/a.png,/b.png', contactInformation: '138' }],
  ['an answer of the assistant', 'kbot/slrAnswerReporting/add', { reportContentType: '1,2', reportInfo: '答错了', slrRecId: '1' },
    { 举报内容: '答错了' }, { reportContentType: '答非所问、内容不准确', reportInfo: '答错了' }],
])('a report by way of %s is handled and can be read again by its sender', async (_, path, form, told, sent) => {
  // The first case reports this message. It copies a real one from the driver to the farmer, so
  // that the remaining fields are filled in, and gets an id and a text that the case knows.
  db().chatMessages.push({ ...db().chatMessages.find(one => one.fromUser === people.driver.id && one.toUser === people.farmer.id)!, id: 'm1', type: 0, content: '给钱不干活' })
  const farmer = phoneOf('farmer')
  await farmer(`POST ${path}`, form)
  runPendingTimers()
  // Type 1 is the list of order notices, which the farmer has from the start. The other list is
  // the one that the report has brought.
  const list = (await farmer(lists)).find((one: { type: number }) => one.type !== 1)
  expect(list).toMatchObject({ title: '举报通知', unread: 1 })
  // `dataId` and `orderType` of a notice are the `id` and `type` with which its report is read
  // back.
  const [{ content, dataId: id, orderType: type }] = await farmer(messages, { id: list.id })
  expect(JSON.parse(content)).toMatchObject({ ...told, 致谢: '感谢您的监督' })
  expect(await farmer(reportOf, { id, type })).toMatchObject(sent)
  // The driver is refused even where the report is about the driver's own message.
  expect(await phoneOf('driver')(reportOf, { id, type })).toMatch(/^refused/)
})
