import { computed, ref, watch } from 'vue'
import { queryMaxCouponAmount } from '@/api/user'
import { bestCoupon, type Coupon, couponKind, type CouponKind } from '@/domain/coupon'
import { onShow, storage, usePage } from '@/kit'
import { Failed } from '@/kit/outcome'
import { me } from '@/store/me'
import { useUserStore } from '@/store/user'

/**
 * The coupon of a checkout: the valid one that takes most off the order, until the user chooses another one or none on the coupon page.
 * `discountOf` says how much a coupon takes off the order as it is now.
 * By default a chosen coupon stays until `forgetChosenCoupon` is called, and the choice of none until the page shows again.
 * With `keepsChoice` both stay until the page closes.
 */
export function useCoupon(kind: CouponKind, discountOf: (coupon?: Coupon) => number, { keepsChoice = false } = {}) {
  const page = usePage()
  const user = useUserStore()
  const coupons = ref<Coupon[]>([])
  /** what the user has chosen on the coupon page; without `coupon`, the choice is to use none */
  const choice = ref<{ coupon?: Coupon }>()
  const coupon = computed(() => (choice.value ? choice.value.coupon : bestCoupon(coupons.value, discountOf)))

  /** The coupon chosen on the coupon page. A coupon of the other kind belongs to another checkout. */
  const chosenCoupon = () => (user.checkRadio && couponKind(user.checkRadio) === kind ? user.checkRadio : undefined)
  const forgetChosenCoupon = () => void (user.checkRadio = '')

  // Forget that the user chose "no coupon" for an earlier order
  storage.remove('raidoVal')

  let requests = 0
  /** The newest request for the coupons; undefined if there is none yet, or after a failure or a change of login. */
  let newestRequest: Promise<void> | undefined
  async function requestCoupons(): Promise<void> {
    const request = ++requests
    // Visitors have no coupons; if the login has expired, the page keeps the coupon that it shows
    if (!me.token) return
    try {
      const answer = await queryMaxCouponAmount({ maxCouponOrder: '1', createBy: me.id, suitCategory: kind })
      // Ignore a stale response and wait for the newest request instead
      if (request !== requests) return newestRequest
      coupons.value = answer
    } catch (error) {
      if (request === requests) newestRequest = undefined
      throw error
    }
  }
  const loadCoupons = () => (newestRequest = requestCoupons())
  watch(() => me.token, () => void (newestRequest = undefined), { flush: 'sync' })

  onShow(goesOn => {
    const chosen = chosenCoupon()
    const isDeclined = Boolean(storage.get('raidoVal'))
    storage.remove('raidoVal')
    if (chosen || isDeclined) choice.value = { coupon: chosen }
    else if (!keepsChoice && !goesOn) choice.value = undefined
    if (keepsChoice && chosen) forgetChosenCoupon()
    // A hire whose answer got lost is sent again unchanged, so that it isn't made twice. By now the server may have used its coupon
    if (keepsChoice ? !newestRequest : !choice.value?.coupon) return loadCoupons()
  })

  return {
    coupon,
    /** whether the user has coupons to choose from */
    hasCoupons: computed(() => coupons.value.length > 0),
    /** to be called when an order has used the coupon */
    forgetChosenCoupon,
    chooseCoupon: () => page.navigateTo('/pages/identifyOrder/orderCoupon/orderCoupon', { id: coupon.value?.id, suitCategory: kind }),
    /** Before an order is sent, waits for the coupons if the page shows none yet. Only a network error stops the order, not a refusal. */
    async waitForCoupon() {
      if (choice.value || coupon.value) return
      try {
        await (newestRequest ?? loadCoupons())
      } catch (error) {
        if (error instanceof Failed) throw error
      }
    },
    /** Replaces the coupon after a refused order if the user no longer has it: another phone, or an order whose response was lost, may have used it. */
    async recheckCoupon() {
      coupons.value = await queryMaxCouponAmount({ pageNo: 1, pageSize: 1000, createBy: me.id, suitCategory: kind })
      const chosen = choice.value?.coupon
      if (!chosen || coupons.value.some(one => one.couRecId === chosen.couRecId)) return
      if (chosenCoupon()) forgetChosenCoupon()
      choice.value = undefined
    },
  }
}
