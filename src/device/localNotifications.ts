import { record } from './phone'
import { isSimulated } from './platform'
import { shell } from './shell'

export interface LocalNotification {
  messageID: string
  builderId: string
  content: string
  title: string
  notificationId: string
}

/** Whether the user lets the browser show notifications; undefined if it can't show any. */
export const notificationPermission = () => (navigator.serviceWorker ? window.Notification?.permission : undefined)

/** Local notifications of the push service. */
export const skJGPush = {
  /** A tap on the notification brings the app to the front, and opens the page with this `address`. */
  async addLocalNotification(notification: LocalNotification, address = '') {
    record('notify', notification)
    if (notificationPermission() === 'granted') {
      const { showInBrowser } = await import('./browserNotifications')
      return showInBrowser(notification, address)
    }
    if (!isSimulated) return shell.showNotification?.(notification, address && JSON.stringify({ address }))
    const { showNotification } = await import('./simulatedNotifications')
    showNotification(notification.title, notification.content)
  },
}
