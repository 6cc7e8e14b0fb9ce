// @vitest-environment happy-dom
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { addComments } from '@/api/news'
import * as accountSecurity from '@/api/accountSecurity'
import { sendingMessage } from '@/api/login'
import { deleteCollect } from '@/api/user'
import { uploadFile } from '@/config/api'
import { keepFile } from '@/device/files'
import { navigateBack, openPages, reLaunch, storage } from '@/kit'
import { notice } from '@/kit/notice'
import { Failed, Refused } from './outcome'
import { myRequest, uploadRequest } from './request'

const fetched = vi.fn<(url: string, init: RequestInit) => Promise<Response>>()
const answer = (body: unknown) => fetched.mockResolvedValueOnce(new Response(typeof body === 'string' ? body : JSON.stringify(body)))
const sent = () => fetched.mock.lastCall!
const header = (name: string) => (sent()[1].headers as Record<string, string>)[name]

beforeEach(() => {
  vi.stubGlobal('fetch', fetched)
  storage.clear()
  notice.value = undefined
})
afterEach(() => vi.unstubAllGlobals())

describe('what a reply becomes', () => {
  it.each([
    ['its result', { success: true, result: { id: '1' } }, { id: '1' }],
    ['zero, as a text', { success: true, result: 0 }, '0'],
    ['an empty list', { success: 1, result: [] }, []],
    ['the whole reply when there is no result', { success: '1', result: null, message: '好' }, { success: true, message: '好' }],
    ['a bare text as it is', '添加成功！', '添加成功！'],
  ])('%s', async (_, body, value) => {
    answer(body)
    expect(await myRequest({ url: 'x' })).toEqual(value)
  })

  it.each([
    ['says the server\'s words', { success: false, message: '余额不足' }, Refused, '余额不足'],
    ['is silent without words', { success: false, message: '' }, Refused, undefined],
    ['is silent on a reply of another shape', {}, Refused, undefined],
    ['finds no reply in a proxy\'s page', '<html><body>502</body></html>', Failed, undefined],
    ['finds no reply in nothing', '', Failed, undefined],
    ['finds no reply in half of one', '{"success":true,"resu', Failed, undefined],
  ])('%s', async (_, body, outcome, words) => {
    answer(body)
    await expect(myRequest({ url: 'x' })).rejects.toThrow(outcome)
    expect(notice.value?.text).toBe(words)
  })

  it('fails without a network', async () => {
    fetched.mockRejectedValueOnce(new TypeError('Failed to fetch'))
    await expect(myRequest({ url: 'x' })).rejects.toThrow(Failed)
  })

  it('gives up after a minute', async () => {
    vi.useFakeTimers()
    fetched.mockImplementationOnce((_, { signal }) => new Promise((_, reject) => signal!.addEventListener('abort', reject)))
    const call = expect(myRequest({ url: 'x' })).rejects.toThrow(Failed)
    await vi.advanceTimersByTimeAsync(60_000)
    await call
    vi.useRealTimers()
  })
})

describe('a login that is no longer valid', () => {
  const settled = () => new Promise<void>(resolve => setTimeout(resolve))
  const expired = { success: true, code: 401, message: '登录已失效' }

  it('opens the login page once and wipes the storage', async () => {
    reLaunch('/pages/index/index')
    await settled()
    storage.set('token', 'old')
    storage.set('phone', '13800000001')
    answer(expired)
    answer({ ...expired, code: '401' })
    const calls = await Promise.allSettled([myRequest({ url: 'a' }), myRequest({ url: 'b' })])
    await settled()
    expect(calls.map(call => call.status)).toEqual(['rejected', 'rejected'])
    expect(openPages.value.map(page => page.path)).toEqual(['pages/index/index', 'pages/login/login'])
    expect(storage.get('phone')).toBe('')
    navigateBack()
    await settled()
  })

  it('leaves a newer login alone', async () => {
    storage.set('token', 'old')
    answer(expired)
    const call = myRequest({ url: 'a' })
    storage.set('token', 'new')
    await expect(call).rejects.toThrow(Refused)
    expect(storage.get('token')).toBe('new')
    expect(openPages.value).toHaveLength(1)
  })
})

describe('what is sent', () => {
  it('puts the fields of a GET into the query and names the app', async () => {
    storage.set('token', 'T')
    answer({ success: true })
    await myRequest({ url: 'sys/user/x', data: { name: '张 三', page: 1, none: undefined } })
    expect(new URL(sent()[0]).pathname).toBe('/sys/user/x')
    expect(Object.fromEntries(new URL(sent()[0]).searchParams)).toEqual({ name: '张 三', page: '1' })
    expect([header('X-Access-Token'), header('X-Device-Type')]).toEqual(['T', 'app'])
  })

  it.each([
    ['a delete form-encoded', () => deleteCollect({ informationNumber: '7', createBy: '1', followPeopleId: '', likeStatus: 'Y' }),
      'application/x-www-form-urlencoded', 'informationNumber=7&createBy=1&followPeopleId=&likeStatus=Y'],
    ['the one delete that is JSON', () => accountSecurity.deleteByUserId(), 'application/json;charset:utf-8', '{}'],
    ['a bare phone number', () => sendingMessage('13800000001'), 'application/json;charset:utf-8', '13800000001'],
  ])('sends %s', async (_, call, type, body) => {
    answer({ success: true })
    await call()
    expect([header('content-type'), sent()[1].body]).toEqual([type, body])
  })

  it('keeps the blank at the end of a path', async () => {
    answer({ success: true })
    await addComments({ informationNumber: '7', commentContent: '好', createBy: '1', reviewerLatitude: 35, reviewerLongitude: 115 })
    expect(new URL(sent()[0]).pathname).toMatch(/\/add%20$/)
  })
})

describe('uploads', () => {
  const path = () => keepFile(new File(['x'], 'a.jpg', { type: 'image/jpeg' }))

  it.each([
    ['', () => uploadRequest(path(), 'mag')],
    [' of merchants and operators', () => uploadFile({ filePath: path(), formData: { isup: 1, key: 'mag' } })],
  ])('%s name who sends them, and answer the stored path', async (_, upload) => {
    storage.set('token', 'T')
    answer({ success: true, message: '/mag/a.jpg', result: 'something else' })
    expect(await upload()).toBe('/mag/a.jpg')
    expect(header('X-Access-Token')).toBe('T')
    const form = sent()[1].body as FormData
    expect([form.get('isup'), form.get('key'), (form.get('file') as File).name]).toEqual(['1', 'mag', 'a.jpg'])
  })

  it('wait for a login that comes between', async () => {
    reLaunch('/pages/index/index')
    storage.set('token', 'old')
    answer({ success: false, code: 401, message: '登录已失效' })
    answer({ success: true, message: '/mag/a.jpg' })
    const upload = uploadRequest(path(), 'mag')
    await vi.waitFor(() => expect(openPages.value).toHaveLength(2))
    storage.set('token', 'new')
    navigateBack()
    expect(await upload).toBe('/mag/a.jpg')
    expect(header('X-Access-Token')).toBe('new')
  })

  it('say why they were refused', async () => {
    answer({ success: false })
    await expect(uploadRequest(path(), 'mag')).rejects.toThrow(Refused)
    expect(notice.value?.text).toBe('获取数据失败')
  })
})
