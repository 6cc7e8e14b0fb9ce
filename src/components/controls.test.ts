// @vitest-environment happy-dom
import { createPinia } from 'pinia'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { createApp, defineComponent, h, nextTick, type App, type Component } from 'vue'
import { config } from '@/config'
import { openPages, reLaunch } from '@/kit'
import { toast } from '@/kit/toast'
import { providePage } from '@/kit/page'
import ChildComponent from '@/controls/ChildComponent.vue'
import mobile from '@/controls/mobile.vue'
import sharePopup from './sharePopup.vue'
import uniTitle from './uni-title/uni-title.vue'

const sent: { path: string; body: unknown }[] = []
vi.stubGlobal('fetch', async (url: string, { body }: { body?: string }) => {
  sent.push({ path: new URL(url).pathname, body: JSON.parse(body ?? '{}') })
  return new Response('{"success":true}')
})

let app: App
const emitted: unknown[][] = []
const pageUpdated = () => new Promise<void>(resolve => setTimeout(resolve, 10))

/** Mounts a control on a page and records its events in `emitted`. */
function mount(control: Component, props: Record<string, unknown>, events: string[] = []) {
  const listeners = Object.fromEntries(events.map(name => [`on${name[0]!.toUpperCase()}${name.slice(1)}`, (...args: unknown[]) => emitted.push([name, ...args])]))
  document.body.innerHTML = '<div id="app"></div>'
  app = createApp(defineComponent(() => {
    providePage(openPages.value[0]!)
    return () => h(control, { ...props, ...listeners })
  }))
  app.use(createPinia()).mount('#app')
}

const tap = async (text: string) => {
  const button = [...document.querySelectorAll('button')].find(one => one.textContent!.trim() === text || one.getAttribute('aria-label') === text)
  button!.click()
  await pageUpdated()
}
const calls = (name: string) => window.phone!.calls!.filter(call => call.name === name).map(call => call.args)

beforeEach(async () => {
  emitted.length = sent.length = window.phone!.calls!.length = 0
  toast.value = undefined
  reLaunch('/pages/order/order')
  await pageUpdated()
})
afterEach(() => app.unmount())

describe('the call popup', () => {
  it('shows the masked number and calls the real one after the user has given the permission', async () => {
    mount(mobile, { contactPhone: '13800000001', passwordPhone: '138****0001' })
    expect(document.body.textContent).toContain('138****0001')
    window.phone!.next!('permission', 'denied')
    await tap('立即呼叫')
    expect([calls('call'), toast.value?.text]).toEqual([[], '请开启拨号权限'])
    window.phone!.next!('permission', 'granted')
    await tap('立即呼叫')
    expect(calls('call')).toEqual([['13800000001']])
  })
})

describe('the share popup', () => {
  const item = { title: '收割机', summary: '点击查看完整内容', hrefs: 'https://x/#/pages/share/share', objData: { infoNo: '7', resourceType: 'AgrMachine' }, mainImage: '/a.jpg' }

  it.each([
    ['an item', '朋友圈', item,
      { path: '/wxshare/WxShareController/add', body: { infoNo: '7', wxShareType: 'wx_moment', resourceType: 'AgrMachine' } },
      ['wx_moment', { href: item.hrefs, imageUrl: `${config.baseURL1}/a.jpg` }]],
    ['an article', '微信', { ...item, isTex: true },
      { path: '/information_sharing/informationSharing/add', body: { informationNumber: '7', sharingChannels: 'wx' } },
      ['friend', { href: item.hrefs }]],
    ['a conversation', '微信', { ...item, type: true, shareArr: ['1', '2'], objData: { infoNo: '', resourceType: 'slr_chat' } },
      { path: '/wxshare/WxShareController/add', body: { infoNo: '1,2', wxShareType: 'friend', resourceType: 'slr_chat' } },
      ['friend', { href: `${config.shareHost}/#/pages/kbot/ChatHistory?id=1,2`, imageUrl: config.shareLogo }]],
  ])('records that %s was shared, and passes the right card to the chat app', async (_, way, props, record, card) => {
    window.phone!.next!('wxshare', 'success')
    mount(sharePopup, props, ['close'])
    await tap(way)
    expect(sent).toEqual([record])
    expect(emitted).toEqual([['close']])
    await expect.poll(() => calls('wxshare')).toEqual([[card[0], expect.objectContaining(card[1] as object)]])
  })

  it('shares no conversation without chosen questions, and lets the page draw the poster', async () => {
    mount(sharePopup, { type: true }, ['close', 'createImg'])
    await tap('微信')
    expect(toast.value?.text).toBe('请选择分享内容')
    await tap('生成图片')
    expect([sent, emitted]).toEqual([[], [['createImg']]])
  })
})

describe('the video player', () => {
  it('covers the page if the browser refuses full screen, and emits an event when it is closed', async () => {
    HTMLElement.prototype.requestFullscreen = () => Promise.reject(new TypeError('not allowed'))
    mount(ChildComponent, { isPlay: true, videoUrl: '/a.mp4' }, ['fullscreenchange'])
    await pageUpdated()
    expect(document.querySelector('video')!.src).toBe(`${config.baseURL1}/a.mp4`)
    await tap('关闭')
    expect(emitted).toEqual([['fullscreenchange']])
  })
})

describe('the search field of a list page', () => {
  it('searches for the given text at once, and for everything when the field is emptied', async () => {
    mount(uniTitle, { searchText: '玉米' }, ['search'])
    const field = document.querySelector('input')!
    const type = async (text: string) => {
      field.value = text
      field.dispatchEvent(new Event('input'))
      await nextTick()
    }
    expect([field.value, emitted]).toEqual(['玉米', [['search', '玉米']]])
    await type(' 收割 机 ')
    field.dispatchEvent(new KeyboardEvent('keypress', { key: 'Enter', keyCode: 13 }))
    await type('  ')
    expect(emitted.slice(1)).toEqual([['search', '收割 机'], ['search', '']])
  })

  it('has a button that opens the home page', async () => {
    mount(uniTitle, {})
    await tap('回到首页')
    expect(openPages.value.map(page => page.path)).toEqual(['pages/index/index'])
  })
})
