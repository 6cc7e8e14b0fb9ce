import { beforeEach, expect, it } from 'vitest'
import { type LandLease, type LandPublisher, landTypes, LeaseState, transferTypes } from '../../src/domain/landLease'
import { phone, phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people } from '../seed/users'

beforeEach(resetDatabase)

type Ask = ReturnType<typeof phone>
const find = (ask: Ask, filters = {}, pageNo = 1) =>
  ask('POST landLease/landLease/queryLandLeasePageList', { pageNo, pageSize: 10, landType: '', transferType: '', ...filters }) as Promise<LandLease[]>
const own = (ask: Ask) => ask('GET landLease/landLease/queryLandLeaseList', { pageNo: 1, pageSize: 10 }) as Promise<LandLease[]>
const one = (ask: Ask, id: string) => ask('GET landLease/landLease/queryById', { id })
const publish = (ask: Ask, landLeaseContent: string) => ask('POST landLease/landLease/saveLandLease', {
  landLeaseContent, chineseAddress: '山东省菏泽市牡丹区青禾村', mapLongitude: '115.5', mapLatitude: '35.2',
})

it.each([
  ['我要出租山东省菏泽市牡丹区100亩旱地出租 5年，每年每亩价格1000元', ['出租100亩旱地', '出租', '旱地', 100, 5, 1000]],
  ['我有三十亩水浇地想租出去，租三年，一亩地一年八百块', ['出租30亩水浇地', '出租', '水浇地', 30, 3, 800]],
  ['600块钱一亩，水田20亩转包十年', ['转包20亩水田', '转包', '水田', 20, 10, 600]],
  ['合作社101亩果园5年，2026年接手，1500元/亩/年', ['101亩其他耕地', '', '其他耕地', 101, 5, 1500]],
  ['有一亩稻田想互换，价格面议', ['互换1亩水田', '呼唤', '水田', 1, '', '']],
  ['出租20亩旱地，每亩1000元一年，租5年', ['出租20亩旱地', '出租', '旱地', 20, 5, 1000]],
  ['九百一亩，二十亩', ['20亩土地', '', '', 20, '', 900]],
  ['五十一亩地出租，一年一共51000，3号井边上', ['出租51亩土地', '出租', '', 51, '', 1000]],
  ['20多亩旱地转包，每亩600到800', ['转包20亩旱地', '转包', '旱地', 20, '', '']],
  ['两块地出租，北地3亩、南地5亩半，租期4年', ['出租8.5亩土地', '出租', '', 8.5, 4, '']],
  ['一共12亩水田出租，其中2亩荒着', ['出租12亩水田', '出租', '水田', 12, '', '']],
  ['地块平整，欢迎来看', ['地块平整，欢迎来看', '', '', '', '', '']],
])('reads the terms of a lease from "%s"', async (words, fields) => {
  const farmer = phoneOf('farmer')
  await publish(farmer, words)
  const [lease] = await own(farmer)
  expect([lease!.title, lease!.transferType, lease!.landType, lease!.landArea, lease!.leaseYears, lease!.leasePrice]).toEqual(fields)
  expect(lease).toMatchObject({ landIntroduction: words, isRelease: LeaseState.published })
})

it('a visitor can filter by every land type and kind of transfer', async () => {
  for (const landType of landTypes) {
    for (const transferType of transferTypes) {
      const found = await find(phone(), { landType, transferType })
      expect(found.length, landType + transferType).toBeGreaterThan(0)
      expect(found.every(lease => lease.landType === landType && lease.transferType === transferType)).toBe(true)
    }
  }
  expect((await find(phone(), {}, 3)).length).toBe(10)
  expect(await find(phone(), {}, 9)).toEqual([])
})

it('only the owner can change a lease, and see it while it is cancelled', async () => {
  const [farmer, neighbour] = [phoneOf('farmer'), phoneOf('neighbour')]
  await publish(farmer, '出租3亩旱地')
  const [lease] = await own(farmer)
  const { id } = lease!
  expect((await find(phone()))[0]!.id).toBe(id)

  const cancel = { id, isRelease: LeaseState.cancelled }
  expect(await neighbour('POST landLease/landLease/edit', cancel)).toMatch('refused')
  expect(await neighbour('DELETE landLease/landLease/delete', { id })).toMatch('refused')
  expect(await one(neighbour, id)).toMatchObject({ isRelease: LeaseState.published })

  await farmer('POST landLease/landLease/edit', cancel)
  expect([await one(neighbour, id), await one(phone(), id)]).toEqual([expect.stringContaining('已取消'), expect.stringContaining('已取消')])
  expect((await find(neighbour)).some(found => found.id === id)).toBe(false)
  expect(await one(farmer, id)).toMatchObject(cancel)

  await farmer('DELETE landLease/landLease/delete', { id })
  expect((await own(farmer)).some(found => found.id === id)).toBe(false)
})

it('phone numbers are shown only of users who have published something', async () => {
  const publisher = () => phone()('GET landLease/landLease/userById', { userId: people.farmer.id }) as Promise<LandPublisher>
  expect((await publisher()).TaskNumberAvgScore!.taskNumber).toBeGreaterThan(3)

  Object.assign(db(), { landLeases: [], works: [], machines: [], posts: [], supplies: [], workers: [] })
  expect(await publisher()).toMatchObject({ PublisherInfo: { realname: people.farmer.name, phone: '' }, TaskNumberAvgScore: { taskNumber: 0 } })
  expect(await phone()('GET sys/user/userById', { userId: people.farmer.id })).toMatchObject({ realname: people.farmer.name, phone: '' })
  await publish(phoneOf('farmer'), '转让2亩菜地')
  expect(await publisher()).toMatchObject({ PublisherInfo: { phone: people.farmer.phone }, TaskNumberAvgScore: { taskNumber: 1 } })
})
