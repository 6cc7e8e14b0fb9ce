import { beforeEach, expect, it } from 'vitest'
import { HireState } from '../../src/domain/hireOrder'
import { type ListedMachine, MachineState } from '../../src/domain/machine'
import { expectUnknown, payFor, phone, phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people } from '../seed/users'

const { inReview, paused, open, working, inRepair, rejected, takenDown } = MachineState
const list = 'GET agriculturalmachineryinformation/agriculturalMachineryInformation/list'
const edit = 'POST merchant/agriculturalMachineryInformation/edit'
const remove = 'DELETE merchant/agriculturalMachineryInformation/delete'
const orders = 'POST agriculturalmachineryorders/agriculturalMachineryOrders'

let operator: ReturnType<typeof phone>
beforeEach(() => {
  resetDatabase()
  operator = phoneOf('operator')
})

const machineIn = (state: MachineState) => db().machines.find(one => one.onState === state)!
/** A hire order of the farmer for a machine of the driver. */
const hireIn = (state: HireState) => {
  const order = db().hireOrders.find(one => one.orderStatus === state && one.sellerId === people.driver.id && one.createBy === people.farmer.id)!
  return { order, machine: db().machines.find(one => one.id === order.machineryId)! }
}

it('the list has all machines, newest first, and ignores empty filters', async () => {
  const asked = { machineryName: '', recommend: '', onState: '', affiliatedCompany: '', applicableStage: '', applicationEnvironment: '', machineSort: '' }
  const ask = async (filter: object) => (await operator(list, { ...asked, pageNo: 1, pageSize: 100, ...filter })).records as (ListedMachine & { taskNumber: number })[]
  const all = await ask({})
  expect(all.length).toBe(db().machines.length)
  const times = all.map(({ id }) => db().machines.find(one => one.id === id)!.createTime)
  expect(times).toEqual(times.toSorted().reverse())
  expect(all[0]!.taskNumber).toEqual(expect.any(Number))
  for (const state of [inReview, paused, open, working, inRepair, rejected, takenDown]) {
    const found = await ask({ onState: state })
    expect(found.length).toBeGreaterThan(0)
    expect(found.every(one => one.onState === state)).toBe(true)
  }
  const drones = await ask({ machineSort: 2, recommend: 'Y', machineryName: ' 无人机 ' })
  expect(drones.map(one => one.id).toSorted()).toEqual(
    db().machines.filter(one => one.machineSort === 2 && one.recommend === 'Y').map(one => one.id).toSorted())
})

it.each([list, edit, remove])('%s is refused for everybody but operators', async key => {
  const { id, onState } = machineIn(paused)
  const data = { [list]: {}, [edit]: { id, onState: open }, [remove]: { id } }[key]
  expect(await phoneOf('driver')(key, data)).toBe('refused: 您没有权限使用此功能')
  expect(machineIn(paused)).toMatchObject({ id, onState })
})

it.each([
  [paused, takenDown, '下架成功'], [working, takenDown, '下架成功'], [paused, open, '开始接单成功'], [open, paused, '暂停接单成功'],
  [working, paused, '暂停接单成功'], [takenDown, open, '上架并接单成功'],
  [open, takenDown, ''], [takenDown, paused, ''], [inReview, open, ''], [rejected, open, ''], [inRepair, paused, ''], [open, 9, ''],
])('changing a machine from state %s to %s answers "%s"', async (from, to, answer) => {
  const machine = machineIn(from)
  const tap = () => operator(edit, { id: machine.id, onState: to })
  expect(await tap()).toBe(answer || 'refused: 农机刚有变动，请返回重新打开')
  expect(await tap()).toMatch(answer ? '成功' : 'refused')
  expect(machine.onState).toBe(answer ? to : from)
})

it('the machine of a closed account can\'t be published again', async () => {
  const { id, createBy } = machineIn(takenDown)
  db().users = db().users.filter(one => one.id !== createBy)
  expect(await operator(edit, { id, onState: open })).toBe('refused: 机主已注销账号')
})

it('a complete record changes only the fields of the form, not owner, shop, creation time and state', async () => {
  const machine = machineIn(open)
  const before = { ...machine }
  const changes = { machineryName: '新名字', rentalUnitPrice: '66.5', chineseAddress: '青禾村东地', machineryLongitude: 115.5 }
  const forged = { createBy: people.operator.id, affiliatedCompany: '7', createTime: '2020-01-01 00:00:00', onState: takenDown }
  expect(await expectUnknown('createTime', () => operator(edit, { ...before, ...changes, ...forged }))).toBe('修改成功')
  expect(machine).toEqual({ ...before, ...changes, rentalUnitPrice: 66.5 })
  const tooLow = '价格不可低于0.11元'
  const noNumber = '请输入正确的数字'
  for (const [rentalUnitPrice, message] of [['', tooLow], ['0', tooLow], [-5, tooLow], ['66.555', '价格最多两位小数'], ['很便宜', noNumber], ['Infinity', noNumber]]) {
    expect(await operator(edit, { id: machine.id, rentalUnitPrice })).toBe(`refused: ${message}`)
  }
  expect(machine.rentalUnitPrice).toBe(66.5)
})

it('a machine that was taken down can\'t be hired, and unpaid orders for it can\'t be paid', async () => {
  const farmer = phoneOf('farmer')
  const { order, machine } = hireIn(HireState.unpaid)
  const place = () => farmer(`${orders}/addAgriculturalMachinery`, { machineryId: machine.id, parcelId: order.parcelId, totalOrderPrice: order.totalOrderPrice })
  const move = (onState: MachineState) => operator(edit, { id: machine.id, onState })
  await move(paused)
  expect(await place()).toBe('refused: 这台农机暂停接单')
  await move(takenDown)
  expect(await place()).toBe('refused: 这台农机已下架')
  expect(await payFor(farmer, 'machine', order.id, order.totalOrderPrice)).toBe('refused: 这台农机已下架')
  await move(open)
  expect(await place()).toMatch(/^\d+$/)
})

it('a machine that was taken down can finish its paid hires, but takes no new orders', async () => {
  const { order, machine } = hireIn(HireState.paid)
  const found = async () => (await phone()('POST agriculturalmachineryinformation/agriculturalMachineryInformation/queryFarmMachineryListApp', {}))
    .some((one: { machineryId: string }) => one.machineryId === machine.id)
  expect(await found()).toBe(true)
  machine.onState = takenDown
  await phoneOf('driver')(`${orders}/edit`, { id: order.id, orderStatus: HireState.arrived })
  expect([machine.onState, await found()]).toEqual([working, false])
  await phoneOf('driver')(`${orders}/edit`, { id: order.id, orderStatus: HireState.done })
  expect(machine.onState).toBe(takenDown)
})

it('a machine with a paid hire can\'t be deleted', async () => {
  const { machine } = hireIn(HireState.paid)
  expect(await operator(remove, { id: machine.id })).toBe('refused: 农机还有未完成的订单，不能删除')
  const { id } = machineIn(takenDown)
  expect(await operator(remove, { id })).toBe('删除成功')
  expect(await operator(remove, { id })).toBe('refused: 没有找到这台农机')
})
