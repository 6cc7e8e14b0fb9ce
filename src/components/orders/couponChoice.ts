import { ref, watch } from 'vue'
import { queryMaxCouponAmount } from '@/api/user'
import { type Coupon, type CouponKind, isTooEarly } from '@/domain/coupon'
import { onShow, storage, usePage } from '@/kit'
import { me } from '@/store/me'
import { useUserStore } from '@/store/user'
import { Failed } from '@/utils/outcome'

/**
 * The coupon of a checkout: the best one that is valid today, until the person picks another one, or none, in the chooser.
 * It is settled anew whenever the page shows, and a picked one lasts until `spent`. With `once` the best one is taken
 * once, and whatever the person says afterwards holds as long as the page.
 */
export function useCoupon(kind: CouponKind, { once = false } = {}) {
  const page = usePage()
  const user = useUserStore()
  const coupon = ref<Coupon>()
  /** the person has some to choose from */
  const hasCoupons = ref(false)

  /** Picked in the chooser; one of the other kind may wait there for another checkout. */
  const picked = () => (user.checkRadio && user.checkRadio.suitCategory === kind ? user.checkRadio : undefined)
  /** Lets go of the picked one. */
  const spent = () => void (user.checkRadio = '')

  // Given up for an earlier order
  storage.remove('raidoVal')
  /** the person has said which one, or none */
  let isOwn = false

  let turns = 0
  /** nothing before the first question, and after a lost one */
  let settled: Promise<void> | undefined
  async function takeBest(): Promise<void> {
    const turn = ++turns
    try {
      const coupons = await queryMaxCouponAmount({ maxCouponOrder: '1', createBy: me.id, suitCategory: kind })
      // Whoever waits for an earlier answer waits for the newest
      if (turn !== turns) return settled
      hasCoupons.value = coupons.length > 0
      const [best] = coupons
      if (!isOwn && !(best && isTooEarly(best))) coupon.value = best
    } catch (error) {
      if (turn === turns) settled = undefined
      throw error
    }
  }
  const settle = () => (settled = takeBest())
  // A visitor has no coupons until they sign in
  watch(() => me.id, () => void (settled = undefined), { flush: 'sync' })

  onShow(() => {
    const chosen = picked()
    const isRefused = Boolean(storage.get('raidoVal'))
    storage.remove('raidoVal')
    if (chosen || isRefused) coupon.value = chosen
    isOwn = Boolean(chosen) || isRefused || (once && isOwn)
    if (once && chosen) spent()
    if (once ? !settled : !chosen) return settle()
  })

  return {
    coupon,
    hasCoupons,
    spent,
    choose: () => page.navigateTo('/pages/identifyOrder/orderCoupon/orderCoupon', { id: coupon.value?.id, suitCategory: kind }),
    /** Waits for the best one. Without a network nobody orders without it; a refusal has been read. */
    async finish() {
      if (isOwn) return
      try {
        await (settled ?? settle())
      } catch (error) {
        if (error instanceof Failed) throw error
      }
    },
    /** After a refused order: the coupon may have been spent on another phone, or on an order whose answer was lost. */
    async recheck() {
      if (!coupon.value) return
      const held = await queryMaxCouponAmount({ pageNo: 1, pageSize: 1000, createBy: me.id, suitCategory: kind })
      if (held.some(one => one.couRecId === coupon.value?.couRecId)) return
      if (picked()) spent()
      isOwn = false
      coupon.value = undefined
      await settle()
    },
  }
}
