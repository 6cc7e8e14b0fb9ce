/*
 * Checks consulting an expert and recognising photos, each through the requests of several users.
 * Beyond the replies, the tests look at what a request leaves behind: popularity, chat messages,
 * consultations and stored recognitions.
 */
import { beforeEach, expect, it } from 'vitest'
import type { Expert } from '../../src/domain/expert'
import { phone, phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people } from '../seed/users'

beforeEach(resetDatabase)

it('a question to an expert counts towards popularity and arrives as a chat message', async () => {
  const expertId = people.expert.id
  const [farmer, expert] = [phoneOf('farmer'), phoneOf('expert')]
  const asked = async () => ((await phone()('GET expert/expertCertification/queryByUserId', { userId: expertId })) as Expert).popularity
  // Read before the question, so that the test doesn't depend on the expert's seeded popularity.
  const before = await asked()
  await farmer('POST expert/expertConsultationSession/add', { expertId, problem: '麦叶发黄怎么办？' })
  expect(await asked()).toBe(before + 1)
  expect((await expert('GET livechat/chatList/getList'))[0]).toMatchObject({ toUser: people.farmer.id, content: '麦叶发黄怎么办？' })
  expect(await farmer('GET expert/expertConsultationSession/queryByIdAndExpertId', { expertId })).toHaveLength(1)
  expect(await farmer('POST expert/expertConsultationSession/add', { expertId, problem: '' })).toContain('请输入')
  // The empty question was refused before anything was stored, so there is still one consultation.
  expect(await farmer('GET expert/expertConsultationSession/queryByIdAndExpertId', { expertId })).toHaveLength(1)
})

it('three photos a day can be recognised, and all stay in the history', async () => {
  const ask = phoneOf('neighbour')
  const add = (image: string) => ask('POST imageUnderstanding/imageUnderstanding/add', { image })
  // The first photo is sent twice. Both requests get an answer, but they count once, so the four
  // requests use up exactly the three of the day.
  for (const image of ['/msg/1.jpg', '/msg/1.jpg', '/msg/2.jpg', '/msg/3.jpg']) expect(await add(image)).toContain('照片里')
  expect(await add('/msg/4.jpg')).toContain('今天已经识别3次')
  expect(await ask('GET imageUnderstanding/imageUnderstanding/queryCount')).toBe(3)
  const days = await phoneOf('farmer')('GET imageUnderstanding/imageUnderstanding/selectList')
  // The farmer sent no photo in this test, so these six come from the seed data, grouped by day.
  expect(days.map((one: { imageUnderstandingList: unknown[] }) => one.imageUnderstandingList.length)).toEqual([2, 3, 1])
  // The farmer's 6 and the neighbour's 3 make 9; neither the repeated nor the refused photo adds a
  // record.
  expect(db().recognitions.length).toBe(9)
})
