import { onOpen, paged } from '../core/on'

/** A plain list, of one category if the caller wants one. */
onOpen<{ suitCategory?: string }>('GET marketingsubsidy/sysCouponReceiver/queryMaxCouponAmount', ({ data, user, db }) => {
  const own = db.coupons.filter(one => one.createBy === user?.id && !Number(one.expire))
  return paged(own.filter(one => !data.suitCategory || one.suitCategory === data.suitCategory), data).records
})
