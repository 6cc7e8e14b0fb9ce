import { onOpen, paged } from '../core/on'
import { stamp, type Village } from '../core/village'
import type { KeptCoupon } from '../seed/coupons'
import type { User } from '../seed/users'

const today = () => stamp().slice(0, 10)
const startsLater = (one: KeptCoupon) => one.writeOffStart.slice(0, 10) > today()

/** What the person can still spend, today or later. */
const unspentOf = (db: Village, user?: User) =>
  db.coupons.filter(one => one.createBy === user?.id && !one.usedFor && one.writeOffEnd.slice(0, 10) >= today())

/** A holding that takes something off an order of this kind today. */
export const validCoupon = (db: Village, user: User, couRecId: unknown, suitCategory: 'material' | 'machine') =>
  unspentOf(db, user).find(one => one.couRecId === String(couRecId) && one.suitCategory === suitCategory && !startsLater(one))

/** Those valid today come first, then the best; an amount is surer than a share. */
const byWorth = (a: KeptCoupon, b: KeptCoupon) =>
  Number(startsLater(a)) - Number(startsLater(b))
  || Number(b.couponAmount ?? 0) - Number(a.couponAmount ?? 0)
  || Number(a.discountRate ?? 0) - Number(b.discountRate ?? 0)

onOpen<{ suitCategory?: string }>('GET marketingsubsidy/sysCouponReceiver/queryMaxCouponAmount', ({ data, user, db }) =>
  paged(unspentOf(db, user).filter(one => !data.suitCategory || one.suitCategory === data.suitCategory).sort(byWorth), data).records)
