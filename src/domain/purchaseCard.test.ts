/*
 * Pins down what the card of a supply order shows: the state text and the buttons of each order
 * are checked together, so a row fails even if only one of them changes. A second table asks
 * `isDue` about the same order from both sides, which also tests the texts that the function
 * depends on. Rows hold just the fields that matter to their branch, and the test bodies add the
 * way of delivery. No row depends on another.
 */
import { expect, test } from 'vitest'
import { CaseState } from './afterSales'
import { isDue, purchaseButtons } from './purchaseCard'
import { purchaseText } from './purchaseTexts'
import { SupplyOrderState } from './supplyOrder'

/**
 * Here `refunded` is the state of the order. The case state of the same name is written
 * `CaseState.refunded` in the rows, since one name can't be bound twice.
 */
const { unpaid, paid, shipped, received, refundAsked, cancelled, refunded, settled, closed, pickedUp } = SupplyOrderState
const { asked, approved, rejected, sentBack, atPlatform, platformApproved, refundFailed } = CaseState

test.each([
  [{ agriculturalOrderStatus: unpaid }, '', '联系商家 取消订单 立即付款'],
  [{ agriculturalOrderStatus: paid }, '待发货', '联系商家 申请退款'],
  [{ agriculturalOrderStatus: shipped, afterSalesStatus: null }, '待收货', '联系商家 申请退款 确认收货'],
  [{ agriculturalOrderStatus: shipped, afterSalesStatus: asked }, '已发货,售后中', '联系商家'],
  [{ agriculturalOrderStatus: shipped, afterSalesStatus: approved }, '待退款', '联系商家 钱款去向'],
  [{ agriculturalOrderStatus: shipped, afterSalesStatus: approved, platformIntervention: 2 }, '待上传物流单号', '联系商家'],
  [{ agriculturalOrderStatus: shipped, afterSalesStatus: atPlatform }, '已发货，平台处理中', '联系商家 售后详情'],
  [{ agriculturalOrderStatus: shipped, afterSalesStatus: CaseState.refunded }, '退款成功', '联系商家 钱款去向'],
  [{ agriculturalOrderStatus: shipped, afterSalesStatus: platformApproved, platformIntervention: 2 }, '平台通过,待退款', '联系商家'],
  [{ agriculturalOrderStatus: shipped, afterSalesStatus: refundFailed }, '待收货', ''],
  [{ agriculturalOrderStatus: received, evaluationStatus: 1, afterId: '' }, '待评价', '物流详情 申请退款 评价'],
  [{ agriculturalOrderStatus: received, evaluationStatus: 2 }, '已评价', '物流详情 申请退款 联系商家 再来一单'],
  [{ agriculturalOrderStatus: received, evaluationStatus: 1, afterId: '7', afterSalesStatus: sentBack }, '待商家处理', '联系商家'],
  [{ agriculturalOrderStatus: received, evaluationStatus: 1, afterId: '7', afterSalesStatus: rejected }, '商家驳回退款', '联系商家 售后详情'],
  [{ agriculturalOrderStatus: refundAsked, afterSalesStatus: asked }, '待商家处理', '联系商家 钱款去向'],
  [{ agriculturalOrderStatus: cancelled }, '已取消', '联系商家 再来一单 删除'],
  [{ agriculturalOrderStatus: refunded }, '退款成功', '联系商家 再来一单'],
  [{ agriculturalOrderStatus: settled }, '', ''],
  [{ agriculturalOrderStatus: closed, trackingNumber: 'SF1' }, '交易关闭', '联系商家 删除'],
  [{ agriculturalOrderStatus: closed }, '未发货，退款成功', '联系商家 删除'],
  [{ deliveryType: 2, agriculturalOrderStatus: paid }, '', '联系商家 申请退款 去使用'],
  [{ deliveryType: 2, agriculturalOrderStatus: shipped }, '待使用', '申请退款 再来一单 去使用'],
  [{ deliveryType: 2, agriculturalOrderStatus: refundAsked, afterSalesStatus: asked }, '', '钱款去向'],
  [{ deliveryType: 2, agriculturalOrderStatus: closed }, '退款成功', '删除 再来一单'],
  [{ deliveryType: 2, agriculturalOrderStatus: pickedUp, evaluationStatus: 1 }, '待评价', '再来一单 评价 删除'],
  [{ deliveryType: 2, agriculturalOrderStatus: pickedUp, evaluationStatus: 2 }, '已完成', '再来一单 删除'],
])('the card of %o shows the state "%s" and the buttons "%s"', (order, text, buttons) => {
  // The default comes first so that a row's own `deliveryType` replaces it: with `{ deliveryType:
  // 2, agriculturalOrderStatus: paid }` the 2 stays, and the pickup branches are tested.
  const item = { deliveryType: 1, ...order }
  // Joined with spaces, the buttons are also compared in their order, and '' stands for an empty
  // list, as for a settled order.
  expect([purchaseText(item), purchaseButtons(item).join(' ')]).toEqual([text, buttons])
})

test.each([
  [{ agriculturalOrderStatus: unpaid }, 'buyer'],
  [{ agriculturalOrderStatus: paid }, 'shop'],
  [{ agriculturalOrderStatus: shipped }, 'nobody'],
  [{ agriculturalOrderStatus: shipped, deliveryType: 2 }, 'buyer'],
  [{ agriculturalOrderStatus: shipped, afterSalesStatus: asked }, 'shop'],
  [{ agriculturalOrderStatus: shipped, afterSalesStatus: approved, platformIntervention: 2 }, 'buyer'],
  [{ agriculturalOrderStatus: received, evaluationStatus: 1, afterId: '7', afterSalesStatus: sentBack }, 'shop'],
  [{ agriculturalOrderStatus: received, evaluationStatus: 1 }, 'nobody'],
  [{ agriculturalOrderStatus: cancelled }, 'nobody'],
])('the order %o waits for %s', (order, who) => {
  const item = { deliveryType: 1, ...order }
  // 'nobody' equals neither name, so it expects [false, false]. A shipped order with an approved
  // case and intervention 2 has the text '待上传物流单号' and must give [true, false].
  expect([isDue(item, true), isDue(item, false)]).toEqual([who === 'buyer', who === 'shop'])
})
