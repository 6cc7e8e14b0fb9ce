// @vitest-environment happy-dom
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { addComments } from '@/api/news'
import * as accountSecurity from '@/api/accountSecurity'
import { sendingMessage } from '@/api/login'
import { deleteCollect } from '@/api/user'
import { uploadFile } from '@/config/api'
import { keepFile } from '@/device/files'
import { navigateBack, openPages, reLaunch, storage } from '@/kit'
import { Failed, Refused } from '@/kit/outcome'
import { toast } from '@/kit/toast'
import { me, updateMe } from '@/store/me'
import { myRequest, sentShares, uploadRequest } from './request'
import { TestUpload } from './testUpload'
import { pauseUntilTap } from './waitForLogin'

const fetched = vi.fn<(url: string, init: RequestInit) => Promise<Response>>()
const answer = (body: unknown) => fetched.mockResolvedValueOnce(new Response(typeof body === 'string' ? body : JSON.stringify(body)))
const sent = () => fetched.mock.lastCall!
const header = (name: string) => (sent()[1].headers as Record<string, string>)[name]

beforeEach(() => {
  vi.stubGlobal('fetch', fetched)
  vi.stubGlobal('XMLHttpRequest', TestUpload)
  fetched.mockReset()
  storage.clear()
  toast.value = undefined
})
afterEach(() => vi.unstubAllGlobals())

describe('responses', () => {
  it.each([
    ['the result', { success: true, result: { id: '1' } }, { id: '1' }],
    ['a result of 0, as a text', { success: true, result: 0 }, '0'],
    ['an empty list', { success: 1, result: [] }, []],
    ['the whole reply when there is no result', { success: '1', result: null, message: '好' }, { success: true, message: '好' }],
    ['a plain text unchanged', '添加成功！', '添加成功！'],
  ])('a request returns %s', async (_, body, value) => {
    answer(body)
    expect(await myRequest({ url: 'x' })).toEqual(value)
  })

  it.each([
    ['shows the message of the server', { success: false, message: '余额不足' }, Refused, '余额不足'],
    ['shows nothing without a message', { success: false, message: '' }, Refused, undefined],
    ['shows nothing for a response in another format', {}, Refused, undefined],
    ['fails on the error page of a proxy', '<html><body>502</body></html>', Failed, undefined],
    ['fails on an empty response', '', Failed, undefined],
    ['fails on an incomplete response', '{"success":true,"resu', Failed, undefined],
  ])('a request %s', async (_, body, outcome, words) => {
    answer(body)
    await expect(myRequest({ url: 'x' })).rejects.toThrow(outcome)
    expect(toast.value?.text).toBe(words)
  })

  it("shows no message if the user hasn't asked for it", async () => {
    answer({ success: false, message: '没有这个接口' })
    await expect(myRequest({ url: 'x', silent: true })).rejects.toThrow(Refused)
    expect(toast.value).toBeUndefined()
  })

  it('fails without a network', async () => {
    fetched.mockRejectedValueOnce(new TypeError('Failed to fetch'))
    await expect(myRequest({ url: 'x' })).rejects.toThrow(Failed)
  })

  it('fails after a minute without an answer', async () => {
    vi.useFakeTimers()
    fetched.mockImplementationOnce((_, { signal }) => new Promise((_, reject) => signal!.addEventListener('abort', reject)))
    const call = expect(myRequest({ url: 'x' })).rejects.toThrow(Failed)
    await vi.advanceTimersByTimeAsync(60_000)
    await call
    vi.useRealTimers()
  })
})

describe('an expired login', () => {
  const settled = () => new Promise<void>(resolve => setTimeout(resolve))
  const expired = { success: true, code: 401, message: '登录已失效' }
  const stack = () => openPages.value.map(page => page.path)
  const tap = () => dispatchEvent(new Event('click'))

  beforeEach(async () => {
    tap()
    reLaunch('/pages/index/index')
    await settled()
    updateMe({ id: '1', token: 'old' })
  })

  it('opens the login page once for all requests, and repeats them after the same user has logged in', async () => {
    answer(expired)
    answer({ ...expired, code: '401' })
    const calls = Promise.all([myRequest({ url: 'a' }), myRequest({ url: 'b' })])
    await settled()
    expect([stack(), storage.get('userid'), me.id]).toEqual([['pages/index/index', 'pages/login/login'], '', '1'])
    answer({ success: true, result: 'A' })
    answer({ success: true, result: 'B' })
    updateMe({ id: '1', token: 'new' })
    expect(await calls).toEqual(['A', 'B'])
    expect(header('X-Access-Token')).toBe('new')
  })

  it.each([
    ['the user closes the login page', () => navigateBack(), ''],
    ['another user logs in', () => updateMe({ id: '2', token: 'new' }), '2'],
  ])('rejects the request that has opened the login page when %s', async (_, step, who) => {
    answer(expired)
    const call = expect(myRequest({ url: 'a' })).rejects.toThrow(Refused)
    await settled()
    step()
    await call
    expect([me.id, fetched.mock.calls.length]).toEqual([who, 1])
  })

  it("doesn't repeat an order, and refuses further orders until the next tap", async () => {
    const order = { url: 'order/add', method: 'POST' } as const
    answer(expired)
    await expect(myRequest(order)).rejects.toThrow(Refused)
    pauseUntilTap()
    updateMe({ id: '1', token: 'new' })
    navigateBack()
    await settled()
    await expect(myRequest(order)).rejects.toThrow(Refused)
    tap()
    answer({ success: true, result: 'ordered' })
    expect(await myRequest(order)).toBe('ordered')
    expect(fetched).toHaveBeenCalledTimes(2)
  })

  describe('when the same user has logged in in another window of the browser', () => {
    const logInElsewhere = (token: string) => {
      storage.set('userid', '1')
      storage.set('token', token)
    }

    it('goes on with that login, but orders nothing by itself', async () => {
      const order = { url: 'order/add', method: 'POST' } as const
      logInElsewhere('new')
      answer(expired)
      await expect(myRequest(order)).rejects.toThrow(Refused)
      await expect(myRequest(order)).rejects.toThrow(Refused)
      answer({ success: true, result: 'A' })
      expect([await myRequest({ url: 'a' }), header('X-Access-Token'), fetched.mock.calls.length]).toEqual(['A', 'new', 2])
    })

    it('opens the login page if that login has expired, too, and looks for a newer one again when the page closes', async () => {
      logInElsewhere('new')
      answer(expired)
      answer(expired)
      const call = myRequest({ url: 'a' })
      await settled()
      expect([stack(), storage.get('token')]).toEqual([['pages/index/index', 'pages/login/login'], ''])
      logInElsewhere('newer')
      answer({ success: true, result: 'A' })
      navigateBack()
      expect([await call, storage.get('token')]).toEqual(['A', 'newer'])
    })
  })

  it('keeps the key of an order whose answer was lost, so that the server does it once', async () => {
    const order = { url: 'order/add', method: 'POST' } as const
    const keys: string[] = []
    for (const reply of [undefined, expired, { success: true }]) {
      if (reply) answer(reply)
      else fetched.mockRejectedValueOnce(new TypeError('Failed to fetch'))
      await myRequest(order).catch(() => {})
      keys.push(header('Idempotency-Key')!)
      updateMe({ id: '1', token: 'new' })
      tap()
    }
    expect(keys).toEqual(Array(3).fill(keys[0]))
  })

  it("doesn't open the login page for a logout or a count of visits", async () => {
    answer(expired)
    await myRequest({ url: 'logout', loginOptional: true })
    expect(stack()).toEqual(['pages/index/index'])
  })

  it("doesn't send a logout again, which would end the new login", async () => {
    updateMe({ token: '' })
    answer({ success: true })
    const call = myRequest({ url: 'logout', loginOptional: true })
    updateMe({ token: 'new' })
    await call
    expect(fetched).toHaveBeenCalledOnce()
  })

  it("doesn't open the login page again after the user has closed it", async () => {
    updateMe({ token: '' })
    pauseUntilTap()
    answer(expired)
    await expect(myRequest({ url: 'a' })).rejects.toThrow(Refused)
    expect([stack(), me.id]).toEqual([['pages/index/index'], ''])
  })

  it('repeats requests that were answered as for a visitor while the login was expired', async () => {
    updateMe({ token: '' })
    answer({ success: true, result: 'for anybody' })
    answer({ success: true, result: 'for them' })
    const call = myRequest({ url: 'a' })
    updateMe({ token: 'new' })
    expect(await call).toBe('for them')
  })

  it("a late 401 for an old token doesn't end a newer login", async () => {
    answer(expired)
    answer({ success: true, result: 'A' })
    const call = myRequest({ url: 'a' })
    updateMe({ token: 'new' })
    expect([await call, stack(), me.token]).toEqual(['A', ['pages/index/index'], 'new'])
  })
})

describe('requests', () => {
  it('a GET has its data in the query, and the headers of the app', async () => {
    updateMe({ id: '1', token: 'T' })
    answer({ success: true })
    await myRequest({ url: 'sys/user/x', data: { name: '张 三', page: 1, none: undefined } })
    expect(new URL(sent()[0]).pathname).toBe('/sys/user/x')
    expect(Object.fromEntries(new URL(sent()[0]).searchParams)).toEqual({ name: '张 三', page: '1' })
    expect([header('X-Access-Token'), header('X-Device-Type')]).toEqual(['T', 'app'])
  })

  it.each([
    ['a form-encoded DELETE', () => deleteCollect({ informationNumber: '7', createBy: '1', followPeopleId: '', likeStatus: 'Y' }),
      'application/x-www-form-urlencoded', 'informationNumber=7&createBy=1&followPeopleId=&likeStatus=Y'],
    ['the only DELETE with JSON', () => accountSecurity.deleteByUserId(), 'application/json;charset:utf-8', '{}'],
    ['a phone number as plain text', () => sendingMessage('13800000001'), 'application/json;charset:utf-8', '13800000001'],
  ])('sends %s', async (_, call, type, body) => {
    answer({ success: true })
    await call()
    expect([header('content-type'), sent()[1].body]).toEqual([type, body])
  })

  it('keeps the space at the end of a path', async () => {
    answer({ success: true })
    await addComments({ informationNumber: '7', commentContent: '好', createBy: '1', reviewerLatitude: 35, reviewerLongitude: 115 })
    expect(new URL(sent()[0]).pathname).toMatch(/\/add%20$/)
  })
})

describe('uploads', () => {
  const path = () => keepFile(new File(['x'], 'a.jpg', { type: 'image/jpeg' }))

  it.each([
    ['of a user', () => uploadRequest(path(), 'mag')],
    ['of merchants and operators', () => uploadFile({ filePath: path(), formData: { isup: 1, key: 'mag' } })],
  ])('%s send the token of the user and return the stored path', async (_, upload) => {
    updateMe({ id: '1', token: 'T' })
    answer({ success: true, message: '/mag/a.jpg', result: 'something else' })
    expect(await upload()).toBe('/mag/a.jpg')
    expect(header('X-Access-Token')).toBe('T')
    const form = sent()[1].body as FormData
    expect([form.get('isup'), form.get('key'), (form.get('file') as File).name]).toEqual(['1', 'mag', 'a.jpg'])
  })

  it.each([['the same user', '1'], ['a visitor', '']])('are repeated after a login if they were sent by %s', async (_, who) => {
    reLaunch('/pages/index/index')
    updateMe({ id: who, token: who && 'old' })
    answer({ success: false, code: 401, message: '登录已失效' })
    answer({ success: true, message: '/mag/a.jpg' })
    const upload = uploadRequest(path(), 'mag')
    await vi.waitFor(() => expect(openPages.value).toHaveLength(2))
    updateMe({ id: '1', token: 'new' })
    expect(await upload).toBe('/mag/a.jpg')
    expect(header('X-Access-Token')).toBe('new')
  })

  it('show the message of the server if they are refused', async () => {
    answer({ success: false })
    await expect(uploadRequest(path(), 'mag')).rejects.toThrow(Refused)
    expect(toast.value?.text).toBe('获取数据失败')
  })

  it('fail a minute after the last byte has moved, not after their start', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    const uploads: TestUpload[] = []
    vi.stubGlobal('XMLHttpRequest', class extends TestUpload {
      override send = async () => void uploads.push(this)
      abort = () => this.onloadend()
    })
    const file = path()
    const failed = vi.fn()
    uploadRequest(file, 'mag').catch(failed)
    await vi.waitUntil(() => uploads.length)
    for (const loaded of [1, 2, 3]) {
      vi.advanceTimersByTime(59_000)
      uploads[0]!.upload.onprogress!({ loaded, total: 4 })
    }
    expect([sentShares.get(file), failed.mock.calls]).toEqual([0.75, []])
    vi.advanceTimersByTime(60_000)
    await vi.waitFor(() => expect(failed).toHaveBeenCalledWith(expect.any(Failed)))
    vi.useRealTimers()
  })
})
