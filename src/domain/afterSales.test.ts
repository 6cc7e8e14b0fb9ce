import { expect, test } from 'vitest'
import { type AfterSalesCase, canWithdraw, caseButtons, caseHeadline, caseSteps, caseText, isRefundedAtOnce, isTurnedDown, objectionTo, Progress, WorkStatus } from './afterSales'
import { OrderKind } from './orderKind'

const one = (afterSalesStatus: number, more: Partial<Record<keyof AfterSalesCase, unknown>> = {}) =>
  ({ afterSalesStatus, afterSalesType: 1, refundStatus: 1, orderType: OrderKind.supply, ...more }) as AfterSalesCase
const sent = { returnTrackingNumber: 'SF1' }
const toPlatform = { platformIntervention: 2 }
const paidBack = { refundStatus: 2 }
const onHire = { orderType: OrderKind.hire }
// Any other kind is farm work
const onWork = { orderType: 7 }

test.each([
  [one(1), '用户提交申请，待商家处理', '撤销售后 qx 物流单号 xq'],
  [one(2), '审核通过', '删除 sc 售后详情 xq'],
  [one(2, toPlatform), '待上传物流单号', '撤销售后 qx 物流单号 xq'],
  [one(3), '商家已驳回', '撤销售后 qx 联系商家 lx 申请平台介入 pt'],
  [one(3, sent), '商家已驳回退款', '售后详情 xq 联系商家 lx 申请平台介入 pt'],
  [one(4), '用户提交,申请待商家处理', '撤销售后 qx 退货物流 xq'],
  [one(4, sent), '待商家处理', '撤销售后 qx 退货物流 xq'],
  [one(5), '退款成功', '删除 sc 售后详情 xq'],
  [one(5, { afterSalesType: 2 }), '退货退款，退款成功', '删除 sc 售后详情 xq'],
  [one(6), '退款失败', ''],
  [one(7), '平台处理中', '联系商家 lx 撤销售后 qx'],
  [one(7, sent), '已发货,平台处理中', '联系商家 lx 详情售后 xq'],
  [one(10), '已完结，平台已驳回', '删除 sc 售后详情 xq'],
  [one(11), '已发货，退款成功', '删除 sc 售后详情 xq'],
  [one(1, onWork), '已提交申请，待处理', '撤销售后 qx 售后详情 xq'],
  [one(2, { ...onWork, ...paidBack }), '款项已到账', '删除 sc 售后详情 xq'],
  [one(3, onWork), '申请没有通过', '删除 sc 售后详情 xq'],
  [one(1, onHire), '用户提交申请，待商家处理', '撤销售后 qx 售后详情 xq'],
  [{}, '', ''],
])('the card of a case shows its state and its buttons: %o', (shown, text, buttons) => {
  expect([caseText(shown), caseButtons(shown).flat().join(' ')]).toEqual([text, buttons])
})

test.each([
  [one(1), false], [one(3), true], [one(5, paidBack), false], [one(6, { refundStatus: '3' }), true], [one(10), true], [one(12, paidBack), false],
])('the claimed sum of a rejected or failed case is no refund: %o', (shown, expected) => {
  expect(isTurnedDown(shown)).toBe(expected)
})

const { supply, hire } = OrderKind
const work = 7 as OrderKind
test.each([
  // A refund for a machine
  [1, hire, one(1), '服务单已申请成功，|商家审核|商家审核'],
  [1, hire, one(2), '|商家审核，待退款|商家审核'],
  [1, hire, one(2, paidBack), '商家确认，退款已返回您的帐户||完成'],
  [1, hire, one(3), '申请没有通过，订单照旧||完成'],
  // A worker's pay, or a refund for farm work
  [1, work, one(1), '服务单已申请成功，|待审核|商家审核'],
  [1, work, one(2), '申请已通过，|款项即将到账|商家审核'],
  [1, work, one(2, paidBack), '申请已通过，款项已到账||完成'],
  [1, work, one(3), '申请没有通过，订单照旧||完成'],
  // A refund for goods
  [1, supply, one(1), '服务单已申请成功，|待商家审核|商家审核'],
  [1, supply, one(2), '商家已审核，|退款中|商家审核'],
  [1, supply, one(2, paidBack), '商家确认，退款已返回您的帐户||完成'],
  [1, supply, one(3), '商家驳回||完成'],
  [1, supply, one(5, paidBack), '退款成功，退款已返回您的帐户||完成'],
  [1, supply, one(6, { refundStatus: '3' }), '退款失败||完成'],
  [1, supply, one(7), undefined],
  [1, supply, one(9), '平台已通过，退款已返回您的帐户||完成'],
  [1, supply, one(11, paidBack), '已完成，退款已返回您的帐户||完成'],
  // Goods that go back
  [2, supply, one(1), '服务单已申请成功，|商家审核|商家审核'],
  [2, supply, one(2), '商家审核通过，等待您|寄回货物|商家审核'],
  [2, supply, one(3), '||寄回货物'],
  [2, supply, one(4, sent), '您已寄回货物，等待|商家处理|寄回货物'],
  [2, supply, one(5, paidBack), '商家确认，退款已返回您的帐户||寄回货物'],
  [2, supply, one(5), '已完成，退款已返回您的帐户||完成'],
  [2, supply, one(6, { refundStatus: 3 }), '退款失败||寄回货物'],
  [2, supply, one(10), '已完结，平台驳回||寄回货物'],
  [3, supply, one(10), '商家审核通过，等待您|寄回货物|商家审核'],
])('a case of type %i on an order of kind %i has its headline and step: %o', (type, kind, shown, expected) => {
  const headline = caseHeadline(shown, type, kind)
  expect(headline && Object.values(headline).join('|')).toBe(expected)
  if (headline) expect(caseSteps(type === 1)).toContain(headline.step)
})

test.each([
  [supply, one(2), true],
  [supply, one(2, paidBack), false],
  [supply, one(3), false],
  [hire, one(1), true],
  [hire, one(2), false],
])('a case on an order of kind %i can be withdrawn until it is settled: %o', (kind, shown, expected) => {
  expect(canWithdraw(shown, kind)).toBe(expected)
})

const { paid, arrived, done, confirmed } = Progress
const { notBegun, underWay, finished } = WorkStatus
test.each<[string, Progress, WorkStatus | 0, string]>([
  ['pay', paid, finished, '还没有确认到达'],
  ['pay', arrived, finished, '还没有确认完工'],
  ['pay', done, finished, ''],
  ['pay', done, notBegun, '申请里选的是“未开工”'],
  ['refund', paid, notBegun, ''],
  ['refund', paid, 0, ''],
  ['refund', paid, underWay, '申请里说已经开工'],
  ['refund', arrived, notBegun, '已经确认到达'],
  ['refund', done, notBegun, '已经确认完工'],
  ['refund', confirmed, notBegun, '已经确认完成'],
])('a claim for %s on work that has come to step %i, and in the claimant\'s words to %i, meets "%s"', (claim, progress, said, objection) => {
  expect(objectionTo(claim === 'pay', progress, said)).toBe(objection)
})

test.each([
  [2, 1, true], [2, 2, true], [3, 1, false], [3, 2, true], [4, 2, false],
])('an order in state %i, delivered in way %i, is refunded at once: %s', (agriculturalOrderStatus, deliveryType, expected) => {
  expect(isRefundedAtOnce({ agriculturalOrderStatus, deliveryType })).toBe(expected)
})
