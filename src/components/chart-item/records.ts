import { shallowRef } from 'vue'

/** The records of an answer, loaded once when its card appears; a refusal leaves the answer's text alone. */
export function useRecords<T>(ask: () => Promise<unknown>, loaded: (records: T[]) => void = () => {}) {
  const records = shallowRef<T[]>([])
  async function load() {
    const reply = await ask()
    // The server writes nothing at all where it has none
    records.value = Array.isArray(reply) ? reply : []
    loaded(records.value)
  }
  void load()
  return records
}
