import { ref, watch } from 'vue'
import { queryMaxCouponAmount } from '@/api/user'
import { type Coupon, couponKind, type CouponKind, isTooEarly } from '@/domain/coupon'
import { onShow, storage, usePage } from '@/kit'
import { me } from '@/store/me'
import { useUserStore } from '@/store/user'
import { Failed } from '@/utils/outcome'

/**
 * The coupon of a checkout: the best valid one, until the user chooses another one or none on the coupon page.
 * By default the best coupon is loaded whenever the page shows, and a chosen one stays until `forgetChosenCoupon` is called.
 * With `once` the best coupon is loaded only once, and the user's choice stays until the page closes.
 */
export function useCoupon(kind: CouponKind, { once = false } = {}) {
  const page = usePage()
  const user = useUserStore()
  const coupon = ref<Coupon>()
  /** whether the user has coupons to choose from */
  const hasCoupons = ref(false)

  /** The coupon chosen on the coupon page. A coupon of the other kind belongs to another checkout. */
  const chosenCoupon = () => (user.checkRadio && couponKind(user.checkRadio) === kind ? user.checkRadio : undefined)
  const forgetChosenCoupon = () => void (user.checkRadio = '')

  // Forget that the user chose "no coupon" for an earlier order
  storage.remove('raidoVal')
  /** whether the user has chosen a coupon, or none, so that the best one must not replace the choice */
  let isUserChoice = false

  let requests = 0
  /** The newest request for the best coupon; undefined if there is none yet, or after a failure or a change of login. */
  let bestRequest: Promise<void> | undefined
  async function requestBest(): Promise<void> {
    const request = ++requests
    // Visitors have no coupons; if the login has expired, the page keeps the coupon that it shows
    if (!me.token) return
    try {
      const coupons = await queryMaxCouponAmount({ maxCouponOrder: '1', createBy: me.id, suitCategory: kind })
      // Ignore a stale response and wait for the newest request instead
      if (request !== requests) return bestRequest
      hasCoupons.value = coupons.length > 0
      const [best] = coupons
      if (!isUserChoice && !(best && isTooEarly(best))) coupon.value = best
    } catch (error) {
      if (request === requests) bestRequest = undefined
      throw error
    }
  }
  const loadBest = () => (bestRequest = requestBest())
  watch(() => me.token, () => void (bestRequest = undefined), { flush: 'sync' })

  onShow(() => {
    const chosen = chosenCoupon()
    const isDeclined = Boolean(storage.get('raidoVal'))
    storage.remove('raidoVal')
    if (chosen || isDeclined) coupon.value = chosen
    isUserChoice = Boolean(chosen) || isDeclined || (once && isUserChoice)
    if (once && chosen) forgetChosenCoupon()
    if (once ? !bestRequest : !chosen) return loadBest()
  })

  return {
    coupon,
    hasCoupons,
    /** to be called when an order has used the coupon */
    forgetChosenCoupon,
    chooseCoupon: () => page.navigateTo('/pages/identifyOrder/orderCoupon/orderCoupon', { id: coupon.value?.id, suitCategory: kind }),
    /** Waits for the best coupon before an order is sent. Only a network error stops the order, not a refusal. */
    async waitForBestCoupon() {
      if (isUserChoice) return
      try {
        await (bestRequest ?? loadBest())
      } catch (error) {
        if (error instanceof Failed) throw error
      }
    },
    /** Replaces the coupon after a refused order if the user no longer has it: another phone, or an order whose response was lost, may have used it. */
    async recheckCoupon() {
      if (!coupon.value) return
      const ownCoupons = await queryMaxCouponAmount({ pageNo: 1, pageSize: 1000, createBy: me.id, suitCategory: kind })
      if (ownCoupons.some(one => one.couRecId === coupon.value?.couRecId)) return
      if (chosenCoupon()) forgetChosenCoupon()
      isUserChoice = false
      coupon.value = undefined
      await loadBest()
    },
  }
}
