import { showModal } from '@/kit'
import icon from '@/static/img/icon.png'
import { notificationPermission, type LocalNotification } from './localNotifications'
import { isSimulated } from './platform'
import { shell } from './shell'

/** Asks the user to allow notifications, but only once, whatever the answer is. */
export async function askToNotify() {
  if (isSimulated || shell.showNotification || notificationPermission() !== 'default' || document.cookie.includes('notifications=asked')) return
  // A cookie, because a logout can clear the storage
  document.cookie = 'notifications=asked; max-age=31536000; samesite=lax'
  const agrees = await showModal({ title: '权限提示', message: '允许通知后，来了新消息，手机会提醒您', confirmText: '允许' })
  if (agrees) await Notification.requestPermission()
}

/** Browsers on phones only show notifications of a service worker. */
export async function showInBrowser({ title, content, notificationId }: LocalNotification, address: string) {
  try {
    await navigator.serviceWorker.register('notifications.js')
    const worker = await navigator.serviceWorker.ready
    // A new message replaces the former one of the same chat, but sounds again
    const options = { body: content, icon, data: address, tag: address || notificationId, renotify: true }
    await worker.showNotification(title, options)
  } catch (error) {
    console.info('No notification', error)
  }
}
