import dayjs from 'dayjs'
import { beforeEach, expect, it } from 'vitest'
import { parcelSteps, routeOf } from '../../src/domain/parcel'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { phoneOf } from '../core/testPhone'
import { db, resetDatabase, stamp } from '../core/database'
import { people, type Person } from '../seed/users'

beforeEach(resetDatabase)

const complaints = 'logistics/logisticsReporting'

it('a parcel reaches the buyer within minutes, and only buyer and shop can track it', async () => {
  const order = db().supplyOrders.find(one =>
    one.agriculturalOrderStatus === SupplyOrderState.paid && one.createBy === people.farmer.id && one.product.createBy === people.shopkeeper.id)!
  const parcel = { logisticsCompany: '中通快递', trackingNumber: '735500001111' }
  await phoneOf('shopkeeper')('POST agricultural_material_order/agriculturalMaterialOrder/edit', { id: order.id, agriculturalOrderStatus: SupplyOrderState.shipped, ...parcel })
  const follow = async (who: Person, comCode = parcel.logisticsCompany) =>
    parcelSteps(await phoneOf(who)('GET merchant/kuaidi100/findOrder', { orderId: parcel.trackingNumber, comCode }))

  expect(await follow('farmer')).toMatchObject([{ context: '【牡丹区】快件已由中通快递揽收' }])
  order.deliveryTime = stamp(dayjs().subtract(70, 'second'))
  expect(routeOf(await follow('farmer')).map(one => one.callout)).toEqual(['发牡丹区', '运输中'])
  order.deliveryTime = stamp(dayjs().subtract(10, 'minute'))
  expect(routeOf(await follow('shopkeeper')).map(one => one.callout)).toEqual(['发牡丹区', undefined, '已签收'])
  expect(await follow('worker')).toEqual([])
  expect(await follow('farmer', '顺丰速运')).toEqual([])
})

it('only its author can see a complaint about a parcel', async () => {
  const [worker, driver] = [phoneOf('worker'), phoneOf('driver')]
  for (const reportingType of ['2', '5']) await worker(`POST ${complaints}/add`, { reportingType })
  expect(await worker(`POST ${complaints}/add`, {})).toBe('refused: 请选择原因')
  const list = { createBy: people.worker.id, pageSize: 100, pageNo: 1 }
  expect((await worker(`GET ${complaints}/list`, list)).records.map((one: Record<string, string>) => one.reportingType_dictText)).toEqual(['快递员服务态度差', '包裹破损或丢失'])
  expect((await driver(`GET ${complaints}/list`, list)).records).toEqual([])
})
