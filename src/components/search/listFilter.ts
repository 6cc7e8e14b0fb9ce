import { ref } from 'vue'
import { queryFarmWorkClassifyCodeApp } from '@/api/farmWork'
import { emptyFilter, type ListFilter, type PeopleAsked, type SuppliesAsked, type WorkClass } from '@/domain/listFilter'
import { useRetryOnTap } from '@/kit'
import { personPosition } from '@/utils/personPosition'

/**
 * The filter of a page's list and the state of its popup `filterSheet`. `load` reloads the list.
 * `keep` returns the fields that a reset must not clear; it gets the previous filter, except for the first time.
 */
export function useListFilter(load: () => unknown, keep: (filter?: ListFilter) => SuppliesAsked & PeopleAsked = () => ({})) {
  const fresh = (before?: ListFilter): ListFilter => ({
    ...emptyFilter(),
    ...personPosition(),
    ...keep(before),
  })

  const reqData = ref(fresh())
  const workClass = ref<WorkClass>({})
  const open = ref(false)

  const loadChoices = useRetryOnTap(async () => {
    workClass.value = await queryFarmWorkClassifyCodeApp()
  })

  return {
    reqData,
    workClass,
    open,
    show() {
      if (!Object.keys(workClass.value).length) void loadChoices()
      open.value = true
    },
    /** Closes the popup without reloading the list, but keeps the user's input. */
    hide() {
      open.value = false
    },
    submit() {
      open.value = false
      void load()
    },
    reset() {
      open.value = false
      reqData.value = fresh(reqData.value)
      void load()
    },
  }
}

export type PageFilter = ReturnType<typeof useListFilter>
