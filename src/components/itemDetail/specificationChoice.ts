import { computed, ref, type Ref } from 'vue'
import { type Specification, startingCount } from '@/domain/supply'

/** The specification of a product that the user has chosen, the quantity, and whether the popup `buySheet` is open. */
export function useSpecificationChoice(specifications: Ref<Specification[]>) {
  /** An index rather than the record, so that the choice survives a reload of the product. */
  const chosenIndex = ref(0)
  const activeSpecs = computed(() => specifications.value[chosenIndex.value] ?? specifications.value[0])
  const buyCount = ref<number | string>(1)
  const isSheetOpen = ref(false)

  function clickInfoItem(position: number) {
    chosenIndex.value = position
    buyCount.value = startingCount(activeSpecs.value!)
  }

  function openSheet(position = chosenIndex.value) {
    if (!activeSpecs.value) return
    clickInfoItem(position)
    isSheetOpen.value = true
  }

  return { activeSpecs, buyCount, isSheetOpen, clickInfoItem, openSheet }
}
