import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { phone, phoneOf } from '../core/testPhone'
import { db, runPendingTimers, resetDatabase } from '../core/database'

beforeEach(() => {
  resetDatabase()
  vi.useFakeTimers({ toFake: ['Date'] })
})
afterEach(() => void vi.useRealTimers())

const pass = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000)

const [switchPump, ownCard, runs, close] = [
  'POST irrigationUseRecordHydropower/irrigationUseRecordHydropower/remoteSwitchEquipment', 'GET irrigation/waterCardManagement/queryByUserId',
  'GET irrigation/irrigationUseRecord/queryByWaterCardNum', 'PUT irrigation/irrigationUseRecord/closeOrder',
] as const
const [free, busy, offline, stuck] = ['MCU371702001', 'MCU371702002', 'MCU371702003', 'MCU371702004'] as const
const open = (mcuId: string, preDepositAmount: string) => ({ mcuId, cmdCode: 'OPEN_PUMP', cardNum: '', preDepositAmount })
const stop = (mcuId: string) => ({ mcuId, cmdCode: 'CLOSE_PUMP', cardNum: '' })
const well = (ask: ReturnType<typeof phone>, mcuId: string) => ask('GET irrigation/irrigationEquipmentInformation/queryDetailByMcuId', { mcuId })

it('an irrigation run costs what the pump has used, and the rest stays on the card', async () => {
  const farmer = phoneOf('farmer')
  const { cardNum } = await farmer(ownCard)
  await farmer(switchPump, open(free, '20'))
  expect((await well(farmer, free)).isUse).toBe(0)
  expect(await farmer(switchPump, open(free, '20'))).toContain('正在使用')
  runPendingTimers()
  const before = await well(farmer, free)
  expect(before).toMatchObject({ isUse: 1, cardNum })

  pass(60)
  const [run] = await farmer(runs, { waterCardNum: cardNum, status: '1' })
  expect(run).toMatchObject({ mcuId: free, money: '20.00', ramainingBalance: '17.00' })
  expect((await well(farmer, free)).sumWater).toBeGreaterThan(before.sumWater)
  expect(await farmer(close, { id: run.id })).toContain('停止灌溉')

  await farmer(switchPump, stop(free))
  runPendingTimers()
  expect((await well(farmer, free)).isUse).toBe(0)
  expect(await farmer(runs, { waterCardNum: cardNum, status: '1' })).toEqual([])
  expect((await farmer(runs, { waterCardNum: cardNum, status: '2' }))[0]).toMatchObject({ id: run.id, usageAmount: '3.00' })
  expect((await farmer(ownCard)).balance).toBe('283.50')
})

it('a pump stops when its money is used up, and the run stays open until it is closed or another user starts the well', async () => {
  const [farmer, shopkeeper] = [phoneOf('farmer'), phoneOf('shopkeeper')]
  const irrigateToTheEnd = async (money: string) => {
    await farmer(switchPump, open(free, money))
    runPendingTimers()
    pass(600)
  }
  await irrigateToTheEnd('15')
  expect((await well(farmer, free)).isUse).toBe(0)
  const [run] = await farmer(runs, { status: '1' })
  expect(run).toMatchObject({ ramainingBalance: '0.00' })
  // The used money has left the card, and nothing is kept back for the run that is still open
  expect((await farmer(ownCard)).balance).toBe('271.50')
  expect(await farmer(switchPump, open('MCU371702005', '271.51'))).toBe('refused: 余额不足，最多可预存271.5元')
  expect(await shopkeeper(close, { id: run.id })).toContain('没有找到')
  await farmer(close, { id: run.id })
  await farmer(close, { id: run.id })
  expect((await farmer(ownCard)).balance).toBe('271.50')

  await irrigateToTheEnd('10')
  await shopkeeper(switchPump, open(free, '10'))
  expect(await farmer(runs, { status: '1' })).toEqual([])
  expect((await farmer(ownCard)).balance).toBe('261.50')
})

it('money that is reserved for one pump can\'t be used for a second one', async () => {
  const farmer = phoneOf('farmer')
  await farmer(switchPump, open(free, '200'))
  expect(await farmer(switchPump, open('MCU371702005', '100'))).toBe('refused: 正在进行的灌溉已预存200元，最多还可预存86.5元')
  expect(await farmer(switchPump, open('MCU371702005', '86.50'))).toBeNull()
})

it.each([
  ['no money', 'farmer', open(free, '0'), '正确的预存金额'],
  ['less than a fen', 'farmer', open(free, '10.001'), '正确的预存金额'],
  ['more than the card holds', 'worker', open(free, '8.31'), '最多可预存8.3元'],
  ['a user without a card', 'newcomer', open(free, '20'), '还没有水卡'],
  ['a well that is offline', 'farmer', open(offline, '20'), '离线'],
  ['a well that runs for a neighbour', 'farmer', open(busy, '20'), '正在使用'],
  ['stopping a neighbour\'s water', 'farmer', stop(busy), '不能关闭'],
  ['an unknown well', 'farmer', open('4006381333931', '20'), '没有找到'],
] as const)('an irrigation command is refused: %s', async (_, who, command, words) => {
  expect(await phoneOf(who)(switchPump, command)).toContain(words)
  expect(db().irrigationRuns.filter(one => !one.status)).toEqual([])
})

it('a well that never starts costs nothing', async () => {
  const farmer = phoneOf('farmer')
  await farmer(switchPump, open(stuck, '286.50'))
  runPendingTimers()
  expect((await well(farmer, stuck)).isUse).toBe(0)
  expect(await farmer(switchPump, open(free, '286.50'))).toBeNull()
})

it('a well doesn\'t show the full card number of another user', async () => {
  const own = (await phoneOf('neighbour')(ownCard)).cardNum
  const farmer = phoneOf('farmer')
  const { irrigationEquipmentInformationIPage: wells, ...counts } = await farmer('GET irrigation/irrigationEquipmentInformation/queryHydropowerListNoPage', { snCode: '青禾村' })
  expect(counts).toEqual({ OnlineNumber: 2, NotOnline: 1, runNumber: 1, stopNumber: 2 })
  expect(wells[1].cardNum).toMatch(/^\*+\d{4}$/)
  const seen = JSON.stringify([wells, await phone()('GET irrigation/irrigationEquipmentInformation/queryRemoteList')])
  expect(seen).not.toContain(own)
  expect((await well(phoneOf('neighbour'), busy)).cardNum).toBe(own)
})
