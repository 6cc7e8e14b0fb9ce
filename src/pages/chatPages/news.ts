import { reactive } from 'vue'
import { skJGPush } from '@/device/notify'
import { recordIn } from '@/domain/fields'
import { unreadChannel } from '@/unreadChannel'

/** How often the unread channel has told of something new. */
export const news = reactive({ notices: 0, messages: 0 })

/** A new message in a few words. */
interface Told {
  id: string
  title: string
  content: string
}

const listener = {
  message({ data }: MessageEvent<string>) {
    if (data === '通知') {
      news.notices++
      return
    }
    const told = recordIn<Told>(data)
    if (!told) return
    const { id = '', title = '', content = '' } = told
    skJGPush.addLocalNotification({ messageID: id, builderId: '1', title, content, notificationId: '5' })
    news.messages++
  },
}

/** From the first look at the list on, the phone tells of every new message, whatever the person does. */
export const hearNews = () => void unreadChannel.listeners.add(listener)
