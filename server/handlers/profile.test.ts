import { beforeEach, expect, test } from 'vitest'
import { operations } from '../core/app'
import { signIn } from '../core/session'
import { db, resetDatabase } from '../core/database'
import { setUnread } from '../rules/chats'
import { people, type Person } from '../seed/users'

beforeEach(resetDatabase)

const as = (who?: Person): Record<string, string> => (who ? { 'X-Access-Token': signIn(people[who].id).token } : {})

const ask = async (path: string, who?: Person) => (await (await operations.request(`/${path}`, { headers: as(who) })).json()).result

const post = (path: string, data: object, who?: Person) =>
  operations.request(`/${path}`, { method: 'POST', headers: as(who), body: JSON.stringify(data) })

test('users see their whole profile, others only its public part', async () => {
  const path = `sys/user/getUserProfile?userId=${people.farmer.id}`
  const own = { sysUser: { identity: '已认证', realname: '赵春生' }, permission: false, statistics: { like: expect.any(Number) } }
  expect(await ask(path, 'farmer')).toMatchObject(own)
  for (const other of ['worker', undefined] as const) {
    expect(await ask(path, other)).toEqual({ sysUser: expect.objectContaining({ realname: '赵春生' }) })
  }
})

test.each([
  ['newcomer', { sysUser: { identity: '未认证' } }],
  ['operator', { permission: true, deviceManage: true }],
] as const)('the profile of the %s', async (who, profile) => {
  expect(await ask(`sys/user/getUserProfile?userId=${people[who].id}`, who)).toMatchObject(profile)
})

test('a visitor without an id has an empty profile and nothing unread', async () => {
  expect(await ask('sys/user/getUserProfile?userId=')).toEqual({})
  expect(await ask('livechat/chatList/queryUnread?fromUser=')).toBe(0)
})

test('unread messages are counted for the logged-in user, not for the id in the query', async () => {
  setUnread(people.driver.id, 3)
  const path = `livechat/chatList/queryUnread?fromUser=${people.driver.id}`
  expect(await ask(path, 'driver')).toBe(3)
  expect(await ask(path, 'worker')).toBe(0)
  expect(await ask(path)).toBe(0)
})

test('a share is saved with its user, and also for a visitor', async () => {
  await post('wxshare/WxShareController/add', { infoNo: '5', wxShareType: 'friend', resourceType: 'AgrMachine' }, 'farmer')
  await post('information_sharing/informationSharing/add', { informationNumber: '6', sharingChannels: 'wx' })
  expect(db().shares).toMatchObject([
    { infoNo: '5', wxShareType: 'friend', resourceType: 'AgrMachine', createBy: people.farmer.id },
    { infoNo: '6', wxShareType: 'wx', resourceType: 'information', createBy: '' },
  ])
})
