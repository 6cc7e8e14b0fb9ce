import { computed, ref, shallowRef } from 'vue'
import { getChatRecords, wordVerification } from '@/api/chat'
import { useChatChannel } from '@/chatChannel'
import { config } from '@/config'
import { type ChatCard, ChatKind, type ChatMessage, handOver, officialServiceName, randomId, serviceName } from '@/domain/chat'
import { showToast, storage } from '@/kit'

export interface ChatQuery {
  toUser: string
  name?: string
  /** only the list of conversations knows it */
  linkId?: string
  /** 1 supplies, 2 a machine, "work" a farm work */
  type?: string
  id?: string
  /** 1: no orders and products are sent from here */
  isType?: string

  workId?: string
  workTile?: string
  phone?: string
  workloadUnit?: string
  workQuotation?: string
}

export type Conversation = ReturnType<typeof useConversation>

/** The talk with one person: what was said, and how more is said. `moved` hears when the list goes on at its end. */
export function useConversation({ toUser: first, name = '', linkId }: ChatQuery, moved: () => void) {
  const userId = storage.get('userid')
  /** The other one; an agent may take the place of the customer service. */
  const toUser = ref(first)
  const isService = computed(() => [serviceName, officialServiceName].includes(name) || toUser.value === config.serviceUserId)
  /** the oldest first */
  const messages = shallowRef<ChatMessage[]>([])
  /** the message that the next text answers */
  const quote = shallowRef<ChatMessage>()
  /** a report that is being written; it outlives the menu that it was opened from */
  const report = ref({ reason: '', words: '' })
  /** the tools below the input are open */
  const toolsOpen = ref(false)
  let page = 1

  const channel = useChatChannel({ open: connected, message: receive })

  const unknown = (records: ChatMessage[]) => {
    const known = new Set(messages.value.map(one => one.id))
    return records.filter(one => !known.has(one.id))
  }

  /** What a page of the history holds depends on how much was said since. */
  const ask = (pageNo: number) => getChatRecords({ toUser: first, pageNo, pageSize: 30 })

  async function loadNewest() {
    messages.value = await ask(1)
    moved()
  }

  let isFirst = true
  /** Nothing arrives while there is no connection, as when the phone sleeps: later ones ask for what was missed. */
  async function connected() {
    if (isFirst) return void (isFirst = false)
    const missed = unknown(await ask(1))
    if (!missed.length) return
    messages.value = [...messages.value, ...missed]
    moved()
  }

  async function loadOlder() {
    const older = unknown(await ask(++page))
    messages.value = [...older, ...messages.value]
  }

  function receive(message: ChatMessage) {
    if (message.fromUser === toUser.value) {
      messages.value = [...messages.value, ...unknown([message])]
      moved()
    }
    if (message.content === handOver && isService.value) toUser.value = message.fromUser!
  }

  /** Shows a message at once. Without a connection it reaches nobody, and the person is told. */
  function send(message: ChatMessage) {
    messages.value = [...messages.value, { ...message, sendTime: '', fromUser: userId, avatar: storage.get('avatar') }]
    moved()
    if (toUser.value === userId) return
    if (!channel.send(message)) return showToast('暂无网络连接')
    toolsOpen.value = false
  }
  const head = () => ({ linkId, toUser: toUser.value })

  /** Exactly the words and the quote that were checked are sent. */
  async function sendText(content: string) {
    const answered = quote.value
    const id = randomId()
    await wordVerification({ data: content })
    if (quote.value === answered) quote.value = undefined
    send({ ...head(), content, type: ChatKind.text, id, referenceId: answered?.id ?? null, ...(answered && { referenceMessage: answered }) })
  }
  const sendFile = (type: ChatKind.picture | ChatKind.video, content: string, id: string) => send({ ...head(), content, type, id })
  const sendVoice = (content: string, voiceDuration: number, id: string) => send({ ...head(), content, type: ChatKind.voice, id, voiceDuration })
  function sendCard(type: ChatKind.order | ChatKind.product, { price, ...card }: ChatCard) {
    send({ ...card, ...head(), content: '', type, id: randomId(), ...(price !== undefined && { price }) })
  }

  const remove = (id: string) => void (messages.value = messages.value.filter(one => one.id !== id))

  return { userId, toUser, isService, linkId, messages, quote, report, toolsOpen, loadNewest, loadOlder, sendText, sendFile, sendVoice, sendCard, remove }
}
