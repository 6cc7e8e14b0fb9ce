import { computed, ref, type Ref } from 'vue'
import { type Specification, startingCount } from '@/domain/supply'

/** In which of its forms somebody takes a product, how many pieces, and whether the popup for it is open. */
export function useForms(forms: Ref<Specification[]>) {
  /** Stays when the product is loaded anew. */
  const chosen = ref(0)
  const activeSpecs = computed(() => forms.value[chosen.value] ?? forms.value[0])
  const buyCount = ref<number | string>(1)
  const buys = ref(false)

  function clickInfoItem(position: number) {
    chosen.value = position
    buyCount.value = startingCount(activeSpecs.value!)
  }

  /** Opens the popup with the form at this position, or with the one chosen before. */
  function openForms(position = chosen.value) {
    if (!activeSpecs.value) return
    clickInfoItem(position)
    buys.value = true
  }

  return { activeSpecs, buyCount, buys, clickInfoItem, openForms }
}
