import { ref, watch, type Ref } from 'vue'
import { loadOne } from '@/api/machinery'
import type { Machine } from '@/domain/machine'
import { useRetryOnTap } from '@/kit'

/** The name of a machine's category, "-" until it is loaded. */
export function useTypeName(machine: Ref<Machine | undefined>) {
  const name = ref('-')
  watch(machine, useRetryOnTap(async (one?: Machine) => {
    if (one) name.value = (await loadOne({ field: 'id', val: one.machineType })).name ?? '-'
  }))
  return name
}
