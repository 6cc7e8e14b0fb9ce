import { showNotify } from 'vant/es/notify'
import 'vant/es/notify/style/index'
import './simulatedNotifications.css'

/** Shows a notification at the top of the simulated phone. */
export const showNotification = (title: string, content: string) =>
  showNotify({ message: `${title}\n${content}`, className: 'notification', teleport: '.phone', duration: 4000 })
