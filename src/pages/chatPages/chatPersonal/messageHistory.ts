import { type Ref, shallowRef } from 'vue'
import { getChatRecords } from '@/api/chat'
import type { ChatMessage } from '@/domain/chat'
import { useLoaded, usePage } from '@/kit'
import { removeUnsent } from '@/store/unsentMessages'
import { Failed } from '@/utils/outcome'

const pageSize = 30

/** The messages of one conversation that the server has stored. */
export function useMessageHistory(partnerId: string, userId: Ref<string>, scrollToEnd: () => void) {
  const { isVisible, later } = usePage()
  /** oldest first */
  const messages = shallowRef<ChatMessage[]>([])
  /** Number of the oldest page that is loaded. Page 1 holds the newest messages. */
  let oldestPage = 1
  /** ids of the records that the last load of the newest messages brought */
  let newestIds: Set<string> | undefined

  const loadPage = (pageNo: number) => getChatRecords({ toUser: partnerId, pageNo, pageSize })
  const isDeleted = ({ fromUser, fromDelete, toDelete }: ChatMessage) => (fromUser === userId.value ? fromDelete : toDelete) === 'Y'
  const isStored = ({ id }: ChatMessage) => messages.value.some(one => one.id === id)

  function add(message: ChatMessage) {
    if (!isStored(message) && !isDeleted(message)) messages.value = [...messages.value, message]
  }
  const remove = (id: string) => void (messages.value = messages.value.filter(one => one.id !== id))

  /** Puts consecutive records at `index`, in front of the messages that they don't contain. Returns whether the list has grown. */
  function insert(records: ChatMessage[], index: number) {
    const before = messages.value
    const after = before.slice(index).filter(one => !records.some(({ id }) => id === one.id))
    messages.value = [...before.slice(0, index), ...records.filter(one => !isDeleted(one)), ...after]
    return messages.value.length > before.length
  }

  /** Loads the newest page, and after a lost connection all pages back to the messages that are known already. */
  async function loadNewest() {
    const records = await loadPage(1)
    const known = newestIds
    let hasOlder = records.length === pageSize
    for (let pageNo = 2; hasOlder && known && !records.some(one => known.has(one.id)); pageNo++) {
      const older = await loadPage(pageNo)
      hasOlder = older.length === pageSize
      // A message that arrives in the meantime shifts the pages, so that a record comes twice
      records.unshift(...older.filter(one => !records.some(({ id }) => id === one.id)))
    }
    return { records, hasOlder }
  }

  const history = useLoaded(async () => {
    const { records, hasOlder } = await loadNewest().catch(retryLater)
    const ids = newestIds = new Set(records.map(one => one.id))
    ids.forEach(removeUnsent)
    const index = messages.value.findIndex(one => ids.has(one.id))
    if (insert(records, Math.max(0, index))) scrollToEnd()
    return { hasOlder }
  })
  function retryLater(error: unknown): never {
    if (error instanceof Failed && newestIds) later(3000, reload)
    throw error
  }

  /** The server counts the newest messages as read when they are requested, so a covered page doesn't request them. */
  function reload() {
    if (isVisible()) void history.load()
  }

  /** Loads one more page of older messages. New messages shift the pages, so a page can bring nothing new: then the next one follows. */
  async function loadOlder() {
    if (!history.value.value?.hasOlder) return
    let records: ChatMessage[]
    do {
      records = await loadPage(oldestPage + 1)
      oldestPage++
    } while (records.length && !insert(records, 0))
  }

  /** Loads everything anew for another user. */
  function restart() {
    messages.value = []
    oldestPage = 1
    newestIds = undefined
    void history.load()
  }

  return { messages, history, isStored, add, remove, reload, loadOlder, restart }
}
