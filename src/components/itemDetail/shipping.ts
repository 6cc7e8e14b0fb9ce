import { ref, watch } from 'vue'
import { getDictValueByCodeAndText } from '@/api/user'
import type { SupplyProduct } from '@/domain/details'

/** The shipping time that the seller promises, as the dictionary names it. */
export function useShipping(product: () => SupplyProduct | undefined) {
  const agriculturalTime = ref('')
  watch(product, async one => {
    const text = one?.promiseToShip && await getDictValueByCodeAndText({ code: 'promised_delivery_time', codeText: one.promiseToShip })
    agriculturalTime.value = typeof text === 'string' ? text : ''
  }, { immediate: true })
  return agriculturalTime
}
