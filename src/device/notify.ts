import { record } from './phone'

export interface LocalNotification {
  messageID: string
  builderId: number | string
  content: string
  title: string
  notificationId: string
}

/** The push service's own notifications. */
export const skJGPush = {
  addLocalNotification(notification: LocalNotification) {
    record('notify', notification)
    if (window.Notification?.permission === 'granted') new Notification(notification.title, { body: notification.content })
  },
}
