import { beforeEach, expect, it } from 'vitest'
import { signIn } from '../core/session'
import { phone } from '../core/testPhone'
import { db, resetVillage } from '../core/village'
import { people } from '../seed/users'

beforeEach(resetVillage)

it('holds a form once, and never more of it than there is', async () => {
  const ask = phone(signIn(people.farmer.id).token)
  const form = db().specifications.find(one => one.startingSalesQuantity === 1 && one.currentInventory > 10)!
  const add = (purchaseQuantity: number) => ask('POST agriculturalshoppingcart/agriculturalShoppingCart/add', {
    agriculturalMaterialNumber: form.agriculturalMeansProduction, specificationNo: form.id, purchaseQuantity, createBy: people.worker.id,
  })
  for (const pieces of [0, -1, 1.5, form.currentInventory + 1]) expect(await add(pieces)).toMatch('refused')
  await add(2)
  await add(3)
  expect(await add(form.currentInventory - 4)).toBe('refused: 库存不足，购物车里已有5件')
  expect(db().cartLines).toMatchObject([{ createBy: people.farmer.id, specificationNo: form.id, purchaseQuantity: 5 }])
})
