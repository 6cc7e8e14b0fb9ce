import { beforeEach, expect, it } from 'vitest'
import { phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people, type Person } from '../seed/users'

beforeEach(resetDatabase)

it('an order shows the product as it was bought, without the seller\'s later changes', async () => {
  const order = db().supplyOrders.find(one => one.createBy === people.farmer.id && one.product.createBy === people.shopkeeper.id)!
  const before = { agriculturalMaterialName: order.agriculturalMaterialName, specificationUnitPrice: order.specificationUnitPrice }
  Object.assign(db().supplies.find(one => one.id === order.amId)!, { agriculturalMaterialName: '换了别的' })
  Object.assign(db().specifications.find(one => one.id === order.specificationNo)!, { specificationUnitPrice: 9999 })

  const see = (who: Person) => phoneOf(who)('GET agriculturalmaterial/agriculturalMaterialSnapshot/queryByOrderId', { orderId: order.id })
  for (const who of ['farmer', 'shopkeeper'] as const) expect(await see(who)).toMatchObject(before)
  expect(await see('worker')).toBe('refused: 没有找到这个订单')
})
