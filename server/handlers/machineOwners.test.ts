import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { HireState } from '../../src/domain/hireOrder'
import { machineFields, MachineState } from '../../src/domain/machine'
import { approvalDelay } from '../core/approval'
import { expectUnknown, phone, phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people } from '../seed/users'

const { inReview, paused, open, working, takenDown } = MachineState
const machines = 'agriculturalmachineryinformation/agriculturalMachineryInformation'
const licences = 'driversLicense/userDriversLicense'

let driver: ReturnType<typeof phone>
beforeEach(() => {
  resetDatabase()
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  driver = phoneOf('driver')
})
afterEach(() => void vi.useRealTimers())

const machineIn = (state: MachineState) => db().machines.find(one => one.onState === state && one.createBy === people.driver.id)!
const edit = (id: string, changes: object, ask = driver) => ask(`POST ${machines}/edit`, { id, ...changes })

const form = {
  machineSort: 1, machineryName: '五铧犁', machineType: '7', brand: '东方红', hostPicture: '/machines/plough.svg', rentalUnitPrice: '0.11', workEfficiency: '60',
  machineryLongitude: '115.50126', machineryLatitude: '35.23148', onState: 3,
}

it('a new machine belongs to the user who adds it, and appears in the lists after its approval', async () => {
  const list = () => phone()(`POST ${machines}/queryFarmMachineryListApp`, { searchValue: '五铧犁' })
  const forged = { createBy: people.farmer.id, recommend: 'Y' }
  expect(await expectUnknown('createBy, recommend', () => driver(`POST ${machines}/add`, { ...form, ...forged }))).toBeNull()
  const [own] = await driver(`GET ${machines}/AgriculturalMachineryList`, { pageNo: 1, pageSize: 300 })
  expect(own).toMatchObject({ machineryName: '五铧犁', onState: inReview, rentalUnitPrice: 0.11, number: 0 })
  expect(db().machines[0]).toMatchObject({ createBy: people.driver.id, recommend: 'N', sysOrgCode: '', chineseAddress: '山东省菏泽市牡丹区青禾村中心街12号' })
  const before = await list()
  vi.advanceTimersByTime(approvalDelay)
  expect((await list()).length).toBe(before.length + 1)
})

it('all fields of the form are saved', async () => {
  const filled = (text: string, number: number) =>
    Object.fromEntries(Object.entries(machineFields).map(([name, { kind }]) => [name, kind === 'text' ? text : number]))
  await driver(`POST ${machines}/add`, filled('一', 1))
  const [machine] = db().machines
  expect(machine).toMatchObject(filled('一', 1))
  await edit(machine!.id, filled('二', 2))
  expect(await driver(`GET ${machines}/queryById`, { id: machine!.id })).toMatchObject(filled('二', 2))
})

it('every machine is approved, also without a picture and after an edit', async () => {
  await driver(`POST ${machines}/add`, { ...form, hostPicture: '' })
  const [machine] = db().machines
  vi.advanceTimersByTime(approvalDelay)
  expect(machine!.onState).toBe(open)
  await edit(machine!.id, { machineryName: '旧犁' })
  expect(machine).toMatchObject({ machineryName: '旧犁', brand: '东方红', onState: inReview })
  vi.advanceTimersByTime(approvalDelay)
  expect(machine!.onState).toBe(open)
})

it.each([
  ['machineryName', ' ', '请输入农机名称'], ['machineryLongitude', '', '请选择机器位置'], ['rentalUnitPrice', '0.1', '价格不可低于0.11元'],
  ['rentalUnitPrice', '1.234', '价格最多两位小数'], ['rentalUnitPrice', '12000', '价格最多4个字符'], ['machineryName', '犁'.repeat(16), '农机名称最多15个字符'],
])('a machine whose %s is "%s" is refused', async (field, value, reason) => {
  expect(await driver(`POST ${machines}/add`, { ...form, [field]: value })).toBe(`refused: ${reason}`)
  expect(await edit(machineIn(paused).id, { ...form, [field]: value })).toBe(`refused: ${reason}`)
})

it.each([
  [open, { onState: 2 }, { onState: paused }],
  [paused, { onState: 3 }, { onState: open }],
  [paused, { rentalUnitPrice: 9999 }, { onState: paused, rentalUnitPrice: 9999 }],
  [paused, { rentalUnitPrice: 0.1 }, 'refused'],
  [open, { rentalUnitPrice: 50 }, 'refused'],
  [inReview, { onState: 3 }, 'refused'],
  [takenDown, { onState: 3 }, 'refused'],
  [takenDown, { machineryName: '新名字' }, 'refused'],
  [working, { machineryName: '新名字' }, 'refused'],
])('in state %s the owner\'s %j ends in %j', async (state, changes, outcome) => {
  const machine = machineIn(state)
  const before = { ...machine }
  const reply = await edit(machine.id, changes)
  if (outcome === 'refused') expect([reply, machine]).toEqual([expect.stringMatching('refused'), before])
  else expect(machine).toEqual({ ...before, ...outcome as object })
})

it('a machine that works while in review is accepted afterwards', async () => {
  const { machineryId, id } = db().hireOrders.find(one => one.orderStatus === HireState.paid && one.sellerId === people.driver.id)!
  const machine = db().machines.find(one => one.id === machineryId)!
  machine.onState = paused
  await edit(machineryId, { brand: '时风' })
  const move = (orderStatus: HireState) => driver('POST agriculturalmachineryorders/agriculturalMachineryOrders/edit', { id, orderStatus })
  await move(HireState.arrived)
  vi.advanceTimersByTime(approvalDelay)
  expect(machine.onState).toBe(working)
  await move(HireState.done)
  expect(machine.onState).toBe(open)
})

it('a machine with a paid hire can\'t be deleted', async () => {
  const { machineryId } = db().hireOrders.find(one => one.orderStatus === HireState.paid && one.sellerId === people.driver.id)!
  const machine = db().machines.find(one => one.id === machineryId)!
  const remove = () => driver(`DELETE ${machines}/delete`, { id: machineryId })
  machine.onState = open
  expect(await remove()).toMatch('农机刚有变动')
  machine.onState = paused
  expect(await remove()).toMatch('农机还有未完成的订单')
  for (const order of db().hireOrders) if (order.machineryId === machineryId) order.orderStatus = HireState.confirmed
  expect(await remove()).toBeNull()
  expect(db().machines).not.toContain(machine)
})

it('users can manage only their own machines', async () => {
  const { id } = machineIn(paused)
  const stranger = phoneOf('neighbour')
  for (const reply of [
    await stranger(`GET ${machines}/queryById`, { id }), await edit(id, { onState: 3 }, stranger), await stranger(`DELETE ${machines}/delete`, { id }),
  ]) expect(reply).toBe('refused: 没有找到这台农机')
  expect(machineIn(paused).id).toBe(id)
})

it('a machine can be hired once its owner has a licence, and each user has one licence', async () => {
  const neighbour = phoneOf('neighbour')
  const { id: machineId } = db().machines.find(one => one.createBy === people.neighbour.id)!
  const status = async () => [
    await neighbour(`GET ${licences}/queryByUserId`),
    (await phone()(`POST ${machines}/queryFarmMachineListDetail`, { machineId }))[0].licenseStatus,
  ]
  const licence = {
    name: '王有田', gender: '男', dateBirth: '1980-01-01', idNumber: '37', address: '青禾村', nationality: '', vehicleModel: 'G1', issueUnit: '农业农村局',
    endTime: '2040-01-01', frontPath: '/documents/driving-licence.svg', oppositePath: '/documents/driving-licence.svg',
  }
  const file = (changes: object) => neighbour(`POST ${licences}/add`, { ...licence, ...changes })
  expect(await file({ endTime: '' })).toBe('refused: 请选择有效期限')
  expect(await file({ frontPath: '/drivers_license/never-sent.jpg' })).toMatch('没有找到图片')
  expect(await status()).toEqual([1, 0])
  await file({})
  await file({ idNumber: '38' })
  expect(await status()).toEqual([2, 1])
  expect(db().licences.filter(one => one.createBy === people.neighbour.id)).toMatchObject([{ idNumber: '38' }])
})
