import { expect, it } from 'vitest'
import { byShop, orderBodies, postageTotal, sumToPay, writtenSum } from './checkout'
import { isTooEarly } from './coupon'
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

it.each([
  [25, 0, undefined, '25.00'],
  [25, 0, amount(30), '0.01'],
  [25, 8, rate(8), '28'],
  [25, 8.5, amount(30), '8.5'],
  [0, 8, undefined, ''],
])('goods for %s with %s postage and the coupon %o read %s', (goods, postage, coupon, text) => {
  expect(writtenSum(goods, postage, coupon)).toBe(text)
})

it.each([
  [[8, '2.5', undefined], 10.5],
  [[8, 'false'], 0],
])('postage of %o comes to %s', (postage, total) => {
  expect(postageTotal(postage)).toBe(total)
})

it.each([
  ['2026-12-23 00:00:00', false],
  ['2026-12-24', true],
  [undefined, false],
])('a coupon from %s on is too early on 23 December: %s', (writeOffStart, early) => {
  expect(isTooEarly({ id: '1', writeOffStart }, '2026-12-23')).toBe(early)
})

const line = (name: string, more: object) => ({
  amId: `${name} id`, specificationNo: `${name} form`, agriculturalMaterialName: name, agriculturalMaterialsPhoto: '', formName: '',
  specificationUnitPrice: 10, purchaseQuantity: 3, ...more,
})
const lines = [
  line('尿素', { businessLicenseName: '桂芳农资店', yearEmployment: 3.7, expressFee: 5, userId: '4' }),
  line('大蒜', { specificationNo: '', specId: '大蒜 form', userId: '8' }),
  line('地膜', { businessLicenseName: '桂芳农资店', userId: '4' }),
]

it('lines of one shop stand together, and a private seller has no shop', () => {
  expect(byShop(lines)).toEqual([
    { name: '桂芳农资店', years: 3, lines: [lines[0], lines[2]] },
    { name: '', years: NaN, lines: [lines[1]] },
  ])
})

const order = {
  createBy: '1', lines, postage: [8, 0, undefined], goods: 95, note: '放门口',
  address: { id: '7', createBy: '1', cargoReceiver: '赵春生', contactInformation: '13800000001', area: '山东省-菏泽市-牡丹区', detailedAddress: '青禾村', defaultAddress: 1 },
}

it('each line is ordered by itself, from its own seller; the first one carries the note', () => {
  expect(orderBodies(order)).toMatchObject([
    { specificationNo: '尿素 form', totalOrderPrice: 35, mainOrderPrice: 95, freight: 8, sellerId: '4', orderNotes: '放门口', couponType: '1', couponAmount: 0, addressNumber: '7' },
    { specificationNo: '大蒜 form', totalOrderPrice: 30, freight: 0, sellerId: '8', orderNotes: undefined },
    { totalOrderPrice: 30, freight: undefined, sellerId: '4' },
  ])
  expect(orderBodies({ ...order, sellerId: '9' }).map(one => one.sellerId)).toEqual(['9', '9', '9'])
})

it('a share off lowers every line, an amount off none', () => {
  const held = { activityId: '2', couRecId: '3' }
  expect(orderBodies({ ...order, coupon: { ...rate(8.5), ...held } })[0]).toMatchObject({
    couponType: '2', discount: 8.5, totalOrderPrice: '25.50', couponId: '1', activityId: '2', couponRecId: '3', couponAmount: 0,
  })
  expect(orderBodies({ ...order, coupon: amount(20) })[0]).toMatchObject({ couponType: '1', totalOrderPrice: 35, couponAmount: 20 })
})
