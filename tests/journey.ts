import { test as base, expect, type Locator, type Page } from '@playwright/test'
import { fork, type ChildProcess } from 'node:child_process'
import type { Outcomes } from '../src/device/phone'
import type { TestCommands } from '../server/driver'
import { people, type Person } from '../server/seed/users'

export { expect }

/** A server of this worker's own, and a village that every journey finds as on its first day. */
export class Village {
  private waiting = new Map<number, (result: never) => void>()
  private lastId = 0

  /** what has failed in the server; a journey that ends with something in here has failed */
  faults: string[] = []

  private constructor(private server: ChildProcess, readonly address: string) {
    server.stderr!.on('data', text => this.faults.push(String(text)))
    server.on('message', ({ id, result }: { id: number; result: never }) => {
      this.waiting.get(id)?.(result)
      this.waiting.delete(id)
    })
  }

  static start(): Promise<Village> {
    const server = fork('server/main.ts', {
      execArgv: ['--import', 'tsx'], env: { ...process.env, PORT: '0' }, stdio: ['inherit', 'inherit', 'pipe', 'ipc'],
    })
    return new Promise((resolve, reject) => {
      server.once('message', ({ port }: { port: number }) => resolve(new Village(server, `http://localhost:${port}`)))
      server.once('exit', code => reject(new Error(`The server ended with code ${code}`)))
    })
  }

  ask<K extends keyof TestCommands>(name: K, ...args: Parameters<TestCommands[K]>): Promise<Awaited<ReturnType<TestCommands[K]>>> {
    const id = ++this.lastId
    return new Promise(resolve => {
      this.waiting.set(id, resolve as never)
      this.server.send({ id, name, args })
    })
  }

  /** What the server holds, such as `records('users')`. */
  records = async (name: Parameters<TestCommands['records']>[0]) => (await this.ask('records', name)) as any[]

  /** The code in the newest SMS. */
  lastCode = async (): Promise<string> => (await this.records('inbox'))[0].code

  stop = () => this.server.disconnect()
}

/**
 * Waits until the page on top has arrived, for it takes no taps before. A plain click sees to that by itself;
 * a forced one, a finger or a wheel does not look where it lands.
 */
export const settled = (page: Page) => page.locator('.page.on-top').evaluate(async top => {
  const arrival = top.getAnimations({ subtree: true }).filter(one => (one as CSSAnimation).animationName === 'page-settles')
  await Promise.all(arrival.map(one => one.finished))
})

/** The app in a person's hand. */
export class App {
  /** what went wrong inside the app; a journey that ends with something in here has failed */
  readonly errors: string[] = []
  /** The page on top: a journey looks at nothing else. */
  readonly top: Locator
  readonly toast: Locator
  /** a question of the phone's system, a simulated one too */
  readonly dialog: Locator

  constructor(readonly page: Page, private village: Village) {
    this.top = page.locator('.page.on-top')
    this.toast = page.locator('.notice')
    this.dialog = page.locator('.dialog').last()
    // Before it opens another app the browser asks, in a window that no journey can tap away
    void page.addInitScript(() => {
      navigation.addEventListener('navigate', event => {
        if (!/^(https?|about|data|blob):/.test(event.destination.url)) event.preventDefault()
      })
    })
    page.on('pageerror', error => this.errors.push(String(error)))
    page.on('console', message => {
      // The browser's own notes: no answer, or one that refuses
      if (message.type() === 'error' && !/^Failed to load resource|^WebSocket connection .* failed/.test(message.text())) this.errors.push(message.text())
    })
  }

  /** Starts the app, plainly or at a page. */
  start = (address = '') => this.page.goto(`${this.village.address}/${address && `#${address}`}`)

  /** Signed in before the app starts, as somebody who was here yesterday. */
  async signIn(who: Person) {
    const { token, userInfo } = await this.village.ask('signIn', who)
    const { verified } = (await this.village.records('users')).find(one => one.id === userInfo.id)
    const stored = {
      userid: userInfo.id, token, phone: userInfo.phone, realname: userInfo.realname, avatar: userInfo.avatar,
      userNum: userInfo.userNum, auth: verified ? '1' : '0', recommended: true,
    }
    await this.store(stored)
  }

  /** Signs in by hand, on the login page. */
  async logIn(who: Person, password = people[who].password) {
    await this.tap('密码登录 >')
    await this.top.getByPlaceholder('请输入手机号').fill(people[who].phone)
    await this.top.getByPlaceholder('请输入密码').fill(password)
    await this.top.getByRole('button', { name: '登录', exact: true }).click()
    await this.tap('同意')
  }

  /** The server forgets the login, and the app hears of it with its next request. */
  expireLogin = () => this.page.evaluate(() => fetch('/sys/logout', { headers: { 'X-Access-Token': JSON.parse(localStorage.getItem('token')!) } }))

  /** From here on the signal is weak: what the app asks is long on its way, and arrives once the answer is called. */
  async holdBack(operation = '**') {
    let arrive = () => {}
    const signal = new Promise<void>(resolve => (arrive = resolve))
    await this.page.route(operation, async route => {
      if (route.request().headers()['x-device-type']) await signal
      await route.fallback()
    })
    return arrive
  }

  /** Puts something into the app's storage before it starts. */
  store = (values: object) => this.page.addInitScript(entries => {
    // Only once: a reload keeps what the app has made of it
    const mark = `stored ${Object.keys(entries)}`
    if (sessionStorage.getItem(mark)) return
    sessionStorage.setItem(mark, 'yes')
    for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, JSON.stringify(value))
  }, values)

  stored = (key: string) => this.page.evaluate(name => JSON.parse(localStorage.getItem(name) ?? '""'), key)

  /** Taps what says exactly this on the page on top. */
  tap = (text: string) => this.top.getByText(text, { exact: true }).filter({ visible: true }).click()

  /** The address on the address line, such as "/pages/order/detail?id=7". */
  address = () => decodeURIComponent(new URL(this.page.url()).hash.slice(1))

  back = () => this.page.goBack()

  /** Says how the phone's next question or service ends, before or after the app has started. */
  async next<K extends keyof Outcomes>(name: K, outcome: Outcomes[K]) {
    const set = ([key, value]: any[]) => {
      const outcomes = ((window.phone ??= { outcomes: {} }).outcomes as Record<string, unknown[]>)
      ;(outcomes[key] ??= []).push(value)
    }
    if (this.page.url() === 'about:blank') await this.page.addInitScript(set, [name, outcome])
    else await this.page.evaluate(set, [name, outcome])
  }

  /** The server does what it is asked, and its answer gets lost. */
  lose = (operation: string) => this.page.route(`**/${operation}`, async route => {
    await route.fetch()
    await route.abort()
  }, { times: 1 })

  /** What the app asked of the phone, in order. */
  calls = (name: string) => this.page.evaluate(wanted => window.phone!.calls!.filter(call => call.name === wanted).map(call => call.args), name)
}

type Phones = {
  village: Village
  app: App
  /** Gives somebody else a phone of their own, signed in, for errands of two people. */
  neighbour: (who: Person) => Promise<App>
}

export const test = base.extend<Phones, { server: Village }>({
  server: [async ({}, use) => {
    const server = await Village.start()
    await use(server)
    server.stop()
  }, { scope: 'worker' }],
  village: async ({ server }, use) => {
    server.faults = []
    await server.ask('reset')
    await use(server)
    expect(server.faults).toEqual([])
  },
  app: async ({ page, village }, use) => {
    const app = new App(page, village)
    await use(app)
    expect(app.errors).toEqual([])
  },
  neighbour: async ({ browser, village }, use) => {
    const phones: App[] = []
    await use(async who => {
      const context = await browser.newContext()
      const app = new App(await context.newPage(), village)
      phones.push(app)
      await app.signIn(who)
      return app
    })
    for (const app of phones) {
      expect(app.errors).toEqual([])
      await app.page.context().close()
    }
  },
})
