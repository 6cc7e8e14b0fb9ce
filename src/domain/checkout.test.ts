/*
 * Follows a purchase from its price to the request bodies: totals with postage and coupon, the
 * choice of a coupon, grouping by shop, and one order for each line. The price tests build coupons
 * with `amount` and `rate`, while the order tests share `lines` and `order`. `updateLine` and
 * `orderBodies` meet at the end, where a line set to quantity 0 has to drop out.
 */
import { describe, expect, it } from 'vitest'
import { byShop, couponOff, orderBodies, postageTotal, updateLine, sumToPay, sumText } from './checkout'
import { bestCoupon, couponDiscount, isTooEarly } from './coupon'
import { type CarriedSupply, type OfferedSupply, updateCarriedSupplies } from './hireOrder'
import { addUp, splitSum } from './money'
import { SupplyState } from './supply'

const amount = (couponAmount: number) => ({ id: '1', couponType: '满减券', couponAmount })
const rate = (discountRate: number) => ({ id: '1', couponType: '折扣券', discountRate })

// An amount coupon can't eat into the postage: 25 - 30 is raised to 0 before 8 is added, so 8
// remains. Without postage the sum stops at 0.01. The rate 8 leaves 25 × 0.8 = 20, and with
// postage 28.
it.each([
  [25, 0, undefined, 25],
  [25, 8, undefined, 33],
  [25, 0, amount(30), 0.01],
  [25, 8, amount(30), 8],
  [17.3, 0, amount(6.1), 11.2],
  [25, 8, rate(8), 28],
  [0.67, 0, rate(5), 0.34],
  [105, 8, rate(9), 102.5],
])('goods for %s with %s postage and the coupon %o cost %s, and the discount explains the difference', (goods, postage, coupon, sum) => {
  expect(sumToPay(goods, postage, coupon)).toBe(sum)
  // Ties `couponOff` to `sumToPay`: for goods at 25 and a coupon of 30 it has to report 24.99, or
  // the discount wouldn't explain the total.
  expect(addUp(goods, postage, -couponOff(goods, postage, coupon))).toBe(sum)
})

it.each([
  [240, amount(30), 30],
  [20, amount(30), 19.99],
  [240, rate(8), 48],
  [240, undefined, 0],
])('of a hire for %s the coupon %o takes off %s', (price, coupon, off) => {
  expect(couponDiscount(price, coupon)).toBe(off)
})

it('supplies ordered with a machine get the shop\'s current price, and disappear if they are sold out or no longer offered', () => {
  const carried = [{ productId: '1', specId: '2', price: 10 }, { productId: '3', specId: '4', price: 20 }, { productId: '5', specId: '6', price: 30 }] as CarriedSupply[]
  // Product 3 is missing here and product 5 has no stock, so both are dropped. A form without
  // `currentInventory`, like that of product 1, still counts as available.
  const offered = [
    { id: '1', agriculturalMaterialSpecificationsList: [{ id: '2', specificationUnitPrice: 12 }] },
    { id: '5', agriculturalMaterialSpecificationsList: [{ id: '6', specificationUnitPrice: 30, currentInventory: 0 }] },
  ] as OfferedSupply[]
  expect(updateCarriedSupplies(carried, offered)).toEqual([{ productId: '1', specId: '2', price: 12 }])
})

it('shares of a sum add up to the sum to the last fen', () => {
  expect(splitSum(10, [1, 1, 1])).toEqual([3.33, 3.34, 3.33])
  expect(splitSum(0.01, [30, 70])).toEqual([0, 0.01])
  expect(splitSum(8, [0, 0])).toEqual([4, 4])
})

// Two decimals are forced only without postage; otherwise the number is printed as it is, so 28
// stays "28". Without goods even a postage of 8 is left out.
it.each([
  [25, 0, undefined, '25.00'],
  [25, 0, amount(30), '0.01'],
  [25, 8, rate(8), '28'],
  [25, 8.5, amount(30), '8.5'],
  [0, 8, undefined, '0.00'],
])('the total of goods for %s with %s postage and the coupon %o is written "%s"', (goods, postage, coupon, text) => {
  expect(sumText(goods, postage, coupon)).toBe(text)
})

// A single "false" makes the whole total 0, while an entry that isn't loaded yet just adds
// nothing.
it.each([
  [[8, '2.5', undefined], 10.5],
  [[8, 'false'], 0],
])('the lines\' postage %o adds up to %s', (postage, total) => {
  expect(postageTotal(postage)).toBe(total)
})

it.each([
  ['2026-12-23 00:00:00', false],
  ['2026-12-24', true],
  [undefined, false],
])('a coupon from %s on is too early on 23 December: %s', (writeOffStart, early) => {
  expect(isTooEarly({ id: '1', writeOffStart }, '2026-12-23')).toBe(early)
})

it.each([
  [100, '30元'],
  [240, '8折'],
  [0, undefined],
])('of the coupons that are valid today, the one that takes most off %s is %s', (price, name) => {
  // `bestCoupon` reads the real date here, hence the distant years. The coupons of 90 would win if
  // validity weren't checked. For 100, 30 yuan beats the 20 that "8折" takes off; for 240, the
  // latter takes off 48.
  const coupons = [
    { ...amount(90), couponName: 'later', writeOffStart: '2099-01-01' },
    { ...amount(90), couponName: 'over', writeOffEnd: '2020-01-01 00:00:00' },
    { ...amount(90), couponName: 'expired', expire: 1 },
    { id: '1', couponType: '折扣券', couponName: 'without a rate' },
    { ...amount(20), couponName: '20元' },
    { ...amount(30), couponName: '30元', writeOffStart: '2020-01-01 00:00:00', writeOffEnd: '2099-01-01 00:00:00' },
    { ...rate(8), couponName: '8折' },
  ]
  expect(bestCoupon(coupons, one => couponDiscount(price, one))?.couponName).toBe(name)
})

const line = (name: string, more: object) => ({
  amId: `${name} id`, specificationNo: `${name} form`, agriculturalMaterialName: name, agriculturalMaterialsPhoto: '', formName: '',
  specificationUnitPrice: 10, purchaseQuantity: 3, ...more,
})
const lines = [
  line('尿素', { businessLicenseName: '桂芳农资店', yearEmployment: 3.7, expressFee: 5 }),
  line('大蒜', { specificationNo: '', specId: '大蒜 form' }),
  line('地膜', { businessLicenseName: '桂芳农资店' }),
]

it('lines are grouped by shop, and lines of private sellers form a group without a name', () => {
  // `years` is read from the first line of a group and cut to a whole number. A missing value
  // becomes NaN, which `toEqual` treats as equal to NaN.
  expect(byShop(lines)).toEqual([
    { name: '桂芳农资店', years: 3, lines: [lines[0], lines[2]] },
    { name: '', years: NaN, lines: [lines[1]] },
  ])
})

/**
 * `goods` is three times 3 × 10 plus the flat postage of 5. `postage` is matched to `lines` by
 * position, so both must keep the same order.
 */
const order = {
  createBy: '1', lines, postage: [8, 0, undefined], goods: 95, note: '放门口',
  address: { id: '7', createBy: '1', cargoReceiver: '赵春生', contactInformation: '13800000001', area: '山东省-菏泽市-牡丹区', detailedAddress: '青禾村', defaultAddress: 1 },
}

it('each line becomes an order; the first one carries the note', () => {
  expect(orderBodies(order)).toMatchObject([
    { specificationNo: '尿素 form', totalOrderPrice: 35, mainOrderPrice: 95, freight: 8, orderNotes: '放门口', couponType: '1', couponAmount: 0, addressNumber: '7' },
    { specificationNo: '大蒜 form', totalOrderPrice: 30, freight: 0, orderNotes: undefined },
    { totalOrderPrice: 30, freight: undefined },
  ])
})

it('a percentage coupon lowers the price of every line, an amount coupon of none', () => {
  const held = { activityId: '2', couRecId: '3' }
  // 10 × 3 × 0.85 = 25.50, a text because this branch of the line total ends in `toFixed`.
  expect(orderBodies({ ...order, coupon: { ...rate(8.5), ...held } })[0]).toMatchObject({
    couponType: '2', discount: 8.5, totalOrderPrice: '25.50', couponId: '1', activityId: '2', couponRecId: '3', couponAmount: 0,
  })
  expect(orderBodies({ ...order, coupon: amount(20) })[0]).toMatchObject({ couponType: '1', totalOrderPrice: 35, couponAmount: 20 })
})

describe('after a refused order a line is updated to what its shop sells now', () => {
  const chosen = line('尿素', { expressFee: 5 })
  const form = { id: '尿素 form', specificationUnitPrice: 10, startingSalesQuantity: 1, currentInventory: 50 }
  // Each row overrides fields of the form, then of the product, and lists what differs afterwards.
  // Stock is tested before the product's state, so an empty stock reads "暂时无货" whatever that state
  // is.
  it.each([
    ['the same', {}, {}, {}],
    ['dearer', { specificationUnitPrice: 12 }, {}, { specificationUnitPrice: 12, formerPrice: 10 }],
    ['nearly sold out', { currentInventory: 2 }, {}, { purchaseQuantity: 2, change: '库存只剩2件' }],
    ['sold in larger lots', { startingSalesQuantity: 5 }, {}, { purchaseQuantity: 5, change: '5件起售' }],
    ['sold out', { currentInventory: 0 }, { productStatus: SupplyState.soldOut }, { purchaseQuantity: 0, change: '暂时无货' }],
    ['off sale', {}, { productStatus: SupplyState.takenOff }, { purchaseQuantity: 0, change: '已下架' }],
    ['without this form', { id: '7' }, {}, { purchaseQuantity: 0, change: '已下架' }],
    ['with other postage', {}, { expressFee: 8 }, { expressFee: 8 }],
  ])('%s', (_, ofForm, ofProduct, different) => {
    const product = { productStatus: SupplyState.onSale, expressFee: 5, ...ofProduct }
    const now = updateLine(chosen, { agriculturalMaterialsDetails: product, agriculturalMaterialSpecifications: [{ ...form, ...ofForm }] } as never)
    // `updateLine` also sets fields such as `formerPrice` to undefined; `toEqual` ignores those,
    // `toStrictEqual` wouldn't.
    expect(now).toEqual({ ...chosen, ...different })
  })

  it('a line that is no longer sold is not ordered, and the note goes with the next line', () => {
    // An empty detail has no product, so the line gets quantity 0.
    const bodies = orderBodies({ ...order, lines: [updateLine(chosen, {}), ...lines] })
    expect(bodies.map(one => [one.agriculturalMaterialNumber, one.orderNotes])).toEqual([['尿素 id', '放门口'], ['大蒜 id', undefined], ['地膜 id', undefined]])
  })
})
