import { shallowRef } from 'vue'
import { useBeside } from '@/kit'

/** The records of an answer, loaded once when its card appears; a refusal leaves the answer's text alone. */
export function useRecords<T>(ask: () => Promise<T[]>, loaded: (records: T[]) => void = () => {}) {
  const records = shallowRef<T[]>([])
  async function load() {
    records.value = await ask()
    loaded(records.value)
  }
  void useBeside(load)()
  return records
}
