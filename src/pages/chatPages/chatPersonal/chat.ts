import { computed, ref, shallowRef } from 'vue'
import { messageForwarding, wordVerification } from '@/api/chat'
import { userById as queryProfile } from '@/api/user'
import { sendMessage, useChatChannel } from '@/chatChannel'
import { config } from '@/config'
import { askToNotify } from '@/device/browserNotifications'
import {
  type ChatCard, ChatKind, type ChatMessage, type ChatQuery, agentConnectedText, officialServiceName, type PickedItem, type PickedOrder,
  quoteText, randomId, serviceName, type Unsent,
} from '@/domain/chat'
import type { FileKey } from '@/domain/fileKey'
import { onHide, onShow, useLoaded, usePage } from '@/kit'
import { notifyOfMessage } from '@/messageNotifications'
import { me } from '@/store/me'
import { useMessageHistory } from './messageHistory'

/*
 * How a message gets from the input to the list:
 * 1. `ChatInput` calls `sendText`, which asks the server to check the words and then calls `send`. If the check fails, for example without a network,
 *    the text stays in the input.
 * 2. `send` gives the message to the chat channel (`sendMessage`). The channel keeps it in the store `unsent` until it finds it in the server's records.
 * 3. `shown` holds the stored messages followed by the unsent ones; `MessageList` renders it.
 * 4. The channel hands the record to `receive`, which puts it in the place of the unsent message.
 */

export type Chat = ReturnType<typeof useChat>

/** Ids with more digits than a number can hold are sent as text. */
export function numberOrText(id?: string) {
  if (!id) return null
  return Number.isSafeInteger(Number(id)) ? Number(id) : id
}

/** Word checks that are running. They outlive the page, so that a text isn't sent twice when the user reopens the chat and taps again. */
const runningChecks = new Map<string, Promise<void>>()

/** State of the chat page, shared by its components. */
export function useChat({ toUser: partnerId, name, linkId, type = '1' }: ChatQuery, scrollToEnd: () => void) {
  const { handed } = usePage<ChatQuery>()
  const isService = partnerId === config.serviceUserId
  // A link can give a stranger any name and phone number, so the server is asked who this is
  const { value: profile, load: loadProfile } = useLoaded(() => queryProfile({ userId: partnerId }))
  if (!isService && !handed.name) void loadProfile()
  const partner = computed(() => ({
    name: handed.name || (isService ? serviceName : profile.value?.operatingName || profile.value?.realname),
    phone: handed.phone || profile.value?.phone,
  }))

  const userId = ref(me.id)
  /** Receiver of new messages: `partnerId`, or the agent who has taken over from the customer service. */
  const toUser = ref(partnerId)
  /** message that the next text replies to */
  const quote = shallowRef<ChatMessage>()
  /** The message that has just arrived, for `liveText`. */
  const news = shallowRef<{ id: string; text: string }>()
  const sentItems = ref(0)
  const toolsOpen = ref(false)
  /** id of the message whose menu is open */
  const pressed = ref<string>()

  const { shown, history, isToPartner, add, remove, reload, loadOlder, continueWith, restart } = useMessageHistory(partnerId, toUser, userId, scrollToEnd)

  // Another user may have logged in over this page
  onShow(() => {
    if (userId.value === me.id) return
    userId.value = me.id
    toUser.value = partnerId
    quote.value = undefined
    restart()
  })

  useChatChannel({ open: reload, message: receive })
  function receive(message: ChatMessage) {
    if (message.fromUser === userId.value) {
      if (isToPartner(message)) add(message)
      return
    }
    if (message.fromUser === toUser.value && add(message)) {
      scrollToEnd()
      const text = quoteText(message)
      news.value = { id: message.id, text }
      // The server doesn't report messages of an open chat as unread
      if (document.visibilityState === 'hidden') notifyOfMessage({ id: message.id, title: partner.value.name || message.realname, content: text }, partnerId)
    }
    if (message.content !== agentConnectedText || !isService) return
    toUser.value = message.fromUser!
    continueWith(message)
  }

  async function send(message: ChatMessage, upload?: FileKey) {
    const mine: Unsent = { ...message, sendTime: '', fromUser: userId.value, avatar: me.avatar, realname: me.realname, upload }
    // Messages that users write to themselves are shown, but not sent
    const isToSelf = toUser.value === userId.value
    if (isToSelf) add(mine)
    const posted = isToSelf ? undefined : sendMessage(mine)
    scrollToEnd()
    void askToNotify()
    await posted
    toolsOpen.value = false
  }
  const receiver = () => ({ linkId, toUser: toUser.value })

  async function checkAndSend(content: string) {
    // The user may choose another quote during the check
    const quoted = quote.value
    const id = randomId()
    await wordVerification({ data: content })
    if (quote.value === quoted) quote.value = undefined
    void send({ ...receiver(), content, type: ChatKind.text, id, referenceId: quoted?.id ?? null, ...(quoted && { referenceMessage: quoted }) })
  }
  function sendText(content: string) {
    const key = `${partnerId} ${content}`
    const sent = runningChecks.get(key) ?? checkAndSend(content).finally(() => runningChecks.delete(key))
    runningChecks.set(key, sent)
    return sent
  }
  const sendFile = (type: ChatKind.picture | ChatKind.video, file: string, id: string) =>
    send({ ...receiver(), content: file, type, id }, type === ChatKind.video ? 'msg' : 'mag')
  const sendVoice = (file: string, voiceDuration: number) =>
    send({ ...receiver(), content: file, type: ChatKind.voice, id: randomId(), voiceDuration }, 'user_voice')
  function sendCard(type: ChatKind.order | ChatKind.product, item: PickedItem, businessType: ChatCard['businessType'], price?: PickedItem['price']) {
    const { id, name, image, orderStatus, workerId } = item
    void send({ businessId: id, businessType, orderStatus, orderName: name, orderImage: image, workerId, ...receiver(), content: '', type, id: randomId(), price })
  }
  const sendOrder = (order: PickedOrder) => sendCard(ChatKind.order, order, order.orderType)
  function sendItem(item: PickedItem) {
    sentItems.value++
    sendCard(ChatKind.product, item, type === 'work' ? type : Number(type), item.price)
  }

  void history.load()
  onHide(() => name === officialServiceName && messageForwarding({ linkId: numberOrText(linkId), formUser: userId.value }))

  return {
    userId, partnerId, partner, isService, toUser, shown, history, news, quote, toolsOpen, pressed,
    loadOlder, sendText, sendFile, sendVoice, sendOrder, sendItem, sentItems, remove,
  }
}
