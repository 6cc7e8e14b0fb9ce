import { beforeEach, expect, it } from 'vitest'
import { type Supply, SupplyState } from '../../src/domain/supply'
import { phoneOf } from '../core/testPhone'
import { db, runPendingTimers, resetDatabase } from '../core/database'
import { people } from '../seed/users'

beforeEach(resetDatabase)

const products = 'agricultural_material_information/agriculturalMaterialInformation'
const { inReview, takenOff, onSale, rejected, draft, soldOut } = SupplyState
const own = (state: SupplyState) => db().supplies.find(one => one.createBy === people.shopkeeper.id && one.productStatus === state)!
const formsOf = ({ id }: Supply) => db().specifications.filter(one => one.agriculturalMeansProduction === id)

it('sellers see and count their own products, operators all', async () => {
  const counts: Record<string, number>[] = []
  for (const who of ['shopkeeper', 'operator', 'farmer'] as const) {
    const ask = phoneOf(who)
    counts.push(await ask(`GET ${products}/queryState`))
    const { total } = await ask(`GET ${products}/queryPcPageList`, { productStatus: String(onSale), pageSize: '5' })
    expect(total).toBe(counts.at(-1)!.onSale)
  }
  expect(counts[0]).toMatchObject({ underReview: 1, removed: 2, rejected: 1, draft: 2, soldOut: 1 })
  expect(counts[1]!.onSale).toBe(db().supplies.filter(one => one.productStatus === onSale).length)
  expect(counts[2]).toMatchObject({ onSale: 5, draft: 0 })
})

it('filters by price, name and date, with the swapped names of the price bounds', async () => {
  const find = async (asked: object) => {
    const { records } = await phoneOf('shopkeeper')(`GET ${products}/queryPcPageList`, { pageSize: '99', ...asked })
    return records.map(({ id }: Supply) => db().supplies.find(one => one.id === id))
  }
  const all = db().supplies.filter(one => one.createBy === people.shopkeeper.id)
  expect(await find({ endPrice: '10', beginPrice: '50' })).toEqual(all.filter(one => Number(one.agriculturalMaterialPrice) >= 10 && Number(one.agriculturalMaterialPrice) <= 50))
  const day = all[3]!.createTime.slice(0, 10)
  expect(await find({ beginCreateTime: day, endCreateTime: day })).toEqual([all[3]])
  expect(await find({ agriculturalMaterialName: '尿素', ids: `${all[5]!.id},1` })).toHaveLength(1)
})

it('a product\'s state allows only certain actions', async () => {
  const ask = phoneOf('shopkeeper')
  const edit = (one: Supply, productStatus: SupplyState) => ask(`POST ${products}/edit`, { id: one.id, productStatus, index: 0 })
  const [selling, drafted, out, waiting] = [own(onSale), own(draft), own(soldOut), own(inReview)]
  expect(await phoneOf('farmer')(`POST ${products}/edit`, { id: selling.id, productStatus: takenOff })).toMatch('没有找到')

  expect(await edit(selling, takenOff)).toBe('下架成功')
  expect(await edit(selling, takenOff)).toBe('下架成功')
  expect(selling.productStatus).toBe(takenOff)
  expect(await ask(`DELETE ${products}/delete`, { id: selling.id })).toMatch('刚有变动')
  expect(await edit(selling, onSale)).toBe('上架成功')

  for (const [one, state] of [[drafted, onSale], [out, takenOff], [waiting, onSale], [selling, soldOut], [selling, rejected]] as const) {
    expect(await edit(one, state), `${one.productStatus} → ${state}`).toMatch('刚有变动')
  }
  await edit(drafted, inReview)
  expect(drafted.productStatus).toBe(inReview)
  runPendingTimers()
  expect(drafted.productStatus).toBe(onSale)
  await ask(`DELETE ${products}/delete`, { id: drafted.id })
  expect((await ask(`GET ${products}/queryPcPageList`, { ids: drafted.id })).total).toBe(0)
})

it('saving a product with its specifications resubmits a rejected one, and new stock puts a sold-out one back on sale', async () => {
  const ask = phoneOf('shopkeeper')
  const save = (one: Supply, changes: object) => ask(`POST ${products}/editAndSpecifications`, {
    id: one.id, agriculturalMaterialName: one.agriculturalMaterialName, agriculturalMaterialPrice: one.agriculturalMaterialPrice,
    agriculturalMaterialsPhoto: one.agriculturalMaterialsPhoto, agriculturalMaterialSpecificationsList: formsOf(one), ...changes,
  })
  const bad = own(rejected)
  await save(bad, { agriculturalMaterialsPhoto: '' })
  expect(bad.productStatus).toBe(inReview)
  runPendingTimers()
  expect(bad.productStatus).toBe(onSale)

  const empty = own(takenOff)
  for (const one of formsOf(empty)) one.currentInventory = 0
  expect(await ask(`POST ${products}/edit`, { id: empty.id, productStatus: onSale })).toMatch('没有库存')
  expect(empty.productStatus).toBe(takenOff)

  const out = own(soldOut)
  const [form] = formsOf(out)
  expect(await save(out, { agriculturalMaterialSpecificationsList: [{ ...form, specificationUnitPrice: -1 }] })).toMatch('请输入正确的规格价格')
  await save(out, { agriculturalMaterialSpecificationsList: [{ formName: '试用装', specificationUnitPrice: 9.9, startingSalesQuantity: 1, currentInventory: 5 }] })
  expect(out.productStatus).toBe(onSale)
  expect(formsOf(out).at(-1)).toMatchObject({ formName: '试用装', currentInventory: 5, inventoryStatus: '有货' })
})

it.each([
  ['the product\'s price', 29.9, undefined, [29.9, 29.9]],
  ['the specification\'s price', undefined, 29.9, [29.9, 29.9]],
  ['both', 29.9, 31, [29.9, 31]],
])('the price in lists and on the product page agree after the seller changes %s', async (_, listed, asked, prices) => {
  const one = db().supplies.find(product => product.createBy === people.shopkeeper.id && product.originalPrice && formsOf(product).length === 1)!
  const [form] = formsOf(one)
  one.originalPrice = 20
  await phoneOf('shopkeeper')(`POST ${products}/editAndSpecifications`, {
    id: one.id, agriculturalMaterialName: one.agriculturalMaterialName, agriculturalMaterialsPhoto: one.agriculturalMaterialsPhoto,
    agriculturalMaterialPrice: listed ?? one.agriculturalMaterialPrice,
    agriculturalMaterialSpecificationsList: asked ? [{ id: form!.id, specificationUnitPrice: asked }] : [],
  })
  expect([one.agriculturalMaterialPrice, form!.specificationUnitPrice]).toEqual(prices)
  expect(one.originalPrice).toBeUndefined()
})
