/*
 * Posts handwritten multipart bodies to the upload route and checks the stored file or the
 * refusal. `field` makes one part and `send` posts the body. The closing `--x--` is added by the
 * tests themselves, so that leaving it out gives a form that breaks off.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { fileTooLarge } from '../../src/domain/limits'
import { operations } from './app'
import { db, resetDatabase } from './database'

// A test with a file of the real limit would take seconds
vi.mock(import('../../src/domain/limits'), async load => ({ ...await load(), largestFile: 1_000_000 }))

beforeEach(resetDatabase)

const send = async (body: string | Uint8Array<ArrayBuffer>, type = 'multipart/form-data; boundary=x') =>
  (await operations.request('/sys/common/upload', { method: 'POST', body, headers: { 'content-type': type } })).json() as Promise<any>
/**
 * The default name closes its own quote, so the header reads `name="file"; filename="a.png"` and
 * the part counts as a file. With a plain name it is a text field.
 */
const field = (text: string, name = 'file"; filename="a.png') => `--x\r\nContent-Disposition: form-data; name="${name}"\r\n\r\n${text}\r\n`

test('a file arrives unchanged, even if its content resembles a boundary', async () => {
  // Long enough to be read in several chunks
  const content = '\r\n--\r\r\n--y\r\n\r\n'.repeat(20_000)
  const { message } = await send(`${field('mag', 'key')}${field(content)}--x--\r\n`)
  expect(message).toMatch(/^\/mag\/\w{32}\.png$/)
  expect(await db().files.get(message)?.content.text()).toBe(content)
})

// The video has 1,200,000 bytes, more than the mocked 1,000,000 plus the 102,400 allowed for small
// fields.
test.each([
  ['no form', 'hello', undefined, '文件没有传完整，请重新上传'],
  ['a form that breaks off', field('abc'), undefined, '文件没有传完整，请重新上传'],
  ['a form without a boundary', `${field('abc')}--x--`, 'multipart/form-data', '文件没有传完整，请重新上传'],
  ['a field without a name', '--x\r\n\r\nabc\r\n--x--', undefined, '请选择要上传的文件'],
  ['a text in place of a file', `${field('abc', 'file')}--x--`, undefined, '请选择要上传的文件'],
  ['too many fields', `${field('1', 'a').repeat(1000)}--x--`, undefined, '提交的内容太多'],
  ['a video that is too large', `${field('a'.repeat(1_200_000))}--x--`, undefined, fileTooLarge],
])('an upload refuses %s and says why', async (_, body, type, message) => {
  expect(await send(body, type)).toMatchObject({ success: false, message })
})
