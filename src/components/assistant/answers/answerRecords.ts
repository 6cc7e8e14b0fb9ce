import { inject, type InjectionKey, shallowRef } from 'vue'
import { useRetryOnTap } from '@/kit'

/** Tells the item around a card that it can stop keeping space for the records: they have come, or they won't. */
export const recordsEnded: InjectionKey<() => void> = Symbol('records ended')

/** Loads the records of an answer when its card appears. If that fails, the card shows only the answer's text. */
export function useRecords<T>(request: () => Promise<T[]>, onLoaded: (records: T[]) => void = () => {}) {
  const records = shallowRef<T[]>([])
  const end = inject(recordsEnded, () => {})
  async function load() {
    try {
      records.value = await request()
    } finally {
      end()
    }
    onLoaded(records.value)
  }
  void useRetryOnTap(load)()
  return records
}
