import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { phone, phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people, type Person } from '../seed/users'

beforeEach(() => {
  resetDatabase()
  vi.useFakeTimers({ toFake: ['Date'] })
})
afterEach(() => void vi.useRealTimers())

const uses = 'irrigationUseRecordHydropower/irrigationUseRecordHydropower'
const [switchPump, payFess] = [`POST ${uses}/remoteSwitchEquipment`, `GET ${uses}/payFess`]
const keeperAt = (ask: ReturnType<typeof phone>, snCode: string, who: Person) => ask('GET responsible/irrigationResponsible/queryByPhone', { snCode, phone: people[who].phone })

it('the responsible person sets password and price, irrigates for a villager and marks the fee as paid', async () => {
  const driver = phoneOf('driver')
  const { responsibleId, ...first } = await keeperAt(driver, '1001', 'driver')
  expect(first).toEqual({ password: '', electricityPrices: '', isUse: 0 })
  const open = { responsibleId, snCode: '1001', cmdCode: 'OPEN_PUMP', password: '1357', electricityPrices: '0.6', userName: '王有田' }
  await driver(switchPump, open)
  expect(await driver(switchPump, open)).toContain('正在使用')

  const known = await keeperAt(driver, '1001', 'driver')
  expect(known).toMatchObject({ electricityPrices: '0.6', isUse: 1 })
  expect(JSON.stringify([known, db().wellKeepers])).not.toContain('"1357"')
  expect(await phoneOf('farmer')(switchPump, { cmdCode: 'CLOSE_PUMP', mcuId: 'MCU371702001' })).toContain('不能关闭')

  vi.setSystemTime(Date.now() + 3_000_000)
  const close = { responsibleId, snCode: '1001', cmdCode: 'CLOSE_PUMP', password: known.password, electricityPrices: '0.6', userName: '' }
  await driver(switchPump, close)
  await driver(switchPump, close)
  const list = (who: Person) => phoneOf(who)(`GET ${uses}/queryBySnCodeUser`, { snCode: '1001', userName: '王有田' })
  const [use, ...others] = await list('driver')
  expect(use).toMatchObject({ electricity: 30, water: 60, totalPrice: 18, durationString: '50分钟', payFees: 2 })
  expect(others).toEqual([])

  expect(await phoneOf('farmer')(payFess, { id: use.id })).toContain('没有找到')
  await driver(payFess, { id: use.id })
  expect((await list('driver'))[0]).toMatchObject({ payFees: 1, payFeesTime: expect.any(String) })
  expect(await list('farmer')).toContain('负责人')
})

it('a well can\'t be opened with a wrong password or by another user', async () => {
  const command = { snCode: '1005', cmdCode: 'OPEN_PUMP', electricityPrices: '0.65', userName: '王有田' }
  const { responsibleId, password } = await keeperAt(phoneOf('driver'), '1005', 'driver')
  expect(await phoneOf('driver')(switchPump, { ...command, responsibleId, password: '0000' })).toContain('密码不正确')
  expect(await phoneOf('farmer')(switchPump, { ...command, responsibleId, password })).toContain('负责人')
  expect(await phoneOf('driver')(switchPump, { ...command, responsibleId, password: '2468' })).toBeNull()
  for (const ask of [phoneOf('farmer'), phone()]) expect(await keeperAt(ask, '1005', 'driver')).toBe('')
})

it('the use of each villager is summed up', async () => {
  const all = await phoneOf('driver')(`GET ${uses}/queryBySnCode`, { snCode: '1005' })
  expect(all.map((one: { userName: string }) => one.userName)).toEqual(['王有田', '钱秀兰', '刘长河'])
  expect(all[1]).toMatchObject({ durationString: '1小时35分钟', electricity: 17.1 })
})
