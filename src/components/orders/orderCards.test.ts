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

vi.useFakeTimers({ now: new Date('2026-03-05T08:29:00+08:00') })

let app: App
const emitted: unknown[][] = []
const events = [
  'jumpCompany', 'jumpDetailTra', 'clickBtn', 'receiver', 'detail', 'refuse', 'helpAgree', 'payment', 'finish', 'back', 'arrived', 'finishOrder',
  'jumpDetail', 'clickFun', 'sureFinishFun',
]

/** Puts a card on a page; answers how to hand it something else. */
function place(card: Component, props: object = {}) {
  document.body.innerHTML = '<div id="app"></div>'
  const given = shallowRef(props)
  const heard = Object.fromEntries(events.map(name => [`on${name[0]!.toUpperCase()}${name.slice(1)}`, (...args: unknown[]) => emitted.push([name, ...args])]))
  app = createApp(defineComponent(() => {
    providePage(openPages.value[0]!)
    return () => h(card, { ...given.value, ...heard })
  }))
  app.mount('#app')
  return (next: object) => {
    given.value = next
    return nextTick()
  }
}
const wait = (milliseconds = 20) => vi.advanceTimersByTimeAsync(milliseconds)
const text = (selector: string) => document.querySelector(selector)?.textContent?.trim()
const labels = () => [...document.querySelectorAll('footer button')].map(one => one.textContent!.trim()).join(' ')
async function tap(what: string) {
  // A card hears only taps that are younger than itself
  await wait()
  const button = [...document.querySelectorAll<HTMLElement>('button')].find(one => one.textContent!.trim() === what)
  ;(button ?? document.querySelector<HTMLElement>(what)!).click()
  await wait()
}
const address = () => openPages.value.at(-1)!

beforeEach(async () => {
  emitted.length = 0
  updateMe({ id: '1' })
  reLaunch('/pages/order/order')
  await wait()
})
afterEach(() => app.unmount())

test.each([[trading], [idCard], [Order], [scheduling]])('a card without an order draws all the same', card => {
  const warned = vi.spyOn(console, 'warn')
  place(card)
  expect(document.querySelector('.record-card')!.textContent).not.toMatch(/undefined|NaN/)
  expect(warned).not.toHaveBeenCalled()
})

const bought = {
  orderId: '7', userId: '4', createBy: '1', deliveryType: 1, businessLicenseName: '农资店', agriculturalMaterialName: '尿素', agriculturalMaterialId: '70',
  formName: '袋', specificationImage: '/a.jpg,/b.jpg', trackingNumber: 'SF1', logisticsCompany: '顺丰', merAddress: '山东省菏泽市中华路',
  createTime: '2026-03-05 08:00:00', createOrderTime: '2026-03-05 08:00', totalOrderPrice: 90, context: '【菏泽市】已到达',
}

test('the time of an unpaid order runs out once, and starts anew for the next order in the same card', async () => {
  const unpaid = { ...bought, agriculturalOrderStatus: SupplyOrderState.unpaid }
  const hand = place(trading, { items: unpaid })
  await wait(1000)
  expect(text('.state')).toBe('0\u00a0分58\u00a0秒后取消')
  await wait(60_000)
  expect([text('.state'), emitted]).toEqual(['0\u00a0分0\u00a0秒后取消', [['clickBtn', unpaid, 15]]])

  await hand({ items: { ...unpaid } })
  await wait(5000)
  expect(emitted).toHaveLength(1)

  await hand({ items: { ...unpaid, orderId: '8', createTime: '2026-03-05 08:30:00' } })
  await wait(1000)
  expect(text('.state')).toMatch(/^29\u00a0分/)
})

const { paid, shipped, received, cancelled } = SupplyOrderState
test.each([
  ['header', shipped, ['jumpCompany']],
  ['.head', shipped, ['jumpDetailTra']],
  ['确认收货', shipped, ['clickBtn', 3]],
  ['申请退款', shipped, ['clickBtn', 11]],
  ['删除', cancelled, ['clickBtn', 14]],
])('a tap on %s of a purchase in state %s tells the page', async (what, agriculturalOrderStatus, [event, ...rest]) => {
  const items = { ...bought, agriculturalOrderStatus }
  place(trading, { items })
  await tap(what as string)
  expect(emitted).toEqual([[event, items, ...rest]])
})

test.each([
  ['申请退款', paid, 'pages/mine/sales/sales', { orderId: '7', deliveryType: '1' }],
  ['【菏泽市】已到达', shipped, 'pages/order/logistics', { id: '7', orderId: 'SF1', comCode: '顺丰', toUser: '4', orderStatus: '3', merAddress: '山东省' }],
  ['评价', received, 'pages/appraise/newAppraise', { img: '/a.jpg', title: '尿素', cont: '袋', orderId: '7', type: '1' }],
  ['再来一单', cancelled, 'pages/agricultural-machinery-details/agricultural-machinery-details', { type: '1', id: '70' }],
])('%s on a purchase in state %s opens its page', async (what, agriculturalOrderStatus, path, query) => {
  place(trading, { items: { ...bought, evaluationStatus: 1, agriculturalOrderStatus } })
  await tap(what)
  expect([address(), emitted]).toMatchObject([{ path, query }, []])
})

test('somebody else\'s purchase has neither buttons nor a time, and what cost nothing shows a plain 0', () => {
  place(trading, { items: { ...bought, createBy: '2', totalOrderPrice: '', agriculturalOrderStatus: paid } })
  expect([text('footer'), text('.sum')]).toEqual([undefined, '实付款￥0'])
})

test.each([
  ['对方已报名，待同意', '详情 拒绝 同意', '拒绝', 'refuse'],
  ['对方已报名，待同意', '详情 拒绝 同意', '同意', 'helpAgree'],
  ['已同意，等待您的付款', '详情 去付款', '去付款', 'payment'],
  ['对方已完成，等待您的确认', '详情 确认完成', '确认完成', 'finish'],
  ['已取消', '详情', '详情', 'receiver'],
  ['已取消', '详情', '.work button', 'detail'],
])('a worker in state %s offers %s, and %s tells the publisher\'s page', async (workingCondition, buttons, what, event) => {
  place(idCard, { list: { workingCondition, workQuotation: '60.00', workloadMu: '2.5' } })
  expect([labels(), text('.fact')]).toEqual([buttons, '总价￥150/2.5亩'])
  await tap(what)
  expect(emitted).toEqual([[event]])
})

const job = {
  orderId: '7', workTitle: '摘苹果', chineseAddress: '青禾村', workQuotation: 50, workloadMu: 3, workloadUnit: 1, evaluationStateLive: 1,
  industryProfession: '0002,0009', industryRequired: '1', workPhoto: '/a.jpg,/b.jpg',
}

test.each([
  ['对方邀请，等您同意', '详情 立即同意', '立即同意', 'back'],
  ['是否到达', '详情 我已到达', '我已到达', 'arrived'],
  ['正在工作中', '详情 完成工作', '完成工作', 'finishOrder'],
])('a job in state %s offers %s, and %s tells the worker\'s page', async (workingCondition, buttons, what, event) => {
  place(Order, { inTion: { ...job, workingCondition } })
  expect(labels()).toBe(buttons)
  await tap(what)
  expect(emitted).toEqual([[event]])
})

test('a job tells its price by the day or the mu, and is rated once, with the tab from which the worker comes', async () => {
  const done = { ...job, workingCondition: '已完成' }
  const hand = place(Order, { inTion: done, Tabur: 4 })
  expect([text('footer'), [...document.querySelectorAll('p:not(.unit) > span')].map(tag => tag.textContent)])
    .toEqual([expect.stringMatching(/^总价￥150\/3天单价50\/天/), ['植保', '收割', '种植业']])
  await tap('去评价')
  expect([address(), emitted]).toMatchObject([
    { path: 'pages/appraise/newAppraise', query: { img: '/a.jpg', title: '摘苹果', cont: '青禾村', orderId: '7', type: '2', raisetype: 'raise' } }, [],
  ])
  await hand({ inTion: { ...done, evaluationStateLive: 2, workloadUnit: 2 }, Tabur: 0 })
  expect([labels(), text('.unit')]).toEqual(['详情', '单价50/亩'])
})

test.each([
  [HireState.unpaid, '详情 取消 去付款', '详情 取消'],
  [HireState.paid, '详情 取消 打电话', '详情 取消 打电话'],
  [HireState.arrived, '详情 打电话', '详情'],
  [HireState.done, '详情 确认完成', '详情'],
  [HireState.confirmed, '详情 去评价', '详情'],
  [HireState.cancelled, '详情 删除', '详情 删除'],
  [HireState.refundAsked, '详情', '详情'],
])('a hire in state %s offers the renter %s and the owner %s', async (orderStatus, renter, owner) => {
  const hand = place(scheduling, { objData: { createBy: '1', orderStatus, evaluationStatus: 1 } })
  expect(labels()).toBe(renter)
  await hand({ objData: { createBy: '2', orderStatus, evaluationStatus: 1 } })
  expect(labels()).toBe(owner)
})

test.each([
  [HireState.unpaid, '去付款', ['jumpDetail']],
  [HireState.unpaid, '取消', ['clickFun', 1]],
  [HireState.paid, '打电话', ['clickFun', 2]],
  [HireState.cancelled, '删除', ['clickFun', 3]],
  [HireState.done, '确认完成', ['sureFinishFun']],
])('of a hire in state %s, %s tells the page', async (orderStatus, what, [event, ...rest]) => {
  const objData = { createBy: '1', orderStatus }
  place(scheduling, { objData })
  await tap(what)
  expect(emitted).toEqual([[event, objData, ...rest]])
})

test('a hire is rated with its first picture', async () => {
  place(scheduling, { objData: { id: '7', createBy: '1', orderStatus: HireState.confirmed, hostPicture: '/a.jpg,/b.jpg', machineryName: '收割机' } })
  await tap('去评价')
  expect([address(), emitted]).toMatchObject([{ path: 'pages/appraise/newAppraise', query: { img: '/a.jpg', title: '收割机', orderId: '7', type: '3' } }, []])
})
