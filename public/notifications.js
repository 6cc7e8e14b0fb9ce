// The service worker of the app. It only handles taps on notifications: all files and requests go to the server as if it didn't exist.

async function openApp(address) {
  const windows = await clients.matchAll({ type: 'window', includeUncontrolled: true })
  const app = windows.find(({ url, frameType }) => url.startsWith(registration.scope) && frameType === 'top-level')
  if (!app) return clients.openWindow(`./#${address}`)
  app.postMessage(address)
  return app.focus()
}

addEventListener('notificationclick', event => {
  event.notification.close()
  event.waitUntil(openApp(event.notification.data))
})
