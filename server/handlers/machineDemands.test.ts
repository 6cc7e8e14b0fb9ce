import { beforeEach, expect, it } from 'vitest'
import type { MachineDemand } from '../../src/domain/machineDemand'
import { phone, phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people, type Person } from '../seed/users'

beforeEach(resetDatabase)

const demands = 'agriculturalmachineryinformation/agriculturalMachineryOperation'
const own = async (who: Person): Promise<MachineDemand[]> => phoneOf(who)(`GET ${demands}/queryMachineOperationList`, { createBy: people.farmer.id })
const categoryId = (name: string) => db().categories.find(one => one.name === name)!.id

const form = () => ({
  cropType: categoryId('芝麻'), machineryType: categoryId('打捆机'), operationArea: '约三十', operationUnitPrice: '35',
  operationStartTime: '2026-10-01,2026-10-03', operationAddress: '山东省菏泽市牡丹区青禾村东地1号机井',
  longitude: 116.4, latitude: 39.9, remark: '', massifDistribution: 'sporadic',
})

it('a new machine demand is returned with its names, dates and the position of the field', async () => {
  const farmer = phoneOf('farmer')
  const before = (await own('farmer')).length
  await farmer(`POST ${demands}/add`, form())
  const all = await own('farmer')
  expect(all).toHaveLength(before + 1)
  expect(all[0]).toMatchObject({
    cropTypeName: '芝麻', machineTypeName: '打捆机', operationArea: '约三十', massifName: '零星分布', pageView: 0,
    operationStartTime: '2026-10-01', operationEndTime: '2026-10-03',
  })
  expect(db().machineDemands[0]).toMatchObject({ longitude: 115.51024, latitude: 35.23217 })
  // Every user can read the demand, only its author can delete it
  const neighbour = phoneOf('neighbour')
  const { id } = all[0]!
  await neighbour(`DELETE ${demands}/delete`, { id })
  const { name, phone: number } = people.farmer
  expect(await neighbour(`GET ${demands}/queryMachineOperationDetail`, { id })).toMatchObject({ realName: name, phone: number })
  expect(await phone()(`GET ${demands}/queryMachineOperationDetail`, { id })).toMatch('refused')
  await farmer(`DELETE ${demands}/delete`, { id })
  expect(await neighbour(`GET ${demands}/queryMachineOperationDetail`, { id })).toMatch('已经取消')
})

it.each(['我有台收割机，哪里有活', '附近有没有农机作业', '谁家要用拖拉机'])('the assistant answers "%s" with machine demands of others', async problem => {
  const { itemType, command } = await phoneOf('farmer')('GET chatBot/askAQuestion', { problem, id: '7' })
  const wanted = db().machineDemands.filter(one => one.createBy !== people.farmer.id).map(one => `/pages/secondaryPage/homeDetail/homeDetail?id=${one.id}`)
  expect([itemType, command.map((one: { page: string }) => one.page)]).toEqual(['command', wanted])
})
