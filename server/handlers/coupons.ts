import { onOpen, paged } from '../core/on'

/** A plain list, of one category if the caller wants one; those that take an amount off come first. */
onOpen<{ suitCategory?: string }>('GET marketingsubsidy/sysCouponReceiver/queryMaxCouponAmount', ({ data, user, db }) => {
  const own = db.coupons.filter(one => one.createBy === user?.id && !Number(one.expire)).sort((a, b) => Number(!a.couponAmount) - Number(!b.couponAmount))
  return paged(own.filter(one => !data.suitCategory || one.suitCategory === data.suitCategory), data).records
})
