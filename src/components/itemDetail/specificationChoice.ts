import { computed, ref, type Ref, watch } from 'vue'
import { type Specification, startingCount } from '@/domain/supply'
import { showToast } from '@/kit'

/** The specification of a product that the user has chosen, the quantity, and whether the popup `buySheet` is open. */
export function useSpecificationChoice(specifications: Ref<Specification[]>) {
  /** An id rather than an index, because the shop may have added or removed specifications when the product is loaded again. */
  const chosenId = ref('')
  const activeSpecs = computed(() => specifications.value.find(one => one.id === chosenId.value) ?? specifications.value[0])
  const buyCount = ref<number | string>(1)
  const isSheetOpen = ref(false)

  watch(specifications, all => {
    if (!all.length || !chosenId.value || all.some(one => one.id === chosenId.value)) return
    chosenId.value = ''
    isSheetOpen.value = false
    showToast('您选的规格已下架，请重新选择')
  })

  function clickInfoItem(position: number) {
    const specification = specifications.value[position]!
    chosenId.value = specification.id
    buyCount.value = startingCount(specification)
  }

  function openSheet(position = specifications.value.indexOf(activeSpecs.value!)) {
    if (!activeSpecs.value) return
    clickInfoItem(position)
    isSheetOpen.value = true
  }

  return { activeSpecs, buyCount, isSheetOpen, clickInfoItem, openSheet }
}
