// @vitest-environment happy-dom
import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, defineComponent, h, ref, type App, type Component } from 'vue'
import faringCommon from '@/components/faringCommon/faringCommon.vue'
import { openPages, reLaunch } from '@/kit'
import { toast } from '@/kit/toast'
import { providePage } from '@/kit/page'
import { updateMe } from '@/store/me'
import hiring from './hiring.vue'
import User from './User.vue'

// Timers fire only when a test advances the clock through `wait`, so the pauses of 2000 and 3000
// ms below take no real time.
vi.useFakeTimers()

const sent: Record<string, unknown>[] = []
/**
 * Read when an enrolment request arrives, so a test may set it after mounting but must do so
 * before the tap. The hooks don't reset it.
 */
let enrolmentResult: unknown
vi.stubGlobal('fetch', async (url: string, { body }: { body?: string }) => {
  const isOrder = url.endsWith('/zidiOrderEvaluation/add')
  if (isOrder) sent.push(JSON.parse(body!))
  // The invitation test checks the tile made from this item: 09/05 comes from `createTime`, and 3
  // days at 130 give 390元.
  const works = [{ workId: '70', workTitle: '摘苹果', workQuotation: '130', workloadUnit: 1, workloadMu: '3', createTime: '2024-09-05 08:00:00' }]
  return Response.json({ success: true, result: isOrder ? enrolmentResult : works })
})

let app: App
const emitted: unknown[][] = []

/** Mounts a card on a page, and returns what the card exposes. */
function mount(card: Component, props: Record<string, unknown> = {}) {
  document.body.innerHTML = '<div id="app"></div>'
  const exposed = ref()
  app = createApp(defineComponent(() => {
    // The card gets the page that `reLaunch` opened in `beforeEach`, which must therefore run
    // first. `isPopupOpen` looks at the layers of this same page.
    providePage(openPages.value[0]!)
    // Vue hands listeners over as `on…` props, so an event is recorded as its name followed by its
    // arguments, such as `['WorkList', false]`.
    const recordEvent = (name: string) => ({ [`on${name}`]: (...args: unknown[]) => emitted.push([name, ...args]) })
    return () => h(card, { ...props, ref: exposed, ...recordEvent('WorkList'), ...recordEvent('PeopleList'), ...recordEvent('ToClosePopup') })
  }))
  app.use(createPinia()).mount('#app')
  return exposed.value
}
/**
 * The async variant also lets promises settle between timers, so the default 10 ms are enough for
 * the stubbed requests and the rendering after them.
 */
const wait = (milliseconds = 10) => vi.advanceTimersByTimeAsync(milliseconds)
async function tap(text: string) {
  // Takes the first match in document order and throws if there is none. The click happens before
  // the first `await`, so two calls in one `Promise.all` both click before either waits.
  [...document.querySelectorAll<HTMLElement>('button, [role="radio"]')].find(one => one.textContent!.includes(text))!.click()
  await wait()
}
const currentPage = () => openPages.value.at(-1)!
const isPopupOpen = () => openPages.value[0]!.layers.size > 0

beforeEach(async () => {
  // Emptied in place, because the fetch stub and the listeners keep pushing to these same arrays.
  emitted.length = sent.length = 0
  toast.value = undefined
  updateMe({ id: '2' })
  reLaunch('/pages/order/order')
  await wait()
})
afterEach(() => app.unmount())

/**
 * Without `mapLatitude`, the expected request has an empty `workerLatitude`, while the longitude
 * 115.5 goes through.
 */
const work = {
  farmWorkId: '7', createBy: '1', workTitle: '摘苹果', workloadMu: '3', workloadUnit: 1, workQuotation: '130', startTime: '2024-09-10 07:00:00',
  mapLongitude: 115.5, chineseAddress: '青禾村',
}

// User '1' counts as the publisher because `work.createBy` is '1'. An undefined text means that no
// toast appears.
test.each([
  ['a visitor', '', 'pages/login/login', undefined],
  ['the publisher', '1', 'pages/order/order', '不可报名本人发布的活'],
])('on the farm work card, %s cannot sign up', async (_, userId, path, text) => {
  updateMe({ id: userId })
  mount(hiring).submitWork(work)
  await wait()
  expect([currentPage().path, toast.value?.text, isPopupOpen()]).toEqual([path, text, false])
})

test('signing up on the farm work card sends one request and opens the enrolment once after a double tap', async () => {
  mount(hiring).submitWork(work)
  await wait()
  expect(document.querySelector('.ask')!.textContent).toContain('作业量：3天')
  enrolmentResult = '添加成功！'
  await Promise.all([tap('确认报名'), tap('确认报名')])
  // `toMatchObject` also compares the length of arrays, so a second request from the double tap
  // would fail here.
  expect(sent).toMatchObject([{
    farmWorkNumber: '7', workerNumber: '2', userId: '2', createBy: '1', workerLatitude: '', workerLongitude: 115.5, chineseAddress: '青禾村',
    startTime: '2024-09-10 07:00:00', workingCondition: 1, evaluationStateLive: 1, evaluationStatePeople: 1,
  }])
  expect([toast.value?.text, isPopupOpen(), emitted]).toEqual(['报名成功', false, []])
  // The toast comes at once, but the event and the new page only follow within these two seconds.
  await wait(2000)
  expect(emitted).toEqual([['WorkList', false]])
  expect(openPages.value.slice(1)).toMatchObject([{ path: 'pages/findWprk/findWprk', query: { id: '7' } }])
})

test.each([[1, '您报名的农活与您已报名的农活冲突'], ['1000', '报名人数已满']])('the farm work card shows why the server refused the sign-up with code %s', async (code, text) => {
  mount(hiring).submitWork(work)
  await wait()
  enrolmentResult = code
  await tap('确认报名')
  expect([toast.value?.text, isPopupOpen()]).toEqual([text, false])
  // Longer than the two seconds after which a successful sign-up moves on, so a late event or page
  // would be noticed.
  await wait(3000)
  expect([emitted, openPages.value.length]).toEqual([[], 1])
})

test('the sign-up button of the farm work popup sends the enrolment at once, and opens the login page for visitors', async () => {
  updateMe({ id: '' })
  mount(faringCommon, { itemObj: { ...work, id: '7' } })
  await tap('确认报名')
  expect([currentPage().path, sent, emitted]).toEqual(['pages/login/login', [], []])
  updateMe({ id: '2' })
  enrolmentResult = '添加成功！'
  await tap('确认报名')
  expect(sent).toMatchObject([{ farmWorkNumber: '7', workerNumber: '2', createBy: '1' }])
  expect(emitted).toEqual([['ToClosePopup']])
})

test.each([
  ['添加成功！', '邀请成功', [['PeopleList']]],
  [1, '对方已报名，或那几天有别的活', []],
  [1000, '人数已满', []],
])('inviting a worker to an own farm work shows the outcome of the server code %s', async (code, text, events) => {
  const { clickBtn } = mount(User)
  clickBtn({ createBy: '5', lookFarmPeopleId: '50', mapLatitude: 35.2, chineseAddress: '何楼村' })
  await wait()
  expect(document.querySelector('[role="radio"]')!.textContent).toBe('摘苹果09/053天，共390元￥130/天')
  await tap('确定')
  expect([toast.value?.text, sent]).toEqual(['请选择农活', []])
  await tap('摘苹果')
  enrolmentResult = code
  await tap('确定')
  // The roles are swapped compared with a sign-up: `workerNumber` is the `createBy` of the
  // worker's profile, and `createBy` is the inviting user '2'.
  expect(sent).toMatchObject([{
    farmWorkNumber: '70', workerNumber: '5', farmPeopleId: '50', createBy: '2', workerLatitude: 35.2, workerLongitude: '', chineseAddress: '何楼村',
    workingCondition: 2, evaluationStateLive: 1, evaluationStatePeople: 1,
  }])
  expect([toast.value?.text, emitted, isPopupOpen()]).toEqual([text, events, false])
})
