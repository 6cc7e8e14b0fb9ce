import { expect, test } from 'vitest'
import { longestText } from '../../src/domain/limits'
import { people } from '../seed/users'
import { operations } from './app'
import { signIn } from './session'
import { expectUnknown } from './testPhone'
import { db } from './database'

const post = async (path: string, body: BodyInit, type?: string) => {
  const headers: Record<string, string> = { 'X-Access-Token': signIn(people.farmer.id).token, ...type && { 'content-type': type } }
  return (await operations.request(path, { method: 'POST', body, headers })).json() as Promise<any>
}
const json = (path: string, body: object) => post(path, JSON.stringify(body), 'application/json;charset:utf-8')

test.each<[string, string, object, string]>([
  ['an object in place of a text', '/system/nongyouCircle/add', { content: { a: 1 }, images: '' }, '提交的内容格式不正确'],
  ['a list in place of a picture\'s path', '/sys/user/editBasicInformation', { avatar: ['/a.png'] }, '提交的内容格式不正确'],
  ['an object that would change the prototype of all objects', '/sys/user/editBasicInformation', JSON.parse('{"__proto__": {"verified": true}}'), '提交的内容格式不正确'],
  ['a text that is too long', '/system/nongyouCircle/add', { content: '麦'.repeat(longestText + 1) }, `填写的内容太长，最多${longestText}个字`],
  ['a title that is too long', '/nmhzfarmwork/zidiFarmWork/add', { workTitle: '收麦'.repeat(200) }, '填写的内容太长，最多200个字'],
  ['words in place of a price', '/nmhzfarmwork/zidiFarmWork/add', { workTitle: '收麦', workQuotation: '很多' }, '请输入正确的数字'],
  ['a price that is too high', '/nmhzfarmwork/zidiFarmWork/add', { workTitle: '收麦', workQuotation: '1e300' }, '请输入正确的数字'],
  ['impossible coordinates', '/nmhzfarmwork/zidiFarmWork/add', { workTitle: '收麦', mapLatitude: 1e300 }, '位置不正确，请重新选择'],
  ['deeply nested lists', '/system/nongyouCircle/add', JSON.parse('['.repeat(500) + ']'.repeat(500)), '提交的内容格式不正确'],
  ['a body that is too large', '/system/nongyouCircle/add', { content: '', more: '麦'.repeat(1_000_000) }, '提交的内容太多'],
])('the server refuses %s', async (_, path, body, message) => {
  const { posts, works } = db()
  const before = [posts.length, works.length]
  expect(await json(path, body)).toMatchObject({ success: false, message })
  expect([posts.length, works.length]).toEqual(before)
})

test('a plain text in place of a form is refused like an empty form', async () => {
  const answer = await expectUnknown('text', () => post('/receiving_address/receivingAddress/add', '"text"'))
  expect(answer).toMatchObject({ message: '请填写收货人和所在地区' })
})
