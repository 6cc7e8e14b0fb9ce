import { randomBytes } from 'node:crypto'
import { addUp } from '../../src/domain/money'
import type { Channel } from '../../src/domain/payChannel'
import { on, onExternal, refuse } from '../core/on'
import type { Database } from '../core/database'
import { refundOf } from '../rules/ledger'
import { channelFlags, payableOf, receiveMoney } from '../rules/payments'
import type { Due, Trade } from '../seed/payments'
import { channelsOf } from '../seed/settleIns'
import type { User } from '../seed/users'

on('GET sys/common/getEntryStatus', ({ data, db }) => channelFlags(channelsOf(db, data.userId)))

const sumOf = (dues: Due[]) => addUp(...dues.map(one => one.amount))

function beginTrade(db: Database, user: User, type: unknown, channel: Channel, ids: string[], agreed?: unknown): Trade {
  const dues = payableOf(type).due({ db, user, ids })
  if (agreed !== undefined && Number(agreed) !== sumOf(dues)) refuse('金额已变化，请返回重新付款')
  const trade: Trade = { key: randomBytes(16).toString('hex'), channel, payer: user.id, type: String(type), ids, dues, state: 'open' }
  db.trades.unshift(trade)
  return trade
}

const idsIn = (joined: unknown) => String(joined ?? '').split(',').filter(Boolean)

for (const records of ['agricultural_material_order/agriculturalMaterialOrder', 'irrigation/waterCardRechargeOrder'] as const) {
  on(`GET ${records}/GetWeChatPayParameters`, ({ data, user, db }) => {
    const { key } = beginTrade(db, user, data.type, 'wx', [String(data.mainOrderId)])
    return {
      appId: 'wx0000000000000000', nonceStr: randomBytes(16).toString('hex'), prepay_id: key,
      timestamp: String(Math.floor(Date.now() / 1000)), signature: randomBytes(32).toString('hex'),
    }
  })
}

on('POST sys/alipay/appPay', ({ data, user, db }) => {
  const { key, ids, dues } = beginTrade(db, user, data.orderType, 'zfb', idsIn(data.orderNo), data.totalAmount ?? '')
  return new URLSearchParams({ method: 'alipay.trade.app.pay', out_trade_no: ids.join(), total_amount: sumOf(dues).toFixed(2), sign: key }).toString()
})

/** The payment service reports a payment, possibly more than once. */
function receivePayment(db: Database, key: unknown) {
  const trade = db.trades.find(one => one.key === key)
  if (trade?.state === 'open') receiveMoney(db, trade)
  return { paid: Boolean(trade) }
}

/** The payment services of the simulated phone, and where the key of a payment stands in the orders that they get. */
const services: Record<Channel, { name: string; keyIn: (order: any) => unknown }> = {
  wx: { name: 'wxpay', keyIn: order => order?.prepayid },
  zfb: { name: 'alipay', keyIn: order => new URLSearchParams(String(order)).get('sign') },
}
for (const { name, keyIn } of Object.values(services)) onExternal(`POST cashier/${name}`, ({ data, db }) => receivePayment(db, keyIn(data.order)))

/** The state of the user's payment for these ids: of a paid one if there is one, else of the latest. A full refund also returns the money. */
function tradeStateFor(db: Database, user: User, channel: Channel, ids: string[]): Trade['state'] {
  const tried = db.trades.filter(one => one.payer === user.id && one.channel === channel && ids.every(id => one.ids.includes(id)))
  const { state, dues } = tried.find(one => one.state === 'paid') ?? tried[0] ?? refuse('没有找到这笔付款')
  return dues.every(one => refundOf(db, one.orderId) === one.amount) ? 'returned' : state
}

on('GET wechat/wechatPayOrder/queryByOrderId', ({ data, user, db }) => {
  const state = tradeStateFor(db, user, 'wx', [String(data.id)])
  if (state === 'returned') refuse('订单已付款或已取消，这笔钱已原路退回')
  return state === 'paid' ? 'SUCCESS' : 'NOTPAY'
})

on('GET sys/alipay/appTradeQuery', ({ data, user, db }) =>
  ({ open: 'WAIT_BUYER_PAY', paid: 'TRADE_SUCCESS', returned: 'TRADE_CLOSED' })[tradeStateFor(db, user, 'zfb', idsIn(data.outTradeNo))])
