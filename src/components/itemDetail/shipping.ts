import { ref } from 'vue'
import { getDictValueByCodeAndText } from '@/api/user'
import type { SupplyProduct } from '@/domain/details'
import { useFollowUp } from '@/kit'

/** The shipping time that the seller promises, as the dictionary names it. */
export function useShipping(product: () => SupplyProduct | undefined) {
  const agriculturalTime = ref('')
  useFollowUp(product, async ({ promiseToShip }) => {
    const text = promiseToShip && await getDictValueByCodeAndText({ code: 'promised_delivery_time', codeText: promiseToShip })
    agriculturalTime.value = typeof text === 'string' ? text : ''
  })
  return agriculturalTime
}
