import { beforeEach, expect, test } from 'vitest'
import { phone, phoneOf } from '../core/testPhone'
import { resetDatabase } from '../core/database'
import { people } from '../seed/users'

beforeEach(resetDatabase)

const add = 'POST kbot/slrAnswerReporting/add'
const report = { reportContentType: '1,3', reportInfo: '答得不对', reportPic: '', contactInfo: '', slrRecId: 'a1' }

test('users can read their own reports, with the reasons as texts', async () => {
  const farmer = phoneOf('farmer')
  await farmer(add, report)
  const { records } = await farmer('GET kbot/slrAnswerReporting/list', { createBy: people.farmer.id })
  expect(records).toMatchObject([{ reportContentType: '答非所问、有害/不安全', reportInfo: '答得不对', slrRecId: 'a1' }])
  const one = ['GET kbot/slrAnswerReporting/queryById', { id: records[0].id }] as const
  expect(await farmer(...one)).toEqual(records[0])

  const worker = phoneOf('worker')
  expect(await worker('GET kbot/slrAnswerReporting/list', { createBy: people.farmer.id })).toMatchObject({ records: [] })
  expect(await worker(...one)).toMatch(/^refused/)
})

test.each([
  [{ reportContentType: '' }], [{ reportContentType: '99' }], [{ reportInfo: '' }], [{ reportInfo: '长'.repeat(201) }],
  [{ reportPic: '/1,/2,/3,/4,/5' }],
])('a report with %j is refused', async wrong => {
  expect(await phone()(add, { ...report, ...wrong })).toMatch(/^refused/)
})
