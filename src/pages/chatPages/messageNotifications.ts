import { reactive } from 'vue'
import { skJGPush } from '@/device/notify'
import { recordIn } from '@/domain/fields'
import { unreadChannel } from '@/unreadChannel'

/** How many notices and messages the unread channel has reported. The message list reloads when a number grows. */
export const received = reactive({ notices: 0, messages: 0 })

/** What the unread channel sends for a new message. */
interface MessagePreview {
  id: string
  title: string
  content: string
}

const listener = {
  message({ data }: MessageEvent<string>) {
    if (data === '通知') {
      received.notices++
      return
    }
    const preview = recordIn<MessagePreview>(data)
    if (!preview) return
    const { id = '', title = '', content = '' } = preview
    skJGPush.addLocalNotification({ messageID: id, builderId: '1', title, content, notificationId: '5' })
    received.messages++
  },
}

/** Shows a notification on the phone for every new message, from now until the app ends. */
export const showNotifications = () => void unreadChannel.listeners.add(listener)
