// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { createApp, h } from 'vue'
import { expect, it, vi } from 'vitest'
import { reLaunch, storage } from '@/kit'
import { providePage } from '@/kit/page'
import { addressOf, topPage } from '@/kit/stack'
import { forgetMe } from '@/store/me'
import { useUserStore } from '@/store/user'
import { useSignIn } from './signIn'

const answers: Record<string, unknown> = {
  'sys/alipay/notify': { openId: 'A1', province: '山东省', city: '菏泽市', gender: 'm', nickName: '秋生', avatar: '/a.png' },
  'sys/zfbLogin': { token: 'T', userInfo: { id: '42', realname: '秋生', phone: '13800000001', recommendSwitch: 'N' } },
}
vi.stubGlobal('fetch', async (url: string) =>
  new Response(JSON.stringify({ success: true, result: answers[new URL(url).pathname.slice(1)] ?? {} })))
vi.mock('@/device/alipay', () => ({ authoriseAlipay: async () => 'code' }))
vi.mock('@/device/socket', () => ({ connectSocket: () => undefined }))

/** Signs in with an Alipay account, on a login page that a shared page has asked for. */
async function signInByAlipay(answer: number) {
  vi.useFakeTimers()
  storage.clear()
  forgetMe()
  // A person taps before they sign in
  dispatchEvent(new Event('click'))
  setActivePinia(createPinia())
  useUserStore().isShareUrl = '/pages/farming/farming?id=7'
  answers['sys/user/determinePhoneByOpenId'] = answer
  reLaunch('/pages/login/login')
  await vi.advanceTimersByTimeAsync(0)
  let ways!: ReturnType<typeof useSignIn>
  const page = { setup: () => ((ways = useSignIn()), () => null) }
  createApp({ setup: () => (providePage(topPage.value!), () => h(page)) }).mount(document.createElement('div'))
  void ways.signInByAlipay()
  await vi.advanceTimersByTimeAsync(2000)
  return [decodeURIComponent(addressOf(topPage.value!)), storage.get('token'), storage.get('recommended')]
}

it.each([
  ['a known Alipay account signs in, and the shared page opens', 1, ['/pages/farming/farming?id=7', 'T', false]],
  ['an unknown one goes on to bind a number', 2,
    ['/pages/login/alipay?openId=A1&province=山东省&city=菏泽市&gender=m&alipayName=秋生&avatar=/a.png', '', '']],
  ['any other answer changes nothing', 3, ['/pages/login/login', '', '']],
])('%s', async (_, answer, outcome) => {
  expect(await signInByAlipay(answer)).toEqual(outcome)
})

it('an answer that names nobody signs nobody in', async () => {
  answers['sys/zfbLogin'] = { message: '' }
  expect(await signInByAlipay(1)).toEqual(['/pages/login/login', '', ''])
})
