import { expect, it } from 'vitest'
import { sumToPay } from './checkout'
import { shareOut } from './money'

const amount = (couponAmount: number) => ({ id: '1', couponType: '满减券', couponAmount })
const rate = (discountRate: number) => ({ id: '1', couponType: '折扣券', discountRate })

it.each([
  [25, 0, undefined, 25],
  [25, 8, undefined, 33],
  [25, 0, amount(30), 0.01],
  [25, 8, amount(30), 8],
  [17.3, 0, amount(6.1), 11.2],
  [25, 8, rate(8), 28],
  [0.67, 0, rate(5), 0.34],
])('goods for %s with %s postage and the coupon %o cost %s', (goods, postage, coupon, sum) => {
  expect(sumToPay(goods, postage, coupon)).toBe(sum)
})

it('deals a sum out to the last fen', () => {
  expect(shareOut(10, [1, 1, 1])).toEqual([3.33, 3.34, 3.33])
  expect(shareOut(0.01, [30, 70])).toEqual([0, 0.01])
  expect(shareOut(8, [0, 0])).toEqual([4, 4])
})
