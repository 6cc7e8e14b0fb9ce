import { test as base, expect, type Locator, type Page, type Request } from '@playwright/test'
import { fork, type ChildProcess } from 'node:child_process'
import type { Outcomes } from '../src/device/phone'
import type { AppStorage } from '../src/kit/storage'
import type { TestCommands } from '../server/testCommands'
import { people, type Person } from '../server/seed/users'

export { expect }

/** A position in the demo village, for `setOutcome('position', …)`. */
export const villagePosition = { longitude: 115.502182, latitude: 35.230522 }

export const smallPhoto = {
  name: 'leaf.png', mimeType: 'image/png',
  buffer: Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==', 'base64'),
}

/** The local server. Each test worker starts its own, and every test begins with fresh demo data. */
export class LocalServer {
  private pending = new Map<number, (result: never) => void>()
  private lastId = 0

  /** Errors of the server. A test fails if it leaves any. */
  errors: string[] = []

  private constructor(private server: ChildProcess, readonly address: string) {
    server.stderr!.on('data', text => this.errors.push(String(text)))
    server.on('message', ({ id, result }: { id: number; result: never }) => {
      this.pending.get(id)?.(result)
      this.pending.delete(id)
    })
  }

  static start(): Promise<LocalServer> {
    const server = fork('server/main.ts', {
      execArgv: ['--import', 'tsx'], env: { ...process.env, PORT: '0' }, stdio: ['inherit', 'inherit', 'pipe', 'ipc'],
    })
    let output = ''
    server.stderr!.on('data', text => (output += text))
    return new Promise((resolve, reject) => {
      server.once('message', ({ port }: { port: number }) => resolve(new LocalServer(server, `http://localhost:${port}`)))
      server.once('exit', code => reject(new Error(`The server ended with code ${code}\n${output}`)))
    })
  }

  /** Sends a command to the server's process, for example `command('hurry')`. */
  command<K extends keyof TestCommands>(name: K, ...args: Parameters<TestCommands[K]>): Promise<Awaited<ReturnType<TestCommands[K]>>> {
    const id = ++this.lastId
    return new Promise(resolve => {
      this.pending.set(id, resolve as never)
      this.server.send({ id, name, args })
    })
  }

  /** Returns the server's records of one kind, for example `records('users')`. */
  records = async (name: Parameters<TestCommands['records']>[0]) => (await this.command('records', name)) as any[]

  /** Sends a request as this user, without the app, and returns the result. Without `data` it is a GET. */
  async requestAs(who: Person, operation: string, data?: object): Promise<any> {
    const { token } = await this.command('signIn', who)
    const response = await fetch(`${this.address}/${operation}`, {
      method: data ? 'POST' : 'GET', headers: { 'X-Access-Token': token, 'content-type': 'application/json' }, body: JSON.stringify(data),
    })
    const reply = await response.json()
    expect(reply).toMatchObject({ success: true })
    return reply.result
  }

  /** Returns the code in the newest SMS. */
  lastCode = async (): Promise<string> => (await this.records('inbox'))[0].code

  stop = () => this.server.disconnect()
}

/** Waits for the end of the page transition. Only needed before forced clicks, touches and wheel events: plain clicks wait by themselves. */
export const waitForTransition = (page: Page) => page.locator('.page.on-top').evaluate(async top => {
  await Promise.all(top.getAnimations().map(animation => animation.finished))
})

/** A finger on the touch screen, for gestures that a mouse can't make. */
export async function touchScreen(page: Page) {
  await waitForTransition(page)
  const session = await page.context().newCDPSession(page)
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel', ...touchPoints: { x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints })
  return {
    press: (x: number, y: number) => send('touchStart', { x, y }),
    move: (x: number, y: number) => send('touchMove', { x, y }),
    lift: () => send('touchEnd'),
    cancel: () => send('touchCancel'),
  }
}

/** A Chinese keyboard for the focused field. Until `commit` puts words in their place, the letters stand there as an unfinished composition. */
export async function chineseKeyboard(page: Page) {
  const session = await page.context().newCDPSession(page)
  const press = async (change: () => Promise<unknown>, name = 'Process') => {
    const key = { windowsVirtualKeyCode: 229, key: name, code: '' }
    await session.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', ...key })
    await change()
    await session.send('Input.dispatchKeyEvent', { type: 'keyUp', ...key })
  }
  const commit = (words: string) => press(() => session.send('Input.insertText', { text: words }))
  return {
    /** Types letters one by one. */
    async compose(letters: string) {
      for (let end = 1; end <= letters.length; end++) {
        await press(() => session.send('Input.imeSetComposition', { text: letters.slice(0, end), selectionStart: end, selectionEnd: end }))
      }
    },
    commit,
    /** Confirms words with Enter, which Safari reports after the end of the composition. */
    async commitWithEnter(words: string) {
      await commit(words)
      await press(async () => {}, 'Enter')
    },
  }
}

/** Swipes a row of a list to the left, which shows its buttons. */
export async function swipeLeft(row: Locator) {
  await row.scrollIntoViewIfNeeded()
  const finger = await touchScreen(row.page())
  const { x, y } = (await row.boundingBox())!
  await finger.press(x + 300, y + 20)
  for (const distance of [20, 60, 120, 180]) await finger.move(x + 300 - distance, y + 20)
  await finger.lift()
}

/** The app on one user's phone. */
export class App {
  /** The visible page. The covered pages of the stack are in the document too, so tests search only in here. */
  readonly top: Locator
  readonly toast: Locator
  /** a dialog of the phone, for example for a permission */
  readonly dialog: Locator

  constructor(
    readonly page: Page,
    private server: LocalServer,
    /** Errors in the browser. A test fails if it leaves any. */
    readonly errors: string[] = [],
  ) {
    this.top = page.locator('.page.on-top')
    this.toast = page.locator('.notice')
    this.dialog = page.locator('.dialog').last()
    // Playwright taps at once what people first have to read. Here each of its clicks comes a second after the last one, except in `dblclick`
    void page.addInitScript(() => {
      let delay = 0
      for (const kind of ['touchstart', 'touchend', 'click'] as const) {
        addEventListener(kind, event => {
          if ((event as PointerEvent).pointerType === 'mouse' && event.detail === 1) delay += 1000
          Object.defineProperty(event, 'timeStamp', { value: event.timeStamp + delay })
        }, { capture: true, passive: true })
      }
    })
    // A link to another app would open a browser dialog, which a test can't close
    void page.addInitScript(() => {
      navigation.addEventListener('navigate', event => {
        if (!/^(https?|about|data|blob):/.test(event.destination.url)) event.preventDefault()
      })
    })
    page.on('pageerror', error => this.errors.push(String(error)))
    page.on('console', message => {
      // The browser itself logs failed requests, which many tests cause on purpose
      if (message.type() === 'error' && !/^Failed to load resource|^WebSocket connection .* failed/.test(message.text())) this.errors.push(message.text())
    })
  }

  /** Opens the app, at its start page or at the given address. */
  start = (address = '') => this.page.goto(`${this.server.address}/${address && `#${address}`}`)

  /**
   * Ends the app as phones do whenever they need memory, and starts it again at the same page. Unlike a reload, this loses what only the window knew.
   * Routes and outcomes that were set for the old page no longer apply.
   */
  async restart() {
    const address = this.page.url()
    const next = await this.openWindow()
    await this.page.close()
    await next.page.goto(address)
    return next
  }

  /** Opens another window of the same browser, in which the app still has to be started. */
  openWindow = async () => new App(await this.page.context().newPage(), this.server, this.errors)

  /** Makes the app start with this user logged in. */
  async setLogin(who: Person) {
    const { token, userInfo } = await this.server.command('signIn', who)
    const { verified } = (await this.server.records('users')).find(user => user.id === userInfo.id)
    await this.store({
      userid: userInfo.id, token, phone: userInfo.phone, realname: userInfo.realname, avatar: userInfo.avatar,
      userNum: userInfo.userNum, auth: verified ? '1' : '0', recommended: true,
    })
  }

  /** Logs in with a password, when the login page is open. */
  async logIn(who: Person, password = people[who].password) {
    await this.tap('密码登录 >')
    await this.top.getByPlaceholder('请输入手机号').fill(people[who].phone)
    await this.top.getByPlaceholder('请输入密码').fill(password)
    await this.top.getByRole('button', { name: '登录', exact: true }).click()
    await this.tap('同意')
  }

  /** Ends the login on the server. The app finds out with its next request. */
  endLoginOnServer = () => this.page.evaluate(() => fetch('/sys/logout', { headers: { 'X-Access-Token': JSON.parse(localStorage.getItem('token')!) } }))

  /** Delays the matching requests, or all that go to the server, until the returned function is called. */
  async holdRequests(operation = '**') {
    let release = () => {}
    const released = new Promise<void>(resolve => (release = resolve))
    await this.page.route(operation, async route => {
      const isPageFile = operation === '**' && !route.request().headers()['x-device-type']
      if (!isPageFile) await released
      await route.fallback()
    })
    return release
  }

  /** Collects the requests that the app sends to this operation from now on. */
  requests(operation: string) {
    const sent: Request[] = []
    this.page.on('request', request => {
      if (new URL(request.url()).pathname.endsWith(operation)) sent.push(request)
    })
    return sent
  }

  /** Fills the app's storage before it starts. */
  store = (values: Partial<AppStorage>) => this.page.addInitScript(entries => {
    // This script runs again on a reload, which must not undo the app's own changes
    const doneKey = `stored ${Object.keys(entries)}`
    if (sessionStorage.getItem(doneKey)) return
    sessionStorage.setItem(doneKey, 'yes')
    for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, JSON.stringify(value))
  }, values)

  stored = (key: keyof AppStorage) => this.page.evaluate(name => JSON.parse(localStorage.getItem(name) ?? '""'), key)

  /** Taps the element with exactly this text on the visible page. */
  tap = (text: string) => this.top.getByText(text, { exact: true }).filter({ visible: true }).click()

  /** Returns the address of the visible page, for example "/pages/order/detail?id=7". */
  address = () => decodeURIComponent(new URL(this.page.url()).hash.slice(1))

  back = () => this.page.goBack()

  /** Closes all pages and opens this one, without a restart of the app. */
  relaunch = (address: string) => this.page.evaluate(hash => void (location.hash = hash), address)

  /** Puts another app in front, or brings this one back. */
  setVisibility = (state: DocumentVisibilityState) => this.page.evaluate(value => {
    Object.defineProperty(document, 'visibilityState', { value, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }, state)

  /** Sends the app to the background and brings it back. */
  async pauseAndResume() {
    await this.setVisibility('hidden')
    await this.setVisibility('visible')
  }

  /** Taps a button that asks for files and picks these, by their name in `server/pictures` or with their content. If the phone first asks for the source, `source` is the choice. */
  async pickFiles(button: Locator, files: string[] | typeof smallPhoto[], source = '') {
    await this.setOutcome('permission', 'granted')
    const chooser = this.page.waitForEvent('filechooser')
    await button.click()
    if (source) await this.dialog.getByText(source, { exact: true }).click()
    await (await chooser).setFiles(files.map(file => (typeof file === 'string' ? `server/pictures/${file}` : file)) as typeof smallPhoto[])
  }

  /** Sets the next result of a phone feature, for example `setOutcome('permission', 'denied')`. Works before and after the start of the app. */
  async setOutcome<K extends keyof Outcomes>(name: K, outcome: Outcomes[K]) {
    const set = ([key, value]: any[]) => {
      const outcomes = ((window.phone ??= { outcomes: {} }).outcomes as Record<string, unknown[]>)
      ;(outcomes[key] ??= []).push(value)
    }
    if (this.page.url() === 'about:blank') await this.page.addInitScript(set, [name, outcome])
    else await this.page.evaluate(set, [name, outcome])
  }

  /** Loses the next response of this operation, although the server has done it. */
  loseResponse = (operation: string) => this.page.route(`**/${operation}`, async route => {
    await route.fetch()
    await route.abort()
  }, { times: 1 })

  /** Returns the arguments of all calls to a phone feature, for example `phoneCalls('copy')`. */
  phoneCalls = (name: string) => this.page.evaluate(wanted => window.phone!.calls!.filter(call => call.name === wanted).map(call => call.args), name)
}

type Fixtures = {
  server: LocalServer
  app: App
  /** Logs another user in on a second phone, for tests with several users. */
  openPhone: (who: Person) => Promise<App>
}

export const test = base.extend<Fixtures, { sharedServer: LocalServer }>({
  sharedServer: [async ({}, use) => {
    const server = await LocalServer.start()
    await use(server)
    server.stop()
  }, { scope: 'worker' }],
  server: async ({ sharedServer }, use) => {
    sharedServer.errors = []
    await sharedServer.command('reset')
    await use(sharedServer)
    expect(sharedServer.errors).toEqual([])
  },
  app: async ({ page, server }, use) => {
    const app = new App(page, server)
    await use(app)
    expect(app.errors).toEqual([])
  },
  openPhone: async ({ browser, server }, use) => {
    const phones: App[] = []
    await use(async who => {
      const context = await browser.newContext()
      const app = new App(await context.newPage(), server)
      phones.push(app)
      await app.setLogin(who)
      return app
    })
    for (const app of phones) {
      expect(app.errors).toEqual([])
      await app.page.context().close()
    }
  },
})
