import { ref, type Ref } from 'vue'
import { loadOne } from '@/api/machinery'
import type { Machine } from '@/domain/machine'
import { useFollowUp } from '@/kit'

/** The name of a machine's category, "-" until it is loaded. */
export function useTypeName(machine: Ref<Machine | undefined>) {
  const name = ref('-')
  useFollowUp(machine, async ({ machineType }) => {
    name.value = (await loadOne({ field: 'id', val: machineType })).name ?? '-'
  })
  return name
}
