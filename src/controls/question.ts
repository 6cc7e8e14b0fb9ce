import { type Ref, shallowReactive, watch } from 'vue'
import { useAction } from '@/kit'
import { ignoreRefusal } from '@/kit/outcome'

/**
 * A question about one record of a list, such as whether to delete it. After the confirmation, `run` gets the record and a function that
 * closes the question. While the server takes its time, the user can already be asked about another record, and that question stays open.
 *
 * If the server refuses, somebody else may have deleted the record. `findAgain` asks the server for it, and removes it from the list if it is
 * gone. Then the question closes, too.
 */
export function useQuestion<T extends object>(run: (record: T, close: () => void) => unknown, findAgain?: (record: T) => Promise<unknown>) {
  const answer = useAction(async (record: T) => {
    // The user may have been asked about another record since, or again about this one, perhaps from a list that was loaded anew
    const close = () => {
      if (JSON.stringify(question.record) === JSON.stringify(record)) question.open = false
    }
    try {
      await run(record, close)
    } catch (error) {
      ignoreRefusal(error)
      if (!findAgain || await findAgain(record)) throw error
    }
    close()
  }, 'each')

  const question = shallowReactive({
    open: false,
    /** Stays when the question has closed, because the popup shows it until it is gone. */
    record: undefined as T | undefined,
    ask(record: T) {
      question.record = record
      question.open = true
    },
    confirm: (): Promise<void> => answer(question.record!),
  })
  return question
}

/**
 * Call this when the user confirms a question. The returned function says whether it has stayed open since then. Who closes it on a slow line
 * has cancelled, even if they have opened it again.
 */
export function staysOpen(show: Ref<boolean>) {
  let stays = true
  watch(show, () => (stays = false), { once: true, flush: 'sync' })
  return () => stays
}
