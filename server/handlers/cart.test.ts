import { beforeEach, expect, it } from 'vitest'
import { phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people } from '../seed/users'

beforeEach(resetDatabase)

it('the cart has one line per specification, and never more pieces than are in stock', async () => {
  const ask = phoneOf('farmer')
  const form = db().specifications.find(one => one.startingSalesQuantity === 1 && one.currentInventory > 10)!
  const add = (purchaseQuantity: number) => ask('POST agriculturalshoppingcart/agriculturalShoppingCart/add', {
    agriculturalMaterialNumber: form.agriculturalMeansProduction, specificationNo: form.id, purchaseQuantity, createBy: people.worker.id,
  })
  for (const pieces of [0, -1, 1.5, form.currentInventory + 1]) expect(await add(pieces)).toMatch('refused')
  await add(2)
  await add(3)
  expect(await add(form.currentInventory - 4)).toBe(`refused: 只剩${form.currentInventory}件，购物车里已有5件`)
  expect(db().cartLines).toMatchObject([{ createBy: people.farmer.id, specificationNo: form.id, purchaseQuantity: 5 }])
})

it('the cart is grouped by seller, with current prices, states and payment methods', async () => {
  const ask = phoneOf('farmer')
  const cart = 'agriculturalshoppingcart/agriculturalShoppingCart'
  const lay = (name: string) => {
    const product = db().supplies.find(one => one.agriculturalMaterialName.includes(name))!
    const form = db().specifications.find(one => one.agriculturalMeansProduction === product.id)!
    return ask(`POST ${cart}/add`, { agriculturalMaterialNumber: product.id, specificationNo: form.id, purchaseQuantity: 1 })
  }
  for (const name of ['尿素', '红富士', '复合肥', '干辣椒']) await lay(name)
  const urea = db().supplies.find(one => one.agriculturalMaterialName.includes('尿素'))!
  db().specifications.find(one => one.agriculturalMeansProduction === urea.id)!.specificationUnitPrice = 99
  await phoneOf('shopkeeper')('DELETE agricultural_material_information/agriculturalMaterialInformation/delete', { id: urea.id })

  const shops = await ask(`GET ${cart}/queryMyShoppingCartListNew`, { userId: people.worker.id })
  expect(await lay('尿素')).toBe('refused: 商品已下架')
  expect(shops).toMatchObject([
    { businessLicenseName: '钱秀兰', interpriseId: '', agriculturalShoppingCartList: [{ userId: people.worker.id }] },
    { businessLicenseName: '牡丹区桂芳农资经营部', wxpay: 1, aliPay: 1, agriculturalShoppingCartList: [{ productStatus: 3 }, { specificationUnitPrice: 99, productStatus: 2 }] },
    { businessLicenseName: '牡丹区有田果蔬专业合作社', aliPay: 1 },
  ])
  expect([shops[0].wxpay, shops[0].aliPay, shops[2].wxpay]).toEqual([undefined, undefined, undefined])

  const { id } = shops[2].agriculturalShoppingCartList[0]
  await phoneOf('worker')(`DELETE ${cart}/deleteBatch`, { ids: id })
  expect(db().cartLines).toHaveLength(4)
  await ask(`DELETE ${cart}/deleteBatch`, { ids: `${id},1` })
  expect(db().cartLines).toHaveLength(3)
})
