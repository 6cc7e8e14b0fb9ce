import { config } from '@/config'
import { record } from './phone'

export interface LocalNotification {
  messageID: string
  builderId: string
  content: string
  title: string
  notificationId: string
}

/** Browsers on phones leave their notifications to web pages that run in the back. */
function showInBrowser({ title, content }: LocalNotification) {
  try {
    return window.Notification?.permission === 'granted' && !!new Notification(title, { body: content })
  } catch {
    return false
  }
}

/** The push service's own notifications. */
export const skJGPush = {
  async addLocalNotification(notification: LocalNotification) {
    record('notify', notification)
    if (showInBrowser(notification) || !config.simulatedPhone) return
    const { showNotification } = await import('./notification')
    showNotification(notification.title, notification.content)
  },
}
