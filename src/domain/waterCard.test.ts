/*
 * Pins the texts for payment channels and recharge states, including the fallbacks for unknown
 * codes, and the sum of the paid recharges.
 */
import { expect, test } from 'vitest'
import { payWayText, type Recharge, rechargeStateText, rechargeTotal } from './waterCard'

test.each([
  [1, '微信支付'], [2, '支付宝'], [3, '银行卡'], [4, '现金支付'], [5, '未知方式'], [null, '未知方式'],
])('the payment channel %s is shown as %s', (way, text) => expect(payWayText(way)).toBe(text))

test.each([
  [null, '充值成功'], [1, '充值成功'], [2, '处理中'], [3, '充值失败'], [4, '未知状态'],
])('a recharge in state %s is shown as %s', (orderStatus, text) => expect(rechargeStateText({ orderStatus })).toBe(text))

test('the total only contains successful recharges, without rounding errors', () => {
  // Only 0.10, 0.20 (no state counts as paid) and the empty sum, worth 0, are added; plain
  // floating-point addition would give 0.30000000000000004 and fail `toBe`.
  const recharges: Pick<Recharge, 'money' | 'orderStatus'>[] = [
    { money: '0.10', orderStatus: 1 }, { money: '0.20', orderStatus: null }, { money: '5.00', orderStatus: 2 },
    { money: '7.00', orderStatus: 3 }, { money: '', orderStatus: 1 },
  ]
  expect(rechargeTotal(recharges)).toBe(0.3)
})
