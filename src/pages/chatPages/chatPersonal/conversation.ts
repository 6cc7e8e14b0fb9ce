import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { getChatRecords, messageForwarding, resetWindows, wordVerification } from '@/api/chat'
import { post, useChatChannel } from '@/chatChannel'
import { config } from '@/config'
import { ChatKind, type ChatMessage, handOver, officialServiceName, type PickedItem, type PickedOrder, randomId, serviceName } from '@/domain/chat'
import { onHide, onShow, useLoaded, usePage } from '@/kit'
import { me } from '@/store/me'
import { removeUnsent, type Unsent, unsent } from '@/store/unsentMessages'
import { Failed } from '@/utils/outcome'
import type { FileKey } from '@/utils/request'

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

const pageSize = 30

/** An id with more digits than a number holds exactly travels as text. */
export const numberOrText = (id?: string) => (id ? (Number.isSafeInteger(Number(id)) ? Number(id) : id) : null)

/** texts whose words are being checked, also for a page that has closed meanwhile */
const checking = new Map<string, Promise<void>>()

/** The talk with one person: what was said, and how more is said. `moved` hears when the list goes on at its end. */
export function useConversation({ toUser: first, name = '', linkId, type = '1' }: ChatQuery, moved: () => void) {
  const { inSight, later } = usePage()
  const userId = ref(me.id)
  /** The other one; an agent may take the place of the customer service. */
  const toUser = ref(first)
  const isService = computed(() => [serviceName, officialServiceName].includes(name) || toUser.value === config.serviceUserId)
  /** the oldest first */
  const messages = shallowRef<ChatMessage[]>([])
  /** the message that the next text answers */
  const quote = shallowRef<ChatMessage>()
  /** a report that is being written; it outlives the menu that it was opened from */
  const report = ref({ reason: '', words: '' })
  const sentItems = ref(0)
  /** the tools below the input are open */
  const toolsOpen = ref(false)
  /** id of the message whose menu is open */
  const pressed = ref<string>()
  /** the oldest page of the server's records that has come, counted from the newest */
  let page = 1
  /** ids of the newest records that have come: up to there nothing is missing */
  let complete: Set<string> | undefined

  const isDeleted = ({ fromUser, fromDelete, toDelete }: ChatMessage) => (fromUser === userId.value ? fromDelete : toDelete) === 'Y'
  const isThere = ({ id }: ChatMessage) => messages.value.some(one => one.id === id)
  /** what was said, and below it what the server does not have yet */
  const shown = computed(() => [
    ...messages.value,
    ...unsent.value.filter(one => one.fromUser === userId.value && [first, toUser.value].includes(one.toUser) && !isThere(one)),
  ])

  /** Puts records, which the server gives in order and without a gap, behind the first so many messages; says whether any is new. */
  function insert(records: ChatMessage[], place: number) {
    const said = messages.value
    const others = said.slice(place).filter(one => !records.some(({ id }) => id === one.id))
    messages.value = [...said.slice(0, place), ...records.filter(one => !isDeleted(one)), ...others]
    return messages.value.length > said.length
  }

  const ask = (pageNo: number) => getChatRecords({ toUser: first, pageNo, pageSize })

  /** The newest messages, and all that were missed before them. */
  async function loadNewest() {
    const records = await ask(1)
    const known = complete
    let isLong = records.length === pageSize
    for (let pageNo = 2; isLong && known && !records.some(one => known.has(one.id)); pageNo++) {
      const older = await ask(pageNo)
      isLong = older.length === pageSize
      // A message that has come meanwhile pushes the others on
      records.unshift(...older.filter(one => !records.some(({ id }) => id === one.id)))
    }
    return { records, isLong }
  }
  const history = useLoaded(async () => {
    const { records, isLong } = await loadNewest().catch(again)
    const ids = complete = new Set(records.map(one => one.id))
    ids.forEach(removeUnsent)
    const place = messages.value.findIndex(one => ids.has(one.id))
    if (insert(records, Math.max(0, place))) moved()
    return { isLong }
  })
  /** What was missed would else stay away until the connection is lost again. */
  function again(error: unknown): never {
    if (error instanceof Failed && complete) later(3000, connected)
    throw error
  }

  /** New messages push the old ones on, so a page may hold nothing but known ones. */
  async function loadOlder() {
    if (!history.value.value?.isLong) return
    let records: ChatMessage[]
    do {
      records = await ask(page + 1)
      page++
    } while (records.length && !insert(records, 0))
  }

  // Somebody has signed in on the way
  onShow(() => {
    if (userId.value === me.id) return
    userId.value = me.id
    messages.value = []
    quote.value = undefined
    page = 1
    complete = undefined
    void history.load()
  })

  useChatChannel({ open: connected, message: receive })
  /** Nothing arrives while there is no connection, as when the phone sleeps. Who reads the newest messages sits in this talk. */
  function connected() {
    if (inSight()) void history.load()
  }

  function add(message: ChatMessage) {
    if (!isThere(message) && !isDeleted(message)) messages.value = [...messages.value, message]
  }

  function receive(message: ChatMessage) {
    if (message.fromUser === userId.value) {
      if ([first, toUser.value].includes(message.toUser)) add(message)
      return
    }
    if (message.fromUser === toUser.value && !isThere(message)) {
      add(message)
      moved()
    }
    if (message.content === handOver && isService.value) toUser.value = message.fromUser!
  }

  /** Shows a message at once; it is on its way from here on. */
  async function send(message: ChatMessage, upload?: FileKey) {
    const mine: Unsent = { ...message, sendTime: '', fromUser: userId.value, avatar: me.avatar, realname: me.realname, upload }
    if (toUser.value === userId.value) add(mine)
    const sent = toUser.value === userId.value || post(mine)
    moved()
    await sent
    toolsOpen.value = false
  }
  const head = () => ({ linkId, toUser: toUser.value })

  /** Exactly the words and the quote that were checked are sent. */
  async function checkAndSend(content: string) {
    const answered = quote.value
    const id = randomId()
    await wordVerification({ data: content })
    if (quote.value === answered) quote.value = undefined
    void send({ ...head(), content, type: ChatKind.text, id, referenceId: answered?.id ?? null, ...(answered && { referenceMessage: answered }) })
  }
  function sendText(content: string) {
    const key = `${first} ${content}`
    const sent = checking.get(key) ?? checkAndSend(content).finally(() => checking.delete(key))
    checking.set(key, sent)
    return sent
  }
  const sendFile = (type: ChatKind.picture | ChatKind.video, file: string, id: string) =>
    send({ ...head(), content: file, type, id }, type === ChatKind.video ? 'msg' : 'mag')
  const sendVoice = (file: string, voiceDuration: number) =>
    send({ ...head(), content: file, type: ChatKind.voice, id: randomId(), voiceDuration }, 'user_voice')
  function sendCard(type: ChatKind.order | ChatKind.product, item: PickedItem, businessType: number, price?: PickedItem['price']) {
    const { id, name, image, orderStatus, workerId } = item
    void send({ businessId: id, businessType, orderStatus, orderName: name, orderImage: image, workerId, ...head(), content: '', type, id: randomId(), price })
  }
  const sendOrder = (order: PickedOrder) => sendCard(ChatKind.order, order, order.orderType)
  function sendItem(item: PickedItem) {
    sentItems.value++
    sendCard(ChatKind.product, item, item.businessType ?? Number(type), item.price)
  }

  const remove = (id: string) => void (messages.value = messages.value.filter(one => one.id !== id))

  void history.load()
  onHide(() => name === officialServiceName && messageForwarding({ linkId: numberOrText(linkId), formUser: userId.value }))
  // Who is signed out sits nowhere
  onScopeDispose(() => me.id && resetWindows())

  return { userId, first, toUser, shown, history, quote, report, toolsOpen, pressed, loadOlder, sendText, sendFile, sendVoice, sendOrder, sendItem, sentItems, remove }
}
