// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { appTradeQuery, merchantRefundAmount, queryByOrderId } from '@/api/payment'
import { PaidBy } from '@/domain/payChannel'
import { storage } from '@/kit'
import { Failed, Refused } from '@/kit/outcome'
import { updateMe } from '@/store/me'
import { expireLogin } from '@/store/session'
import { offerServiceCall } from '@/utils/offerServiceCall'
import { refundOrder } from './refund'

vi.mock('@/api/payment')
vi.mock('@/utils/offerServiceCall')

const bankReply = (ReturnCode: string) => JSON.stringify({ MSG: { Message: { TrxResponse: { ReturnCode, ErrorMessage: '没有可退的款项' } } } })
const order = { id: '7', totalOrderPrice: 200 }

beforeEach(() => {
  storage.clear()
  vi.resetAllMocks()
  vi.mocked(queryByOrderId).mockResolvedValue('SUCCESS')
  updateMe({ id: '1', token: 'T' })
})

it('a refunded order is not refunded again if the login expires before it is cancelled', async () => {
  vi.mocked(merchantRefundAmount).mockResolvedValue(bankReply('0000'))
  expect(await refundOrder('AgrMachine', order)).toBe(true)
  expireLogin()
  expect(await refundOrder('AgrMachine', order)).toBe(true)
  expect(merchantRefundAmount).toHaveBeenCalledTimes(1)
})

it('a refusal alone needs no call', async () => {
  vi.mocked(merchantRefundAmount).mockResolvedValue(bankReply('2308'))
  for (let tap = 0; tap < 2; tap++) expect(await refundOrder('AgrMachine', order)).toBe(false)
  expect(offerServiceCall).not.toHaveBeenCalled()
})

it.each([
  ['with Alipay, and the money is back', PaidBy.alipay, 'TRADE_CLOSED', 'NOTPAY', true, 1, 0],
  ['with Alipay, and the money is not back', PaidBy.alipay, 'TRADE_SUCCESS', 'NOTPAY', false, 2, 1],
  ['with WeChat, and the money is back', undefined, 'WAIT_BUYER_PAY', 'REFUND', true, 1, 0],
  // An earlier payment with Alipay may have been given up, and is closed as well
  ['with WeChat, and the money is not back', undefined, 'TRADE_CLOSED', 'SUCCESS', false, 2, 1],
])('after the answer to a refund was lost: the order was paid %s', async (_, payWay, atAlipay, atWechat, isRefunded, requests, calls) => {
  vi.mocked(appTradeQuery).mockResolvedValue(atAlipay)
  vi.mocked(queryByOrderId).mockResolvedValue(atWechat)
  vi.mocked(merchantRefundAmount).mockRejectedValueOnce(new Failed()).mockResolvedValue(bankReply('2308'))
  await expect(refundOrder('AgrMachine', { ...order, payWay })).rejects.toThrow(Failed)
  expect(await refundOrder('AgrMachine', { ...order, payWay })).toBe(isRefunded)
  expect(merchantRefundAmount).toHaveBeenCalledTimes(requests)
  expect(offerServiceCall).toHaveBeenCalledTimes(calls)
})

it('a refusal without a message is no refund either', async () => {
  vi.mocked(merchantRefundAmount).mockRejectedValueOnce(new Failed()).mockRejectedValueOnce(new Refused())
  await expect(refundOrder('AgrMachine', order)).rejects.toThrow(Failed)
  expect(await refundOrder('AgrMachine', order)).toBe(false)
  expect(offerServiceCall).toHaveBeenCalledTimes(1)
})
