import dayjs from 'dayjs'
import { beforeEach, expect, it } from 'vitest'
import { payFor, phoneOf } from '../core/testPhone'
import { db, resetDatabase, stamp } from '../core/database'
import { people, type Person } from '../seed/users'

beforeEach(resetDatabase)

const recharges = 'irrigation/waterCardRechargeOrder'
const add = `POST ${recharges}/add`
const form = { createBy: '', cardNum: '', money: '200', adminCard: '371702001', cziphone: '' }
const balance = async (who: Person) => (await phoneOf(who)('GET irrigation/waterCardManagement/queryByUserId')).balance

it('a recharge for another user is booked once, on that user\'s card', async () => {
  const farmer = phoneOf('farmer')
  const id = await farmer(add, { ...form, cziphone: people.worker.phone })
  expect(await farmer(`POST ${recharges}/PaymentCallback`, { id, payWay: 2 })).toContain('还没有收到')
  expect(await payFor(farmer, 'WaterCard', id, '20')).toContain('金额已变化')
  expect(await payFor(farmer, 'WaterCard', id, '200')).toEqual({ paid: true })
  expect(await farmer(`POST ${recharges}/PaymentCallback`, { id, payWay: 2 })).toBeNull()

  expect([await balance('farmer'), await balance('worker')]).toEqual(['286.50', '208.30'])
  expect((await phoneOf('worker')(`GET ${recharges}/getBywaterCardNum`))[0]).toMatchObject({ id, money: '200.00', payWay: 2 })
  expect(await payFor(farmer, 'WaterCard', id, '200')).toContain('已经付款')
  expect(db().bills.filter(one => one.orderId === id)).toMatchObject([{ owner: people.farmer.id }, { owner: people.operator.id, isPending: false }])
})

it.each([
  ['a person without a card', 'newcomer', {}, '还没有水卡'],
  ['a phone without a card', 'farmer', { cziphone: people.newcomer.phone }, '没有水卡'],
  ['an unknown area', 'farmer', { adminCard: '1' }, '没有这个区域号'],
  ['nothing', 'farmer', { money: '0' }, '正确的充值金额'],
  ['parts of a fen', 'farmer', { money: '10.005' }, '正确的充值金额'],
] as const)('a recharge is refused: %s', async (_, who, change, words) => {
  expect(await phoneOf(who)(add, { ...form, ...change })).toContain(words)
})

it('only the administrator of an area can see its recharges', async () => {
  const ask = (who: Person, pageNo: number) =>
    phoneOf(who)(`GET ${recharges}/selectListByAdminCard`, { pageNo, pageSize: 10, createTime: stamp(dayjs().startOf('day')) })
  expect(await Promise.all([1, 2, 3].map(async page => (await ask('operator', page)).length))).toEqual([10, 10, 6])
  expect((await ask('operator', 1))[0]).toMatchObject({ realname: expect.stringMatching(/./), username: expect.stringMatching(/^1/) })
  expect(await ask('farmer', 1)).toContain('管理员')
})

it('the money on the card of a closed account stays in the administrator\'s list, and nobody can use or recharge the card', async () => {
  const [farmer, neighbour] = [phoneOf('farmer'), phoneOf('neighbour')]
  const toFarmer = { ...form, cziphone: people.farmer.phone }
  const unpaid = await neighbour(add, toFarmer)
  const { cardNum } = await farmer('GET irrigation/waterCardManagement/queryByUserId')
  Object.assign(db(), { hireOrders: [], supplyOrders: [], enrolments: [], bills: [], afterSales: [] })
  expect(await farmer('GET sys/user/LogicalLogout')).toBeNull()

  const listed = async (createTime: string) => (await phoneOf('operator')(`GET ${recharges}/selectListByAdminCard`, { pageNo: 1, pageSize: 10, createTime }))[0]
  for (const day of [stamp(), '2020-01-01 00:00:00']) {
    expect(await listed(day)).toMatchObject({ money: '286.50', realname: '注销待退款', username: cardNum, orderStatus: 2 })
  }
  expect(db().inbox[0]).toMatchObject({ phone: people.farmer.phone, text: expect.stringContaining(`${cardNum}里还有286.50元`) })
  expect(await neighbour(add, toFarmer)).toContain('没有水卡')
  expect(await payFor(neighbour, 'WaterCard', unpaid, '200')).toContain('已注销')
})
