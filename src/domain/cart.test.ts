/*
 * Traces ticked lines through `sharedChannels` to `isPayable` and `whyUnpayable`, then checks
 * separately how `toggleTicked` changes the list of ids.
 */
import { expect, it } from 'vitest'
import { toggleTicked, isPayable, sharedChannels, whyUnpayable } from './cart'

/**
 * Both 0 and null stand for a refused channel, since only the flag 1 counts.
 */
const both = { wxpay: 1, aliPay: 1 }
const wx = { wxpay: 1, aliPay: null }
const ali = { wxpay: 0, aliPay: 1 }
const none = { wxpay: null, aliPay: 0 }

it.each([
  { ticked: [], payable: [both, wx, ali], why: '该店铺无法付款' },
  { ticked: [both, both], payable: [both, wx, ali], why: '该店铺无法付款' },
  { ticked: [both, wx], payable: [both, wx], why: '该店铺暂不支持支付宝支付' },
  { ticked: [ali, both], payable: [both, ali], why: '该店铺暂不支持微信支付' },
  { ticked: [ali, none], payable: [], why: '该店铺暂不支持微信支付' },
])('with $ticked ticked, only shops that share a payment channel can be ticked, too', ({ ticked, payable, why }) => {
  const open = sharedChannels(ticked)
  expect([both, wx, ali, none].filter(shop => isPayable(shop, open))).toEqual(payable)
  // Only the first closed channel is named, even when none is open.
  expect(whyUnpayable(open)).toBe(why)
})

// A partly ticked group is completed, not cleared.
it.each([
  [['b'], ['a', 'b', 'c'], ['b', 'a', 'c']],
  [['b', 'a', 'x', 'c'], ['a', 'b', 'c'], ['x']],
  [['a', 'b'], ['a'], ['b']],
])('with %j ticked, a tap on the checkbox of %j leaves %j ticked', (ticked, ids, after) => {
  expect(toggleTicked(ticked, ids)).toEqual(after)
})
