import { computed, type Ref, shallowRef } from 'vue'
import { getChatRecords } from '@/api/chat'
import type { ChatMessage, Unsent } from '@/domain/chat'
import { type Loaded, useLoaded, usePage } from '@/kit'
import { Failed } from '@/kit/outcome'
import { removeUnsent, unsent } from '@/store/unsentMessages'
import { useOpenChat } from './openChat'

const pageSize = 30

/** The messages of one chat. `toUser` differs from `partnerId` once an agent has taken over from the customer service. */
export function useMessageHistory(partnerId: string, toUser: Ref<string>, userId: Ref<string>, scrollToEnd: () => void) {
  const { isVisible, later } = usePage()
  /** Oldest first. An unsent message is here, too, if others have come after it. */
  const messages = shallowRef<ChatMessage[]>([])
  /** Number of the oldest page that is loaded. Page 1 holds the newest messages. */
  let oldestPage = 1
  /** What comes after the first load doesn't change this. */
  let hasOlder: boolean | undefined
  /** ids of the records that the last load of the newest messages brought */
  let newestIds: Set<string> | undefined
  /** id of the message with which an agent took over */
  let handOverId: string | undefined
  const markAsOpen = useOpenChat(toUser)

  const loadPage = (pageNo: number, partner = partnerId) => getChatRecords({ toUser: partner, pageNo, pageSize })
  const isDeleted = ({ fromUser, fromDelete, toDelete }: ChatMessage) => (fromUser === userId.value ? fromDelete : toDelete) === 'Y'
  const isToPartner = (message: ChatMessage) => [partnerId, toUser.value].includes(message.toUser)

  /** While a file is uploaded, its message changes, and it disappears if the server refuses the file. */
  const newestVersion = (message: Unsent) => (message.upload ? unsent.value.find(({ id }) => id === message.id) ?? [] : message)
  const shown = computed(() => [
    ...messages.value.flatMap(newestVersion),
    ...unsent.value.filter(one => one.fromUser === userId.value && isToPartner(one) && !messages.value.some(({ id }) => id === one.id)),
  ])

  /** Adds a new message, or the server's record of one that is shown already. Returns whether it is new. */
  function add(message: ChatMessage) {
    const isShown = shown.value.some(({ id }) => id === message.id)
    if (isShown) messages.value = shown.value.map(one => (one.id === message.id ? message : one))
    else if (!isDeleted(message)) messages.value = [...shown.value, message]
    return !isShown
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
    const records = await loadPage(1, toUser.value)
    const isKnown = ({ id }: ChatMessage) => newestIds?.has(id) || id === handOverId
    let isFull = records.length === pageSize
    for (let pageNo = 2; isFull && newestIds && !records.some(isKnown); pageNo++) {
      const older = await loadPage(pageNo, toUser.value)
      isFull = older.length === pageSize
      // A message that arrives in the meantime shifts the pages, so that a record comes twice
      records.unshift(...older.filter(one => !records.some(({ id }) => id === one.id)))
    }
    hasOlder ??= isFull
    // What an agent has written to the user in earlier chats doesn't belong to this one
    return records.slice(Math.max(0, records.findIndex(isKnown)))
  }

  const history: Loaded<{ hasOlder?: boolean }> = useLoaded(async () => {
    const records = await loadNewest().catch(retryLater)
    const isFirst = !newestIds
    const ids = newestIds = new Set(records.map(one => one.id))
    ids.forEach(removeUnsent)
    const index = messages.value.findIndex(one => ids.has(one.id))
    if (insert(records, index < 0 && !isFirst ? messages.value.length : Math.max(0, index))) scrollToEnd()
    // Removes the placeholder also if a newer load is running, or else it would stand above the messages until that has ended
    history.value.value ??= { hasOlder }
    return { hasOlder }
  })
  function retryLater(error: unknown): never {
    if (error instanceof Failed && newestIds) later(3000, reload)
    throw error
  }

  /** For every new connection. A covered page does this when it shows again. */
  function reload() {
    markAsOpen()
    if (isVisible()) void history.load()
  }

  /** Loads one more page of older messages. New messages shift the pages, so a page can bring nothing new: then the next one follows. */
  async function loadOlder() {
    if (!hasOlder) return
    let records: ChatMessage[]
    do {
      records = await loadPage(oldestPage + 1)
      oldestPage++
    } while (records.length && !insert(records, 0))
  }

  /** An agent has taken over, with this message. The server may keep that as another chat. */
  function continueWith({ id }: ChatMessage) {
    handOverId = id
    markAsOpen()
  }

  /** Loads everything anew for another user. */
  function restart() {
    messages.value = []
    oldestPage = 1
    newestIds = handOverId = hasOlder = undefined
    void history.load()
  }

  return { shown, history, isToPartner, add, remove, reload, loadOlder, continueWith, restart }
}
