// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { createApp, h } from 'vue'
import { expect, it, vi } from 'vitest'
import { reLaunch, storage } from '@/kit'
import { providePage } from '@/kit/page'
import { addressOf, topPage } from '@/kit/stack'
import { forgetMe } from '@/store/me'
import { useUserStore } from '@/store/user'
import { useLoginMethods } from './loginMethods'

/**
 * Shared by all tests and changed by them. Keys are URL paths without the leading slash, so a
 * request to `/sys/zfbLogin` gets the entry `sys/zfbLogin`; a path without an entry gets `{}`.
 */
const answers: Record<string, unknown> = {
  'sys/alipay/notify': { openId: 'A1', province: '山东省', city: '菏泽市', gender: 'm', nickName: '秋生', avatar: '/a.png' },
  'sys/zfbLogin': { token: 'T', userInfo: { id: '42', realname: '秋生', phone: '13800000001', recommendSwitch: 'N' } },
}
vi.stubGlobal('fetch', async (url: string) =>
  new Response(JSON.stringify({ success: true, result: answers[new URL(url).pathname.slice(1)] ?? {} })))
// Hoisted above the imports, so that `shell` exists before any imported module runs.
vi.hoisted(() => void (globalThis.shell = { loginByAlipay: async () => 'code' }))
vi.mock('@/device/socket', () => ({ connectSocket: () => undefined }))

/** Logs in with Alipay on a login page that a shared page has opened. Returns the address of the new top page, and what is stored. */
async function loginByAlipay(answer: number) {
  // Comes before the page opens, so that timers started from here on run only when the test
  // advances them.
  vi.useFakeTimers()
  storage.clear()
  forgetMe()
  dispatchEvent(new Event('click'))
  setActivePinia(createPinia())
  useUserStore().isShareUrl = '/pages/farming/farming?id=7'
  answers['sys/user/determinePhoneByOpenId'] = answer
  reLaunch('/pages/login/login')
  await vi.advanceTimersByTimeAsync(0)
  let methods!: ReturnType<typeof useLoginMethods>
  const page = { setup: () => ((methods = useLoginMethods()), () => null) }
  // Mounting runs both setups synchronously, the outer one first: the page is provided before
  // `useLoginMethods` runs, and `methods` is set by the next line.
  createApp({ setup: () => (providePage(topPage.value!), () => h(page)) }).mount(document.createElement('div'))
  // Not awaited, because a timer inside it could not fire before the next line moves the clock.
  void methods.loginByAlipay()
  await vi.advanceTimersByTimeAsync(2000)
  return [decodeURIComponent(addressOf(topPage.value!)), storage.get('token'), storage.get('recommended')]
}

it.each([
  ['a known Alipay account is logged in, and the shared page opens', 1, ['/pages/farming/farming?id=7', 'T', false]],
  ['an unknown Alipay account has to be bound to a phone number', 2,
    ['/pages/login/alipay?openId=A1&province=山东省&city=菏泽市&gender=m&alipayName=秋生&avatar=/a.png', '', '']],
  ['with any other answer the login page stays', 3, ['/pages/login/login', '', '']],
])('%s', async (_, answer, outcome) => {
  expect(await loginByAlipay(answer)).toEqual(outcome)
})

it('an answer without a user logs nobody in', async () => {
  // Stays replaced, so this test has to follow the cases above, which need the token.
  answers['sys/zfbLogin'] = { message: '' }
  expect(await loginByAlipay(1)).toEqual(['/pages/login/login', '', ''])
})
