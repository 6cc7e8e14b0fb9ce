// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'

const asked: string[] = []
let arrive: () => void
const page = (name: string) => () => {
  asked.push(name)
  return new Promise<never>((_, fail) => (arrive = () => fail(new Error('no network'))))
}
vi.mock('virtual:page-files', () => ({
  links: { 'pages/order/order': ['pages/pay/pay', 'pages/login/login'] },
  default: { 'pages/order/order': page('order'), 'pages/pay/pay': page('pay'), 'pages/login/login': page('login') },
}))
let somethingCame: () => void
vi.stubGlobal('PerformanceObserver', class {
  constructor(heard: () => void) {
    somethingCame = heard
  }
  observe() {}
})

const connection = { saveData: false }
beforeEach(async () => {
  vi.useFakeTimers()
  vi.resetModules()
  asked.length = 0
  Object.assign(navigator, { connection })
  const { prefetchLinkedPages } = await import('./prefetch')
  const { reLaunch } = await import('./stack')
  prefetchLinkedPages()
  reLaunch('/pages/order/order')
  await vi.advanceTimersByTimeAsync(0)
})

it('loads linked pages one by one while the network is idle', async () => {
  await vi.advanceTimersByTimeAsync(900)
  somethingCame()
  await vi.advanceTimersByTimeAsync(900)
  expect(asked).toEqual([])
  await vi.advanceTimersByTimeAsync(100)
  somethingCame()
  await vi.advanceTimersByTimeAsync(5000)
  expect(asked).toEqual(['pay'])
  arrive()
  await vi.advanceTimersByTimeAsync(1000)
  expect(asked).toEqual(['pay', 'login'])
  arrive()
  await vi.advanceTimersByTimeAsync(5000)
  expect(asked).toHaveLength(2)
})

it('loads nothing in advance if the phone saves data', async () => {
  connection.saveData = true
  await vi.advanceTimersByTimeAsync(5000)
  expect(asked).toEqual([])
})
