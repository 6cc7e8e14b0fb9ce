// @vitest-environment happy-dom
import { afterEach, expect, it, vi } from 'vitest'
import { askToNotify } from './browserNotifications'
import { shell } from './shell'

const showModal = vi.hoisted(() => vi.fn())
vi.mock('@/kit', () => ({ showModal }))
vi.hoisted(() => void (globalThis.shell = {}))

const requestPermission = vi.fn()
const browser = (permission?: NotificationPermission) => {
  vi.stubGlobal('Notification', permission && { permission, requestPermission })
  vi.stubGlobal('navigator', { serviceWorker: {} })
}

afterEach(() => {
  document.cookie = 'notifications=; max-age=0'
  vi.clearAllMocks()
})

it.each([[true, 1], [false, 0]])('asks for notifications only once (the user agrees: %s)', async (agrees, requests) => {
  browser('default')
  showModal.mockResolvedValue(agrees)
  await askToNotify()
  localStorage.clear()
  await askToNotify()
  expect([showModal, requestPermission].map(one => one.mock.calls.length)).toEqual([1, requests])
})

it.each([['browsers without notifications', undefined, false], ['users who have refused', 'denied', false], ['the simulated phone', 'default', true]] as const)(
  'asks nothing for %s', async (_, permission, simulatedPhone) => {
    if (simulatedPhone) shell.showNotification = vi.fn()
    browser(permission)
    await askToNotify()
    expect(showModal).not.toHaveBeenCalled()
  })
