import { ref } from 'vue'
import { queryMaxCouponAmount } from '@/api/user'
import { type Coupon, type CouponKind, isTooEarly } from '@/domain/coupon'
import { chinaTime } from '@/domain/time'
import { onShow, storage, usePage } from '@/kit'
import { useUserStore } from '@/store/user'
import { newestOnly } from '@/utils/newest'

/**
 * The coupon of a checkout: the best one, until the person picks another one, or none, in the chooser.
 * It is settled anew whenever the page shows, and only with what is valid today; a picked one lasts until `spent`.
 * One that just `goesAlong` takes nothing off: the best one is taken once, as it comes.
 */
export function useCoupon(kind: CouponKind, { goesAlong = false } = {}) {
  const page = usePage()
  const user = useUserStore()
  const coupon = ref<Coupon>()
  /** the person has some to choose from */
  const hasCoupons = ref(false)
  const newest = newestOnly()

  /** Picked in the chooser; one of the other kind may wait there for another checkout. */
  const picked = () => (user.checkRadio && user.checkRadio.suitCategory === kind ? user.checkRadio : undefined)

  async function takeBest(isRefused = false) {
    const coupons = await newest(queryMaxCouponAmount({ maxCouponOrder: '1', createBy: storage.get('userid'), suitCategory: kind }))
    hasCoupons.value = coupons.length > 0
    const [best] = coupons
    if (goesAlong) coupon.value ??= best
    else if (!isRefused && !picked() && !(best && isTooEarly(best, chinaTime().format('YYYY-MM-DD')))) coupon.value = best
  }
  if (goesAlong) void takeBest()

  /** Lets go of the picked one. */
  const spent = () => void (user.checkRadio = '')

  onShow(() => {
    const chosen = picked()
    // What was picked after a refusal makes up for it, so the refusal never outlives this moment
    const isRefused = Boolean(storage.get('raidoVal'))
    storage.remove('raidoVal')
    if (chosen || isRefused) coupon.value = chosen
    if (!goesAlong && !chosen) return takeBest(isRefused)
    if (goesAlong && chosen) spent()
  })

  const choose = () => page.navigateTo('/pages/identifyOrder/orderCoupon/orderCoupon', { id: coupon.value?.id, suitCategory: kind })
  return { coupon, hasCoupons, choose, spent }
}
