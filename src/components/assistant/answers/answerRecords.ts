import { shallowRef } from 'vue'
import { useRetryOnTap } from '@/kit'

/** Loads the records of an answer when its card appears. If that fails, the card shows only the answer's text. */
export function useRecords<T>(request: () => Promise<T[]>, onLoaded: (records: T[]) => void = () => {}) {
  const records = shallowRef<T[]>([])
  async function load() {
    records.value = await request()
    onLoaded(records.value)
  }
  void useRetryOnTap(load)()
  return records
}
