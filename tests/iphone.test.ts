import { type ChildProcess, spawn, spawnSync } from 'node:child_process'
import { once } from 'node:events'
import { createServer, type AddressInfo } from 'node:net'
import { expect, test } from './journey'

/*
 * iPhones have another browser engine, WebKit, which Playwright can't drive on all computers. These journeys drive it with the commands of WebDriver.
 * Debian's packages `webkit2gtk-driver` and `xvfb` have what they need; without them they are skipped.
 */
const hasWebKit = spawnSync('sh', ['-c', 'command -v WebKitWebDriver && command -v xvfb-run']).status === 0
test.skip(!hasWebKit, 'needs WebKitWebDriver and xvfb-run')

let driver: ChildProcess
let session: string

async function command(method: 'GET' | 'POST' | 'DELETE', path: string, data?: object) {
  const response = await fetch(session + path, { method, body: data && JSON.stringify(data) })
  const { value } = await response.json()
  if (value?.error) throw new Error(`${value.error}: ${value.message}`)
  return value
}
/** Runs a function in the page. */
const run = <T, A extends unknown[]>(code: (...args: A) => T, ...args: A): Promise<T> => command('POST', '/execute/sync', { script: `return (${code})(...arguments)`, args })

test.beforeAll(async () => {
  const free = createServer().listen(0)
  await once(free, 'listening')
  const { port } = free.address() as AddressInfo
  await new Promise(done => free.close(done))
  // As root, WebKit can't build its sandbox
  const env = { ...process.env, WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS: '1' }
  driver = spawn('xvfb-run', ['-a', '-s', '-screen 0 500x1000x24', 'WebKitWebDriver', `--port=${port}`], { env, stdio: 'ignore', detached: true })
  session = `http://127.0.0.1:${port}/session`
  await expect.poll(() => fetch(`http://127.0.0.1:${port}/status`).then(one => one.ok, () => false)).toBe(true)
  const { sessionId } = await command('POST', '', { capabilities: {} })
  session += `/${sessionId}`
  await command('POST', '/timeouts', { implicit: 10_000 })
  await command('POST', '/window/rect', { x: 0, y: 0, width: 375, height: 812 })
})
test.afterAll(async () => {
  await command('DELETE', '').catch(() => {})
  process.kill(-driver.pid!)
})

const address = () => run(() => location.hash.slice(1))

test('pages can be scrolled, also after their content has changed', async ({ server }) => {
  for (const page of ['/pages/index/index', '/pages/secondaryPage/busyFarming?searchType=1', '/pages/farmProduce/farmProduce']) {
    await command('POST', '/url', { url: `${server.address}/?${Math.random()}#${page}` })
    // At its end, the page loads more
    await expect.poll(() => run(() => {
      const scroller = document.querySelector('.page.on-top .page-scroller')
      scroller?.scrollTo(0, scroller.scrollHeight)
      return scroller?.scrollTop
    }), page).toBeGreaterThan(500)
  }
})

test('the back gesture closes a page, and leaves the app only on the home page', async ({ server }) => {
  await command('POST', '/url', { url: `${server.address}/logo.svg` })
  await command('POST', '/url', { url: `${server.address}/#/pages/index/index` })
  await expect.poll(address).toBe('/pages/index/index')
  const [field] = Object.values(await command('POST', '/element', { using: 'css selector', value: '.page.on-top .word' }))
  // Until the page has come to rest, it can't be tapped
  await expect(() => command('POST', `/element/${field}/click`, {})).toPass()
  await expect.poll(address).toBe('/pages/searchCommon/searchCommon')
  await command('POST', '/back', {})
  await expect.poll(address).toBe('/pages/index/index')
})

test('what the user reads in the circle stays in its place when a new post appears above it', async ({ server }) => {
  const { token, userInfo } = await server.command('signIn', 'farmer')
  await command('POST', '/url', { url: `${server.address}/logo.svg` })
  await run(login => Object.entries(login).forEach(([key, value]) => localStorage.setItem(key, JSON.stringify(value))), { token, userid: userInfo.id })
  await command('POST', '/url', { url: `${server.address}/#/pages/nongyouCircle/nongyouCircle` })
  await expect.poll(() => run(() => document.querySelectorAll('.post-card').length)).toBeGreaterThan(5)
  const text = await run(() => {
    const post = document.querySelectorAll('.post-card')[3]!
    post.scrollIntoView()
    return post.textContent
  })
  const place = () => run(wanted => [...document.querySelectorAll('.post-card')].find(one => one.textContent === wanted)?.getBoundingClientRect().top, text)
  const before = await place()

  await server.requestAs('farmer', 'system/nongyouCircle/add', { content: '村口的桥今天修好了', images: '/mag/a.jpg' })
  await server.command('hurry')
  // Each look at another app loads the posts again, or more of them
  await expect.poll(() => run(() => {
    for (const value of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }
    return document.querySelector('.post-card')!.textContent
  })).toContain('村口的桥今天修好了')
  await expect.poll(place).toBeCloseTo(before!, -1)
})
