/*
 * Two tests walk through the page of a shop: arriving from a product, filtering, sorting,
 * following, and resetting the filter. Expected product lists are computed from the server's
 * records with the same conditions that the test enters, and are compared with the card titles in
 * their order. The steps build on each other, since limits stay in the filter until they are
 * changed or reset. A second phone shows what the server has stored, as opposed to what the first
 * one displays.
 */
import { expect, test } from './journey'

const shopOf = (id: string) => `/pages/secondaryPage/shopStore?id=${id}`

test('a buyer opens the shop of a product, filters its products and follows it; its follower count goes up', async ({ app, server, openPhone }) => {
  const supplies = await server.records('supplies')
  const urea = supplies.find(one => one.agriculturalMaterialName.includes('尿素'))
  await app.setLogin('farmer')
  await app.start(`/pages/agricultural-machinery-details/agricultural-machinery-details?type=1&id=${urea.id}`)
  await app.tap('牡丹区桂芳农资经营部')
  // split drops the query, so only the path of the shop page is compared here.
  await expect.poll(app.address).toContain(shopOf(urea.affiliatedCompany).split('?')[0])
  await expect(app.top.getByText('128粉丝')).toBeVisible()
  await expect(app.top.locator('.van-swipe')).toBeVisible()

  const names = app.top.locator('.record-card h3')
  // Takes pairs of placeholder and value, so a call names only the fields that it changes. It
  // waits until the button is hidden, or the next tap could meet a sheet that is still closing.
  const applyFilter = async (...bounds: [field: string, value: string][]) => {
    await app.top.getByRole('button', { name: '筛选' }).click()
    for (const [field, value] of bounds) await app.top.getByPlaceholder(field).fill(value)
    await app.tap('确定')
    await expect(app.top.getByText('确定')).toBeHidden()
  }
  await app.tap('综合')
  await app.top.getByLabel('单列显示').click()
  await applyFilter(['自定义最高价格', '20'], ['请输入距离区间', '0.1'])
  await expect(app.top.getByText('空空如也')).toBeVisible()
  // Only the distance is entered again. The list expected below is still limited to a price of 20,
  // so the filter must have kept the first call's limit.
  await applyFilter(['请输入距离区间', '1'])
  const cheapProducts = supplies.filter(one => one.affiliatedCompany === urea.affiliatedCompany && one.productStatus === 3 && one.agriculturalMaterialPrice <= 20)
  // The name has to stand at the end of the title, while other text may come before it.
  const cardTitles = (goods: any[]) => goods.map(one => new RegExp(`${one.agriculturalMaterialName}$`))
  await expect(names).toHaveText(cardTitles(cheapProducts))
  await app.tap('上新')
  const newest = cheapProducts.toSorted((a, b) => b.createTime.localeCompare(a.createTime))
  // If the newest-first order equalled the order of the records, the check of the tab below would
  // prove nothing.
  expect(newest).not.toEqual(cheapProducts)
  await expect(names).toHaveText(cardTitles(newest))

  await app.tap('+ 关注')
  await expect(app.top.getByText('已关注')).toBeVisible()
  // The follower's own page stays at 128 at this point. The increased number is expected on a page
  // that is opened afterwards, here by the shopkeeper.
  await expect(app.top.getByText('128粉丝')).toBeVisible()
  const keeper = await openPhone('shopkeeper')
  await keeper.start(shopOf(urea.affiliatedCompany))
  await expect(keeper.top.getByText('129粉丝')).toBeVisible()

  // Unfollowing shows at once, even if the server refuses it
  await app.page.route('**/Unfollow', route => route.fulfill({ json: { success: false, code: 500, message: '请稍后再试' } }))
  await app.tap('已关注')
  await expect(app.toast).toHaveText('请稍后再试')
  // The toast has already shown the refusal by now, and the button still must not have gone back
  // to 已关注.
  await expect(app.top.getByText('+ 关注')).toBeVisible()
})

test('a shop without featured products shows its best sellers; resetting its filter clears text and limits, but keeps shop and tab', async ({ app, page }) => {
  const orchard = '1700000000000000004'
  await app.setLogin('farmer')
  await app.start(shopOf(orchard))
  await expect(app.top.locator('.record-card')).toHaveCount(6)

  const search = app.top.getByRole('searchbox')
  // The spaces around the word must not prevent the match that leaves a single card of the six.
  await search.fill(' 苹果 ')
  await app.tap('上新')
  const cards = app.top.locator('.record-card')
  await expect(cards).toHaveCount(1)
  await app.top.getByRole('button', { name: '筛选' }).click()
  // The wait begins before the tap, because a request sent in the meantime would be missed.
  const request = page.waitForRequest('**/queryAgriculturalMaterialListApp')
  await app.tap('重置')
  expect((await request).postDataJSON()).toMatchObject({ searchValue: '', priceRangeOn: '', type: 2, affiliatedCompany: orchard, pageNo: 1 })
  await expect(search).toHaveValue('')
  // nth(1) is the second card, so it proves that the list has grown beyond the single match.
  await expect(cards.nth(1)).toBeVisible()

  await search.fill('没有的')
  await search.press('Enter')
  await expect(app.top.getByText('空空如也')).toBeVisible()
  // Emptying the field has to bring the products back by itself, without Enter.
  await search.fill('')
  await expect(cards.nth(1)).toBeVisible()
})
