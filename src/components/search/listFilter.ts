import { ref } from 'vue'
import { queryFarmWorkClassifyCodeApp } from '@/api/farmWork'
import { emptyFilter, joinCodes, splitCodes, type ListFilter, type WorkClass } from '@/domain/listFilter'
import { useBeside } from '@/kit'
import { personPosition } from '@/utils/personPosition'

/**
 * The record that narrows a page's list, and the sheet in which the person edits it (`filterSheet`).
 * `load` fetches the list anew; `keep` says what of the record outlives a reset.
 */
export function useListFilter(load: () => unknown, keep: (filter?: ListFilter) => object = () => ({})) {
  const fresh = (before?: ListFilter): ListFilter => ({
    ...emptyFilter(),
    ...personPosition(),
    ...keep(before),
  })

  const reqData = ref(fresh())
  const workClass = ref<WorkClass>({})
  const open = ref(false)

  const loadChoices = useBeside(async () => {
    workClass.value = await queryFarmWorkClassifyCodeApp()
  })

  return {
    reqData,
    workClass,
    open,
    show() {
      if (!Object.keys(workClass.value).length) void loadChoices()
      splitCodes(reqData.value)
      open.value = true
    },
    /** Put away without an answer, the record keeps what was typed. */
    hide() {
      open.value = false
      joinCodes(reqData.value)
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
