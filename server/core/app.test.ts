import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest'
import { WebSocket } from 'ws'
import { setUnread } from '../rules/chats'
import { people } from '../seed/users'
import { operations } from './app'
import { signIn } from './session'
import { serveSockets } from './sockets'
import { logIn, phone, phoneOf } from './testPhone'
import { db, resetDatabase } from './database'

beforeEach(resetDatabase)

const call = async (path: string, init: RequestInit = {}) => (await operations.request(path, init)).json() as Promise<any>

const upload = (body: FormData) => call('/sys/common/upload', { method: 'POST', body, headers: { 'X-Access-Token': signIn(people.farmer.id).token } })

describe('operations', () => {
  it('an unknown path is refused by name', async () => {
    expect(await call('/sys/nowhere')).toMatchObject({ success: false, code: 404, message: expect.stringContaining('sys/nowhere') })
  })

  it.each([
    ['an expired token is refused', '/sys/loadPageTable/queryByDate', 'old', 401],
    ['a visitor gets an answer', '/sys/loadPageTable/queryByDate', '', 200],
  ])('on an open operation %s', async (_, path, token, code) => {
    expect((await call(path, { headers: { 'X-Access-Token': token } })).code).toBe(code)
  })

  it('a login that ends while the request body arrives is refused', async () => {
    const { token } = signIn(people.farmer.id)
    const body = new ReadableStream({
      pull(controller) {
        db().tokens.delete(token)
        controller.enqueue(new TextEncoder().encode('{"amount":100}'))
        controller.close()
      },
    }, { highWaterMark: 0 })
    const init = { method: 'POST', headers: { 'X-Access-Token': token, 'content-length': '14' }, body, duplex: 'half' }
    expect(await call('/wechat/withdrawalHistory/merchantRefundAmount', init)).toMatchObject({ code: 401 })
  })

  it('an uploaded file can be downloaded as a whole or in part', async () => {
    const body = new FormData()
    body.append('file', new File(['0123456789'], '录音.mp3'))
    body.append('key', 'user_voice')
    const { message: path } = await upload(body)
    expect(path).toMatch(/^\/user_voice\/\w{32}\.mp3$/)
    const whole = await operations.request(`/voices${path}`)
    expect([whole.headers.get('content-type'), await whole.text()]).toEqual(['audio/mpeg', '0123456789'])
    const part = await operations.request(`/files${path}`, { headers: { range: 'bytes=2-4' } })
    expect([part.status, part.headers.get('content-range'), await part.text()]).toEqual([206, 'bytes 2-4/10', '234'])
  })

  it('scripts in an uploaded HTML page or SVG never run', async () => {
    const send = async (name: string) => {
      const body = new FormData()
      body.append('file', new File(['<svg><script>1</script></svg>'], name))
      const { message } = await upload(body)
      return (await operations.request(`/files${message}`)).headers
    }
    expect((await send('a.svg')).get('content-security-policy')).toContain('sandbox')
    expect((await send('a.html')).get('content-disposition')).toBe('attachment')
  })

  it('every video has a cover picture, in the demo data and among uploads', async () => {
    const body = new FormData()
    body.append('file', new File(['film'], '收麦.MP4'))
    const { message: uploaded } = await upload(body)
    const typeOf = async (path: string) => (await operations.request(`/files${path}`)).headers.get('content-type')
    for (const film of ['/films/harvest.mp4', uploaded]) {
      expect([await typeOf(film), await typeOf(`${film}_picture.jpg`)]).toEqual(['video/mp4', expect.stringMatching('^image/')])
    }
    expect((await operations.request('/files/file/none.mp4_picture.jpg')).status).toBe(404)
  })

  it('the default picture is also served under its old path', async () => {
    const picture = await operations.request('/files/opt%2FupFiles%2F%E9%BB%98%E8%AE%A4%E5%9B%BE.png')
    expect([picture.status, picture.headers.get('content-type')]).toEqual([200, 'image/svg+xml'])
  })
})

describe('sockets', () => {
  const server = createServer()
  let address = ''
  beforeAll(async () => {
    serveSockets(server)
    await new Promise<void>(done => server.listen(0, done))
    address = `ws://localhost:${(server.address() as AddressInfo).port}`
  })
  afterAll(() => void server.close())

  const open = (path: string, token?: string) => new Promise<WebSocket>((resolve, reject) => {
    const socket = new WebSocket(`${address}/${path}`, token ? [token] : [])
    socket.on('open', () => resolve(socket))
    socket.on('error', reject)
  })

  it('an unread notice reaches every phone of the user', async () => {
    const { token } = signIn(people.farmer.id)
    const phones = await Promise.all([1, 2].map(() => open(`websocket/${people.farmer.id}`, token)))
    expect(phones[0]!.protocol).toBe(token)
    const frames = phones.map(phone => new Promise(heard => phone.once('message', heard)))
    setUnread(people.farmer.id, 3)
    await Promise.all(frames)
    phones.forEach(phone => phone.close())
  })

  it.each([
    ['another user\'s channel', () => open(`chatWebSocket/${people.driver.id}`, signIn(people.farmer.id).token), /401/],
    ['a channel that does not exist', () => open('anything/1'), /404/],
    ['a client that pretends to be the hot reload', () => open('websocket/1', 'vite-hmr'), /401/],
  ])('the server refuses %s', async (_, socket, message) => {
    await expect(socket()).rejects.toThrow(message)
  })

  it.each<[string, (ask: ReturnType<typeof phone>) => unknown]>([
    ['a logout', ask => ask('GET sys/logout')],
    ['a password change on another phone', async () => {
      const ask = phoneOf('farmer')
      await ask('PUT sys/user/ChangePasswordByOrdPassword', { ordPassword: people.farmer.password, NewPassword: 'fresh123' })
    }],
    ['a new phone number', async () => {
      const ask = phone()
      await logIn(ask, 'farmer')
      await ask('POST sms/BaiduSMS/sendMessage', '13900000009')
      await ask('POST sys/user/editPhoneNumber', { phone: '13900000009', code: db().inbox[0]!.code })
    }],
  ])('%s closes the sockets of that user and of nobody else', async (_, leave) => {
    const { token, userInfo: { id, userNum } } = signIn(people.farmer.id)
    const bystander = await open(`chatWebSocket/${people.driver.id}`, signIn(people.driver.id).token)
    const channels = await Promise.all([`websocket/${id}`, `chatWebSocket/${id}`, `deviceSocket/${userNum}`].map(path => open(path, token)))
    const ends = channels.map(channel => new Promise(ended => channel.once('close', ended)))
    await leave(phone(token))
    await Promise.all(ends)
    expect(bystander.readyState).toBe(WebSocket.OPEN)
    bystander.close()
  })

  it('the phone that changes the password keeps its socket', async () => {
    const { token } = signIn(people.farmer.id)
    const channel = await open(`websocket/${people.farmer.id}`, token)
    await phone(token)('PUT sys/user/ChangePasswordByOrdPassword', { ordPassword: people.farmer.password, NewPassword: 'fresh123' })
    const heard = new Promise(told => channel.once('message', told))
    setUnread(people.farmer.id, 3)
    await heard
    channel.close()
  })

  it('a visitor may open the channel without an id', async () => {
    (await open('websocket/')).close()
  })
})
