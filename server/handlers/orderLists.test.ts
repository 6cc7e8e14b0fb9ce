import { beforeEach, expect, test } from 'vitest'
import { phone, phoneOf } from '../core/testPhone'
import { resetDatabase } from '../core/database'
import { people } from '../seed/users'

beforeEach(resetDatabase)

test.each([
  ['nmhzfarmwork/zidiFarmWork/getFindAgriculturalWorkList', 'workerNumber', ['workTitle', 'workingCondition', 'workloadMu']],
  ['agriculturalmachineryorders/agriculturalMachineryOrders/queryOrderListAndDetail', 'userId', ['machineryName', 'workPhoto', 'plotSize']],
  ['agricultural_material_order/agriculturalMaterialOrder/queryMyAgriculturalMaterialOrderList', 'userId', ['orderId', 'formName']],
])('%s returns the user\'s orders with the fields of their rows', async (path, user, fields) => {
  const list = `GET ${path}`
  const asked = { [user]: people.farmer.id, ids: '' }
  const own = await phoneOf('farmer')(list, asked)
  expect(own.length).toBeGreaterThan(1)
  for (const order of own) for (const field of fields) expect(order[field], field).toBeTruthy()
  expect(await phoneOf('farmer')(list, { ...asked, ids: own[1].id ?? own[1].orderId })).toEqual([own[1]])
  // Another user's id doesn't give access to that user's orders
  expect(await phone()(list, asked)).toEqual([])
  expect(await phoneOf('newcomer')(list, asked)).toEqual([])
})
