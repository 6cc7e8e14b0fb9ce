import type { Coupon } from '../../src/domain/coupon'
import { deletedWithAccount } from '../core/closing'
import { daysAgo, seed } from '../core/database'
import { people } from './users'

/** A coupon that a user holds. Several users can hold a coupon with the same `id`, but each has a `couRecId` of its own. */
export interface StoredCoupon extends Coupon {
  couRecId: string
  /** user id of the holder */
  createBy: string
  writeOffStart: string
  writeOffEnd: string
  /** id of the hire order or main order that used it */
  usedFor?: string
}

declare module '../core/database' {
  interface Database {
    coupons: StoredCoupon[]
  }
}

type CouponTemplate = Partial<Coupon> & { /** first and last day, counted from today */ days?: [number, number] }

const kinds: CouponTemplate[] = [
  { couponType: '满减券', couponAmount: 20, couponName: '化肥种子立减20元', suitCategory: 'material', couponNumber: 500 },
  { couponType: '折扣券', discountRate: 8, couponName: '秋收秋种农机作业八折', suitCategory: 'machine', couponNumber: 300 },
  { couponType: '满减券', couponAmount: 30, couponName: '农机作业立减30元', suitCategory: 'machine', couponNumber: 200 },
  { couponType: '满减券', couponAmount: 5, couponName: '农产品尝鲜', suitCategory: 'material', couponNumber: 1000, days: [-20, 0] },
  { couponType: '满减券', couponAmount: 15, couponName: '三夏抢收立减15元', suitCategory: 'machine', couponNumber: 200, days: [-60, -20] },
  { couponType: '折扣券', discountRate: 9, couponName: '农资九折', suitCategory: 'material', couponNumber: 300 },
  { couponType: '满减券', couponAmount: 50, couponName: '春耕备货立减50元', suitCategory: 'material', couponNumber: 100, days: [3, 40] },
]

/** Enough coupons for a list of several pages. */
const manyMore: CouponTemplate[] = Array.from({ length: 20 }, (_, index) =>
  ({ couponType: '满减券', couponAmount: 1 + (index % 4), couponName: `老客户答谢第${index + 1}期`, suitCategory: 'material', couponNumber: 50 }))

const holders: [string, CouponTemplate[]][] = [
  [people.farmer.id, kinds], [people.neighbour.id, [...kinds, ...manyMore]], [people.worker.id, kinds.slice(0, 4)],
]

seed('coupons', () => holders.flatMap(([createBy, held], holder) => held.map(({ days: [first, last] = [-5, 25], ...kind }, index) => ({
  id: `18500000000000000${String(index + 1).padStart(2, '0')}`,
  couRecId: `1860000000000000${holder + 1}${String(index + 1).padStart(2, '0')}`,
  activityId: '1870000000000000001',
  writeOffStart: daysAgo(-first),
  writeOffEnd: daysAgo(-last),
  expire: 0,
  userInstruction: '每单限用一张，不和其他优惠同时使用。',
  createBy,
  ...kind,
}))))
deletedWithAccount('coupons')
