// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, defineComponent, h, nextTick, shallowRef, type App, type Component } from 'vue'
import { updateMe } from '@/store/me'
import idCard from './idCard.vue'
import Order from './Order.vue'
import scheduling from './scheduling.vue'
import { HireState } from '@/domain/hireOrder'
import { SupplyOrderState } from '@/domain/supplyOrder'
import { openPages, reLaunch } from '@/kit'
import { providePage } from '@/kit/page'
import trading from './trading.vue'

// One minute before the unpaid order below runs out. The clock is never set back between tests, so
// each `wait` also moves the time for the tests after it.
vi.useFakeTimers({ now: new Date('2026-03-05T08:29:00+08:00') })

/**
 * The card mounted by the running test; `afterEach` unmounts it.
 */
let app: App
/**
 * Events of the mounted card in the order they came, each as its name followed by its arguments.
 */
const emitted: unknown[][] = []
const events = [
  'jumpCompany', 'jumpDetailTra', 'clickBtn', 'receiver', 'detail', 'refuse', 'helpAgree', 'payment', 'finish', 'back', 'arrived', 'finishOrder',
  'jumpDetail', 'clickFun', 'sureFinishFun',
]

/** Mounts a card on a page and returns a function that changes its props. */
function mountCard(card: Component, props: object = {}) {
  // A fresh root for each card, so that the queries on `document` find nothing of an earlier one.
  document.body.innerHTML = '<div id="app"></div>'
  // Shallow, so the card gets the very objects of the test rather than reactive copies. Replacing
  // the whole value is what renders the card again.
  const currentProps = shallowRef(props)
  // Vue passes an event to the prop named "on" plus the capitalised event, so "jumpCompany" is
  // heard by `onJumpCompany`. An event missing from `events` would go unnoticed here.
  const listeners = Object.fromEntries(events.map(name => [`on${name[0]!.toUpperCase()}${name.slice(1)}`, (...args: unknown[]) => emitted.push([name, ...args])]))
  app = createApp(defineComponent(() => {
    // Stands in for the page around the card, which `usePage` needs. `beforeEach` must have opened
    // it already.
    providePage(openPages.value[0]!)
    return () => h(card, { ...currentProps.value, ...listeners })
  }))
  app.mount('#app')
  return (next: object) => {
    currentProps.value = next
    return nextTick()
  }
}
/**
 * Moves the fake clock and lets promises settle in between. Waiting in real time would hang,
 * because timers don't run by themselves here.
 */
const wait = (milliseconds = 20) => vi.advanceTimersByTimeAsync(milliseconds)
/**
 * Gives undefined if no element matches, which the tests use to check that something is not shown.
 */
const text = (selector: string) => document.querySelector(selector)?.textContent?.trim()
/**
 * Only buttons in the footer count. They are joined by blanks in the order shown; without any the
 * result is an empty string.
 */
const labels = () => [...document.querySelectorAll('footer button')].map(one => one.textContent!.trim()).join(' ')
/** Taps the button with this text, or the element with this selector. */
async function tap(target: string) {
  // Vue ignores events that are not later than the mounting of the component
  await wait()
  // The text must match as a whole, so "详情" doesn't hit a longer label. Targets such as "header"
  // or ".head" match no button and are used as selectors.
  const button = [...document.querySelectorAll<HTMLElement>('button')].find(one => one.textContent!.trim() === target)
  ;(button ?? document.querySelector<HTMLElement>(target)!).click()
  // Gives a page opened by the tap time to appear in `openPages`.
  await wait()
}
/**
 * Still the order page unless the card has opened another one.
 */
const topPage = () => openPages.value.at(-1)!

beforeEach(async () => {
  emitted.length = 0
  // The cards compare this id with those in an order: `createBy: '1'` makes the user the buyer or
  // renter, another id the other side.
  updateMe({ id: '1' })
  reLaunch('/pages/order/order')
  await wait()
})
// A card left mounted could keep its countdown running on the shared clock and add events to the
// next test.
afterEach(() => app.unmount())

test.each([[trading], [idCard], [Order], [scheduling]])('a card without an order renders without errors', card => {
  // Vue reports wrong props and failed lookups through `console.warn`, so a silent console is part
  // of the check.
  const warned = vi.spyOn(console, 'warn')
  mountCard(card)
  expect(document.querySelector('.record-card')!.textContent).not.toMatch(/undefined|NaN/)
  expect(warned).not.toHaveBeenCalled()
})

/**
 * A supply order that the logged-in user has bought. The tests add the state and override single
 * fields.
 */
const bought = {
  orderId: '7', userId: '4', createBy: '1', deliveryType: 1, businessLicenseName: '农资店', agriculturalMaterialName: '尿素', agriculturalMaterialId: '70',
  formName: '袋', specificationImage: '/a.jpg,/b.jpg', trackingNumber: 'SF1', logisticsCompany: '顺丰', merAddress: '山东省菏泽市中华路',
  createTime: '2026-03-05 08:00:00', createOrderTime: '2026-03-05 08:00', totalOrderPrice: 90, context: '【菏泽市】已到达',
}

test('the countdown of an unpaid order ends only once, and starts again when the card shows another order', async () => {
  const unpaid = { ...bought, agriculturalOrderStatus: SupplyOrderState.unpaid }
  const setProps = mountCard(trading, { items: unpaid })
  await wait(1000)
  // The order of 08:00:00 lapses at 08:30:00. It is now a little past 08:29:01, because
  // `beforeEach` has used some milliseconds too, so 58 full seconds are left.
  expect(text('.state')).toBe('0\u00a0分58\u00a0秒后取消')
  await wait(60_000)
  expect([text('.state'), emitted]).toEqual(['0\u00a0分0\u00a0秒后取消', [['clickBtn', unpaid, 15]]])

  // A new object with the same order, as after a reload of the list. It must not report the end a
  // second time.
  await setProps({ items: { ...unpaid } })
  await wait(5000)
  expect(emitted).toHaveLength(1)

  // Made at 08:30:00, this order lapses at 09:00:00. The clock stands at about 08:30:07, which
  // leaves 29 full minutes.
  await setProps({ items: { ...unpaid, orderId: '8', createTime: '2026-03-05 08:30:00' } })
  await wait(1000)
  expect(text('.state')).toMatch(/^29\u00a0分/)
})

const { paid, shipped, received, cancelled } = SupplyOrderState
test.each([
  ['header', shipped, ['jumpCompany']],
  ['.head', shipped, ['jumpDetailTra']],
  ['.state', shipped, ['jumpDetailTra']],
  ['确认收货', shipped, ['clickBtn', 3]],
  ['申请退款', shipped, ['clickBtn', 11]],
  ['删除', cancelled, ['clickBtn', 14]],
])('a tap on %s of a supply order in state %s emits an event to the page', async (target, agriculturalOrderStatus, [event, ...rest]) => {
  const items = { ...bought, agriculturalOrderStatus }
  mountCard(trading, { items })
  await tap(target as string)
  // The order itself comes first, then the number from the row if there is one.
  expect(emitted).toEqual([[event, items, ...rest]])
})

// The queries hold strings even where the order has numbers. Only the first of two pictures is
// passed on, and the address is cut to its province.
test.each([
  ['申请退款', paid, 'pages/mine/sales/sales', { orderId: '7', deliveryType: '1' }],
  ['【菏泽市】已到达', shipped, 'pages/order/logistics', { id: '7', orderId: 'SF1', comCode: '顺丰', toUser: '4', orderStatus: '3', merAddress: '山东省' }],
  ['评价', received, 'pages/appraise/newAppraise', { img: '/a.jpg', title: '尿素', cont: '袋', orderId: '7', type: '1' }],
  ['再来一单', cancelled, 'pages/agricultural-machinery-details/agricultural-machinery-details', { type: '1', id: '70' }],
])('a tap on %s of a supply order in state %s opens the page %s', async (target, agriculturalOrderStatus, path, query) => {
  mountCard(trading, { items: { ...bought, evaluationStatus: 1, agriculturalOrderStatus } })
  await tap(target)
  // An array must match in length too, so the empty one proves that the tap emitted nothing.
  expect([topPage(), emitted]).toMatchObject([{ path, query }, []])
})

test('a sold supply order is marked as such, with neither buttons nor an order time; a missing price is shown as 0', () => {
  // With `userId` equal to the logged-in user and another `createBy`, the card takes the side of
  // the seller.
  mountCard(trading, { items: { ...bought, createBy: '2', userId: '1', totalOrderPrice: '', agriculturalOrderStatus: paid } })
  expect([text('header'), text('.due'), text('footer'), text('.sum')]).toEqual(['卖出农资店待发货', '待发货', undefined, '实付款￥0'])
})

test.each([
  ['对方已报名，待同意', '详情 拒绝 同意', '拒绝', 'refuse'],
  ['对方已报名，待同意', '详情 拒绝 同意', '同意', 'helpAgree'],
  ['已同意，等待您的付款', '详情 去付款', '去付款', 'payment'],
  ['对方已完成，等待您的确认', '详情 确认完成', '确认完成', 'finish'],
  ['已取消', '详情', '详情', 'receiver'],
  ['已取消', '详情', '.work button', 'detail'],
])('an enrolment in state "%s" shows the publisher the buttons %s, and a tap on %s emits an event to the page', async (workingCondition, buttons, target, event) => {
  // Price and amount arrive as strings: "60.00" times "2.5" must show as 150, without trailing
  // zeros.
  mountCard(idCard, { list: { workingCondition, workQuotation: '60.00', workloadMu: '2.5' } })
  expect([labels(), text('.fact'), text('.due')]).toEqual([buttons, '总价￥150/2.5亩', workingCondition === '已取消' ? undefined : workingCondition])
  await tap(target)
  expect(emitted).toEqual([[event]])
})

/**
 * An enrolment seen by the worker: 3 units at 50 each make 150. `workloadUnit` 1 stands for days,
 * 2 for mu.
 */
const job = {
  orderId: '7', workTitle: '摘苹果', chineseAddress: '青禾村', workQuotation: 50, workloadMu: 3, workloadUnit: 1, evaluationStateLive: 1,
  industryProfession: '0002,0009', industryRequired: '1', workPhoto: '/a.jpg,/b.jpg',
}

test.each([
  ['对方邀请，等您同意', '详情 立即同意', '立即同意', 'back'],
  ['是否到达', '详情 我已到达', '我已到达', 'arrived'],
  ['正在工作中', '详情 完成工作', '完成工作', 'finishOrder'],
])('an enrolment in state "%s" shows the worker the buttons %s, and a tap on %s emits an event to the page', async (workingCondition, buttons, target, event) => {
  mountCard(Order, { inTion: { ...job, workingCondition } })
  expect([labels(), text('.due')]).toEqual([buttons, workingCondition])
  await tap(target)
  expect(emitted).toEqual([[event]])
})

test('the card of an enrolment shows the price per day or per mu, and a worker can rate the work once', async () => {
  const done = { ...job, workingCondition: '已完成' }
  const setProps = mountCard(Order, { inTion: done, Tabur: 4 })
  // The unit price is a `p` with class "unit" and is left out, so that only the tags remain. The
  // pattern is open at its end because the footer's text goes on with the buttons.
  expect([text('footer'), [...document.querySelectorAll('p:not(.unit) > span')].map(tag => tag.textContent)])
    .toEqual([expect.stringMatching(/^总价￥150\/3天单价50\/天/), ['植保', '收割', '种植业']])
  await tap('去评价')
  expect([topPage(), emitted]).toMatchObject([
    { path: 'pages/appraise/newAppraise', query: { img: '/a.jpg', title: '摘苹果', cont: '青禾村', orderId: '7', type: '2', raisetype: 'raise' } }, [],
  ])
  // After the rating the button is gone, and the same card switches its unit from day to mu.
  await setProps({ inTion: { ...done, evaluationStateLive: 2, workloadUnit: 2 }, Tabur: 0 })
  expect([labels(), text('.unit')]).toEqual(['详情', '单价50/亩'])
})

// Each row first shows the order to the renter, then gives the mounted card the same order with
// another `createBy`, so the buttons must follow the changed props.
test.each([
  [HireState.unpaid, '详情 取消 去付款', '详情 取消'],
  [HireState.paid, '详情 取消 打电话', '详情 取消 打电话'],
  [HireState.arrived, '详情 打电话', '详情'],
  [HireState.done, '详情 确认完成', '详情'],
  [HireState.confirmed, '详情 去评价', '详情'],
  [HireState.cancelled, '详情 删除', '详情 删除'],
  [HireState.refundAsked, '详情', '详情'],
])('a hire order in state %s shows the renter the buttons %s and the owner %s', async (orderStatus, renter, owner) => {
  const setProps = mountCard(scheduling, { objData: { createBy: '1', orderStatus, evaluationStatus: 1 } })
  expect(labels()).toBe(renter)
  await setProps({ objData: { createBy: '2', orderStatus, evaluationStatus: 1 } })
  expect(labels()).toBe(owner)
})

test.each([
  [HireState.unpaid, 'renter'],
  [HireState.paid, 'owner'],
  [HireState.arrived, 'owner'],
  [HireState.done, 'renter'],
  [HireState.confirmed, 'nobody'],
  [HireState.refundAsked, 'owner'],
])('a hire order in state %s is marked as waiting for the %s', async (orderStatus, who) => {
  const setProps = mountCard(scheduling, { objData: { createBy: '1', orderStatus } })
  // `.due` appears only for the side that has to act next. For "nobody" both checks expect it to
  // be missing.
  expect(text('.due') !== undefined).toBe(who === 'renter')
  await setProps({ objData: { createBy: '2', orderStatus } })
  expect(text('.due') !== undefined).toBe(who === 'owner')
})

test.each([
  [HireState.unpaid, '去付款', ['jumpDetail']],
  [HireState.unpaid, '取消', ['clickFun', 1]],
  [HireState.paid, '打电话', ['clickFun', 2]],
  [HireState.cancelled, '删除', ['clickFun', 3]],
  [HireState.done, '确认完成', ['sureFinishFun']],
])('on a hire order in state %s a tap on %s emits an event to the page', async (orderStatus, target, [event, ...rest]) => {
  const objData = { createBy: '1', orderStatus }
  mountCard(scheduling, { objData })
  await tap(target)
  // The events carry the whole order; `clickFun` adds a number that tells its buttons apart.
  expect(emitted).toEqual([[event, objData, ...rest]])
})

test('the rating page of a hire order gets the machine\'s first picture', async () => {
  // The hire order's `id` becomes `orderId` in the query, and "/a.jpg,/b.jpg" is cut to "/a.jpg".
  mountCard(scheduling, { objData: { id: '7', createBy: '1', orderStatus: HireState.confirmed, hostPicture: '/a.jpg,/b.jpg', machineryName: '收割机' } })
  await tap('去评价')
  expect([topPage(), emitted]).toMatchObject([{ path: 'pages/appraise/newAppraise', query: { img: '/a.jpg', title: '收割机', orderId: '7', type: '3' } }, []])
})
