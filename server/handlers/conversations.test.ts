/*
 * Checks who can see, rate, delete and share assistant conversations, by sending requests as
 * several users and as a visitor. Questions are asked through the talk helper with chosen ids, so
 * later requests can name the records. The database is reset before each test, so ids such as 'a1'
 * can be used again.
 */
import { beforeEach, expect, test } from 'vitest'
import { phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people, type Person } from '../seed/users'

beforeEach(resetDatabase)

const history = 'GET chatBot/recordList'
const shared = 'GET wxshare/WxShareController/slrSessionRecordList'
const share = (ids: string) =>
  ['POST wxshare/WxShareController/add', { infoNo: ids, wxShareType: 'friend', resourceType: 'slr_chat' }] as const

/**
 * Asks one question per id, each awaited before the next, so that the records are stored in the
 * order of the ids. Returns the phone, so the test can go on as the same user.
 */
async function talk(who: Person, ...ids: string[]) {
  const ask = phoneOf(who)
  for (const id of ids) await ask('GET chatBot/askAQuestion', { problem: `你好${id}`, id })
  return ask
}
const idsOf = (reply: any) => reply.records.map((one: any) => one.id)

test('the history has the user\'s questions, newest first, and none for a visitor', async () => {
  const farmer = await talk('farmer', 'a1', 'a2')
  await talk('worker', 'b1')
  // The request names the worker in createBy but still gets the farmer's records, because the
  // handler looks only at the logged-in user.
  expect(idsOf(await farmer(history, { createBy: people.worker.id }))).toEqual(['a2', 'a1'])
  const visitor = phoneOf()
  // A visitor does get an answer to a question; only the history stays empty.
  expect(await visitor('GET chatBot/askAQuestion', { problem: '你好', id: 'c1' })).toMatchObject({ id: 'c1', itemType: 'text' })
  expect(await visitor(history, { createBy: '' })).toMatchObject({ records: [], pages: 0 })
})

test('a question with an id that is in use doesn\'t change another user\'s record', async () => {
  await talk('farmer', 'a1')
  const answer = await phoneOf('worker')('GET chatBot/askAQuestion', { problem: '再见', id: 'a1' })
  // The answer must name a different record id, as 'a1' already belongs to the farmer.
  expect(answer.slrSesRecId).not.toBe('a1')
  expect(db().conversations.find(one => one.id === 'a1')).toMatchObject({ createBy: people.farmer.id, problem: '你好a1' })
})

test('users can rate and delete only their own records', async () => {
  const farmer = await talk('farmer', 'a1', 'a2')
  await farmer('GET chatBot/goodStatus', { recordId: 'a1', status: 1, feedbackContent: '', goodWords: '回答准确' })
  // A second opinion overwrites the first, so goodStatus ends at 2. It is kept apart from
  // badStatus, which the next request sets to 1.
  await farmer('GET chatBot/goodStatus', { recordId: 'a1', status: 2, feedbackContent: '', goodWords: '' })
  await farmer('GET chatBot/badStatus', { recordId: 'a1', status: 1, feedbackContent: '', badWords: '没有实际帮助' })
  // Neither another user nor a visitor may touch 'a2'. Its zero statuses and its place in the
  // history below show that the refused requests changed nothing.
  for (const other of [phoneOf('worker'), phoneOf()]) {
    expect(await other('GET chatBot/goodStatus', { recordId: 'a2', status: 1 })).toMatch(/^refused/)
    expect(await other('POST chatBot/edit', { id: 'a2', isDelete: 'Y' })).toMatch(/^refused/)
  }
  const { records } = await farmer(history)
  expect(records).toMatchObject([{ id: 'a2', goodStatus: 0, badStatus: 0 }, { id: 'a1', goodStatus: 2, badStatus: 1 }])
  await farmer('POST chatBot/edit', { id: 'a1', isDelete: 'Y' })
  expect(idsOf(await farmer(history))).toEqual(['a2'])
})

test('others can read a conversation after its user has shared it and until it is deleted', async () => {
  const farmer = await talk('farmer', 'a1', 'a2', 'a3')
  const visitor = phoneOf()
  const read = async () => idsOf(await visitor(shared, { idList: 'a1,a2,a3' }))
  expect(await read()).toEqual([])
  // Shares by people who don't own the records open nothing, because a share counts only when its
  // creator is also the record's creator.
  await phoneOf('worker')(...share('a1,a2'))
  await visitor(...share('a1'))
  expect(await read()).toEqual([])

  await farmer(...share('a1,a2'))
  // 'a3' was requested but not shared, so it is left out. The order is that of the stored records,
  // newest first, not that of idList.
  expect(await read()).toEqual(['a2', 'a1'])
  // Readers of a shared conversation must not learn the id of the user who asked.
  expect(Object.keys((await visitor(shared, { idList: 'a1' })).records[0])).not.toContain('createBy')
  await farmer('POST chatBot/edit', { id: 'a1', isDelete: 'Y' })
  // The share still lists 'a1', but deletion takes precedence over it.
  expect(await read()).toEqual(['a2'])
})
