import { expect, test } from 'vitest'
import { billAmount, billSign, billState, billTag, billWay, yuanText } from './bill'

const sums = { payAmount: 1, collectAmount: 2, refundAmount: 3, drawalPrice: 4 }

test.each([
  ['paid', 'me', '', 1, '支出', '支付成功', '-', '支付成功'],
  ['revenue', 'other', '', 2, '余额变动', '已到账', '+', '已到账'],
  // On a withdrawal the user is the payer and the receiver
  ['withdrawal', 'me', '', 4, '余额变动', '已到账', '-', '已到账'],
  ['refund', 'me', 'Y', 3, '支出', '支付成功', '-', '支付成功'],
  ['refund', 'me', 'N', 3, '支出', '支付成功', '-', '已到账'],
  ['refund', 'other', 'Y', 2, '收入', '已到账', '+', '已到账'],
  ['gift', 'me', 'N', 2, '支出', '支付成功', undefined, '已到账'],
  ['gift', 'other', '', 2, '收入', '已到账', undefined, '已到账'],
])('a bill "%s" that %s paid (refunded by a shop: "%s") shows its sum, direction and result', (billStatus, payerId, isRefundMerchant, amount, way, tag, sign, state) => {
  const bill = { id: '7', createTime: '', billStatus, payerId, isRefundMerchant, ...sums }
  expect([billAmount, billWay, billTag, billSign, billState].map(read => read(bill, 'me'))).toEqual([amount, way, tag, sign, state])
})

test.each([[[12345], '123.45'], [[10], '0.1'], [['100', 1], '1.01'], [[0, 0], '--'], [[undefined, 5], '--']])('%j fen are %s yuan', (fen, yuan) => {
  expect(yuanText(...fen)).toBe(yuan)
})
