import { reactive } from 'vue'
import { skJGPush } from '@/device/localNotifications'
import { recordIn } from '@/domain/fields'
import { formatAddress } from '@/kit/address'
import { unreadChannel } from '@/unreadChannel'

/** Grow when the unread channel reports notices or messages. The message list then reloads. */
export const received = reactive({ notices: 0, messages: 0 })

/** What the unread channel sends for a new message. */
interface MessagePreview {
  id: string
  /** name of the sender */
  title: string
  content: string
}

let lastId = ''

/** Shows a notification that leads to the chat with the sender, or to the message list if their user id is unknown. */
export function notifyOfMessage({ id = '', title = '', content = '' }: Partial<MessagePreview>, fromUser?: string) {
  // Several parts of the app can report the same message
  if (id && id === lastId) return
  lastId = id
  const address = fromUser ? formatAddress('pages/chatPages/chatPersonal/chatPersonal', { toUser: fromUser }) : '/pages/chatPages/chatPages'
  void skJGPush.addLocalNotification({ messageID: id, builderId: '1', title, content, notificationId: '5' }, address)
}

/** Shows a notification if the unread channel has reported a message, and returns whether it has. */
export function notifyOfFrame(data: string) {
  const preview = recordIn<MessagePreview>(data)
  if (preview) notifyOfMessage(preview)
  return Boolean(preview)
}

const listener = {
  /** While there was no connection, some may have come unnoticed. */
  open() {
    received.notices++
    received.messages++
  },
  message({ data }: MessageEvent<string>) {
    if (data === '通知') received.notices++
    else if (notifyOfFrame(data)) received.messages++
  },
}

/** Shows a notification on the phone for every new message, from now until the app ends. */
export const showNotifications = () => void unreadChannel.listeners.add(listener)
