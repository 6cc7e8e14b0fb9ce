/*
 * Checks the page of a single supply order for both sides: each row of the main table compares the
 * state text, the buyer's buttons and the seller's button of one order. The rows use plain numbers
 * for order and case states, and two small builders fill in the other fields. Separate tests cover
 * the shop's owner as viewer, the masking of phone numbers and the query for the parcel's route.
 */
import { expect, test } from 'vitest'
import { buyerActions, hiddenPhone, parcelOf, shopAction } from './purchaseDetail'
import { purchaseDetailText } from './purchaseTexts'
import type { SupplyOrderInfo } from './supplyOrder'

const owner = '4'
const express = { deliveryType: 1 }
const pickup = { deliveryType: 2 }
/**
 * A received order goes by its after-sales case only if `afterId` isn't empty; the status alone
 * doesn't count.
 */
const opened = { afterId: '9' }
/**
 * Later spreads win, so `more` can replace the delivery, the open rating or the owner, as `{
 * evaluationStatus: null }` does with the rating.
 */
const order = (agriculturalOrderStatus: number, more: object = express) =>
  ({ agriculturalOrderStatus, evaluationStatus: 1, createBy: owner, ...express, ...more }) as SupplyOrderInfo
const during = (afterSalesStatus: number, more: object = {}) => ({ ...express, afterSalesStatus, ...more })

test.each([
  [1, express, '待付款', '联系商家 取消订单 去付款'],
  [2, express, '待发货', '联系商家 申请售后', '发货'],
  [2, pickup, '待发货', '联系商家 申请售后', '发货'],

  [3, express, '待收货', '申请退款 联系商家 确认收货', '修改包裹'],
  [3, during(null as never), '待收货', '申请退款 联系商家 确认收货', '修改包裹'],
  [3, during(1), '已发货,售后中', '联系商家', '修改包裹'],
  [3, during(2), '待退款', '联系商家 钱款去向', '修改包裹'],
  [3, during(2, { platformIntervention: 2 }), '待上传物流单号', '联系商家', '修改包裹'],
  [3, during(3), '商家驳回退款', '联系商家 售后详情', '修改包裹'],
  [3, during(4), '待商家处理', '联系商家 申请售后 立即评价', '修改包裹'],
  [3, during(5), '退款成功', '联系商家 钱款去向', '修改包裹'],
  [3, during(6), '待收货', '', '修改包裹'],
  [3, during(7), '已发货，平台处理中', '联系商家 售后详情', '修改包裹'],
  [3, during(9), '平台通过,待退款', '联系商家 钱款去向', '修改包裹'],
  [3, during(10), '已完结', '联系商家 再来一单 删除', '修改包裹'],
  [3, during(11), '退款成功', '联系商家', '修改包裹'],
  [3, pickup, '待到店使用', '再来一单 申请退款 去使用'],

  [4, express, '待评价', '查看物流 申请退款 立即评价'],
  [4, { evaluationStatus: 2 }, '已评价', '查看物流 再来一单 申请退款 联系商家'],
  [4, { evaluationStatus: null }, '已完成', '查看物流 申请退款 立即评价'],
  [4, during(1, opened), '待商家处理', '联系商家'],
  [4, during(2, opened), '待上传物流单号', '联系商家'],
  [4, during(3, opened), '商家驳回退货', '联系商家 售后详情'],
  [4, during(10, opened), '已完结', '联系商家'],
  [4, during(5, opened), '', '联系商家'],

  [5, during(1), '已发货,售后中', '联系商家 钱款去向 删除'],
  [5, during(2), '待上传物流单号', '联系商家 删除'],
  [5, during(3), '', '联系商家 删除'],
  [6, express, '已取消', '联系商家 再来一单 删除'],
  [7, express, '退款成功', ''],
  [9, express, '', ''],
  [10, during(1), '退款成功', '联系商家 钱款去向 删除'],
  [10, pickup, '退款成功', '再来一单 删除'],
  [11, pickup, '待评价', '再来一单 立即评价'],
  [11, { ...pickup, evaluationStatus: 2 }, '已完成', '再来一单'],
  [11, express, '待评价', ''],
])('an order in state %i with %j shows the state "%s", and the buyer\'s buttons "%s"', (state, more, text, actions, ofShop?: string) => {
  const shown = order(state, more)
  // The viewer '1' isn't the owner '4', so the button that confirms the receipt can appear. Rows
  // without a fifth value leave `ofShop` undefined, which is what `shopAction` returns when the
  // seller has no button.
  expect([purchaseDetailText(shown), buyerActions(shown, '1').join(' '), shopAction(shown)]).toEqual([text, actions, ofShop])
})

test('a shop\'s owner can\'t confirm the receipt of an order from this shop', () => {
  expect(buyerActions(order(3), owner)).toEqual(['申请退款', '联系商家'])
})

// The hyphen counts towards the length: landline numbers of 12 and 13 characters pass, while 14 is
// too long and 10 too short.
test.each([
  ['13800000001', '138****0001'],
  ['0530-1234567', '053****4567'],
  ['0530-12345678', '053****5678'],
  ['0530-123456789', '无效的手机号码'],
  ['1380000000', '无效的手机号码'],
  [null, '无效的手机号码'],
])('the phone %s shows as %s', (phone, shown) => expect(hiddenPhone(phone)).toBe(shown))

test('the parcel\'s route can be opened without a receiver and a shop address', () => {
  expect(parcelOf('7', order(3, { trackingNumber: '73', logisticsCompany: '中通快递' }))).toMatchObject({ id: '7', orderId: '73', comCode: '中通快递', merAddress: '' })
})
