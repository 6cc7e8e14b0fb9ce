import { config } from '@/config'
import { record } from './phone'

export interface LocalNotification {
  messageID: string
  builderId: string
  content: string
  title: string
  notificationId: string
}

/** Browsers on phones only allow notifications from a service worker. */
function showInBrowser({ title, content }: LocalNotification) {
  try {
    return window.Notification?.permission === 'granted' && !!new Notification(title, { body: content })
  } catch {
    return false
  }
}

/** Local notifications of the push service. */
export const skJGPush = {
  async addLocalNotification(notification: LocalNotification) {
    record('notify', notification)
    if (showInBrowser(notification) || !config.simulatedPhone) return
    const { showNotification } = await import('./notification')
    showNotification(notification.title, notification.content)
  },
}
