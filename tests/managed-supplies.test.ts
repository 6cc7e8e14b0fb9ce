/*
 * Drives the seller's product list and product form in a browser through `app`, while `server`
 * reads the stored records or acts as another user. The helpers find a product's card or a tab by
 * its text, and the tests chain them: tap an action on a card, answer the popup, check the message
 * and the card. Since cards are found by name, a test that renames a product has to use the new
 * name from then on. Checks against stored data take their records before the page changes them.
 */
import { addUp } from '../src/domain/money'
import { expect, test, type App } from './journey'

const list = '/pages/agriculturalMaterialManagement/agriculturalMaterialManagement'

/**
 * `hasText` matches part of the text, so '春不老萝卜种子' finds the card of '春不老萝卜种子 30克'. The part has
 * to fit a single card, because a click on several matches fails.
 */
const card = (app: App, name: string) => app.top.locator('article', { hasText: name })
const tab = (app: App, name: string) => app.top.locator('nav button', { hasText: name })
/**
 * Without `exact` the name would match as a substring, so an action whose label is part of a
 * longer one could hit two buttons.
 */
const tapAction = (app: App, name: string, action: string) => card(app, name).getByRole('button', { name: action, exact: true }).click()
/** Confirms the question in the popup and waits for the success message. */
async function confirm(app: App, question: string, answer: string) {
  // Waiting for the heading ensures that the next tap answers this question and not an earlier
  // popup.
  await expect(app.top.getByRole('heading', { name: question })).toBeVisible()
  await app.tap('确定')
  await expect(app.toast).toHaveText(answer)
  // The success message alone does not show that the popup has closed, and an open popup could
  // catch the caller's next tap.
  await expect(app.top.getByRole('heading', { name: question })).toBeHidden()
}

test('a seller submits a draft for approval, takes the product off sale, edits it and puts it back on sale', async ({ app, server }) => {
  const name = '春萝卜种子 30克'
  await app.setLogin('shopkeeper')
  await app.start(list)
  await tab(app, '草稿箱').click()
  await tapAction(app, name, '提交审批')
  await confirm(app, '确认提交审核', '提交审批成功')
  await expect(card(app, name)).toHaveCount(0)
  // A tab's text is its count followed directly by its label, so one draft is left here and two
  // products wait for approval.
  await expect(tab(app, '草稿箱')).toHaveText('1草稿箱')
  await expect(tab(app, '审核中')).toHaveText('2审核中')

  // After this command the product submitted above is expected among those on sale, so the test
  // need not wait for an approval.
  await server.command('hurry')
  await tab(app, '在售中').click()
  await app.top.getByText('商品查询').click()
  await app.top.getByPlaceholder('商品名称').fill('春萝卜')
  await app.tap('查询')
  await expect(app.top.locator('article')).toHaveCount(1)
  // The filter also applies to the other tabs
  await tab(app, '全部').click()
  await tapAction(app, name, '下架')
  await confirm(app, '确认下架商品', '下架成功')
  // The `$` makes these three actions the end of the card's text, so a further button after 上架
  // would fail the test.
  await expect(card(app, name)).toHaveText(/已下架.*农资详情\s*编辑\s*上架$/)

  await tapAction(app, name, '编辑')
  // The new name no longer contains the filter text 春萝卜, yet the card is expected to stay in the
  // list after saving.
  await app.top.getByLabel('商品名称').fill('春不老萝卜种子 30克')
  // There can be a stock field for each specification. `all()` does not wait for elements, but the
  // `fill` before it has already waited for the form.
  for (const stock of await app.top.getByLabel('库存(件)').all()) await stock.fill('0')
  await app.tap('保存')
  await expect(app.toast).toHaveText('保存成功')
  // The card shows the new name, and the product cannot be put on sale without stock
  await tapAction(app, '春不老萝卜种子', '上架')
  // `confirm` does not fit here, because it expects the popup to close. After this refusal the
  // popup stays open and has to be cancelled before the card can be tapped.
  await app.tap('确定')
  await expect(app.toast).toHaveText('商品没有库存，请先点“编辑”补充库存')
  await app.tap('取消')
  await tapAction(app, '春不老萝卜种子', '农资详情')
  await expect(app.top.getByText('已下架')).toBeVisible()
  await expect(app.top.getByText('1件起售，库存0件').first()).toBeVisible()
  await app.back()

  await tapAction(app, '春不老萝卜种子', '编辑')
  // Stock in the first specification is enough to put the product on sale again; any others keep
  // the 0 saved before.
  await app.top.getByLabel('库存(件)').first().fill('5')
  await app.tap('保存')
  await expect(app.toast).toHaveText('保存成功')
  await tapAction(app, '春不老萝卜种子', '上架')
  await confirm(app, '确认上架商品', '上架成功')
  await expect(card(app, '春不老萝卜种子')).toHaveText(/已上架/)
})

test('deleting a product from a tab removes no other product, also not while more pages load', async ({ app, page }) => {
  await app.setLogin('shopkeeper')
  await app.start(list)
  await tab(app, '在售中').click()
  const cards = app.top.locator('article')
  await expect(cards).toHaveCount(10)
  // The name has to be read before the deletion, because `cards.first()` is looked up anew each
  // time and would then be another product.
  const name = await cards.first().locator('h3').innerText()

  // A network error deletes nothing and leaves the question open
  await page.route('**/agriculturalMaterialInformation/delete', route => route.abort(), { times: 1 })
  await tapAction(app, name, '删除')
  await app.tap('确定')
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(card(app, name)).toHaveCount(1)
  // The route above aborts one request only, so confirming the question that is still open now
  // reaches the server.
  await confirm(app, '是否确认删除?', '删除成功')
  await expect(card(app, name)).toHaveCount(0)

  await expect(tab(app, '在售中')).toHaveText('14在售中')
  // Ten cards have to show again although one was removed. The deletion moves later products up by
  // one place, so a next page counted from the old positions would skip the product that moved
  // from place 11 to 10.
  await expect(cards).toHaveCount(10)
  await cards.last().scrollIntoViewIfNeeded()
  // These are the 14 products that the tab counts. Fewer cards would mean that one was skipped,
  // more that one was loaded twice.
  await expect(cards).toHaveCount(14)
  await expect(app.top.getByText('已经没有了')).toBeVisible()
})

test('the product filter applies only after "query" is tapped, and sends its price limits under swapped names', async ({ app, page }) => {
  // The listener is added before the app starts, so the first entry is the list's initial load.
  const requests: Record<string, string>[] = []
  page.on('request', request => request.url().includes('queryPcPageList') && requests.push(Object.fromEntries(new URL(request.url()).searchParams)))
  await app.setLogin('operator')
  await app.start(list)
  const open = () => app.top.getByText('商品查询').first().click()
  await open()
  // The spaces and the full-width comma are deliberate: the request has to contain '71,72'.
  await app.top.getByLabel('商品ID').fill(' 71， 72 ')
  await app.top.getByPlaceholder('最低价').fill('10')
  await app.top.getByPlaceholder('最高价').fill('50')
  await app.top.getByPlaceholder('请选择产品分类').click()
  await app.top.locator('.van-picker li', { hasText: '农产品' }).click()
  await app.top.locator('.van-picker li', { hasText: '蔬菜' }).click()
  await app.top.getByRole('button', { name: '确认' }).click()
  await app.top.getByPlaceholder('请选择所属公司').click()
  // Confirming without a choice takes the entry the picker has preselected. That is why the test
  // reads the company's name from the field below instead of naming it.
  await app.top.getByRole('button', { name: '确认' }).click()
  await expect(app.top.getByPlaceholder('请选择所属公司')).not.toHaveValue('')
  const company = await app.top.getByPlaceholder('请选择所属公司').inputValue()
  // Still only the initial load: typing and picking values must not send a query.
  expect(requests).toHaveLength(1)
  await app.tap('查询')
  // The lowest price 10 is sent as `endPrice` and the highest price 50 as `beginPrice`. Category
  // and company go out as numbers, not as the names shown in the fields.
  await expect.poll(() => requests.at(-1)).toMatchObject({
    ids: '71,72', endPrice: '10', beginPrice: '50', agriculturalMaterialType: expect.stringMatching(/^\d+$/), affiliatedCompany: expect.stringMatching(/^\d+$/), pageNo: '1',
  })

  // A reset that is not followed by a query is undone when the filter closes
  await open()
  await app.tap('重置')
  // The emptied field proves that the reset took effect; otherwise the restored values below would
  // prove nothing.
  await expect(app.top.getByPlaceholder('请选择产品分类')).toHaveValue('')
  await app.top.getByLabel('关闭').click()
  await expect(app.top.getByPlaceholder('最低价')).toBeHidden()
  await open()
  await expect(app.top.getByPlaceholder('最低价')).toHaveValue('10')
  await expect(app.top.getByPlaceholder('请选择产品分类')).toHaveValue('蔬菜')
  await expect(app.top.getByPlaceholder('请选择所属公司')).toHaveValue(company)
  // The initial load and the one query: neither the reset nor closing and reopening the filter
  // sent another request.
  expect(requests).toHaveLength(2)
})

test('an unsaved product form is restored if the seller wants to go on, except where others were saved since', async ({ app, server }) => {
  const { id, agriculturalMaterialName, agriculturalMaterialPrice, agriculturalMaterialsPhoto } = (await server.records('supplies'))
    .find(one => one.agriculturalMaterialName.startsWith('郑单958'))
  const [first] = (await server.records('specifications')).filter(one => one.agriculturalMeansProduction === id)
  await app.setLogin('shopkeeper')
  await app.start(list)
  const edit = () => tapAction(app, agriculturalMaterialName, '编辑')
  const names = app.top.getByLabel('规格名称')
  const prices = app.top.getByLabel('价格(元)')
  await edit()
  await prices.first().fill('61')
  const least = app.top.getByLabel('起售(件)').first()
  await least.fill('9')
  // Counted before the new specification is added, so that the checks below do not depend on how
  // many the product has.
  const count = await names.count()
  await app.tap('添加规格')
  await names.last().fill('五袋装')
  await app.back()

  // Saves the same product behind the form's back: the first specification now has a stock of 3
  // and a minimum order of 2.
  await server.requestAs('shopkeeper', 'agricultural_material_information/agriculturalMaterialInformation/editAndSpecifications', {
    id, agriculturalMaterialName, agriculturalMaterialPrice, agriculturalMaterialsPhoto,
    agriculturalMaterialSpecificationsList: [{ id: first.id, currentInventory: 3, startingSalesQuantity: 2 }],
  })
  await edit()
  // The form opens with the saved data first; the typed values come back only after 接着改 is tapped.
  await expect(names).toHaveCount(count)
  await app.dialog.getByRole('button', { name: '接着改' }).click()
  await expect(names).toHaveCount(count + 1)
  await expect(names.last()).toHaveValue('五袋装')
  // The typed price 61 survives because the other save did not touch the price. The typed minimum
  // of 9 gives way to the 2 saved since, and the stock shows the new 3.
  await expect(prices.first()).toHaveValue('61')
  await expect(least).toHaveValue('2')
  await expect(app.top.getByLabel('库存(件)').first()).toHaveValue('3')
})

test('a refused product edit keeps the typed values, and saving sends all specifications, with the current stock', async ({ app, page, server }) => {
  const product = (await server.records('supplies')).find(one => one.agriculturalMaterialName.startsWith('郑单958'))
  const specifications = async () => (await server.records('specifications')).filter(one => one.agriculturalMeansProduction === product.id)
  const before = await specifications()
  await app.setLogin('shopkeeper')
  await app.start(`${list}Edit?id=${product.id}`)
  await app.top.getByLabel('价格(元)').nth(1).fill('0')
  await app.tap('添加规格')
  await app.tap('保存')
  // The one message belongs to the price of 0. The added specification, which is still blank, must
  // not cause a second one.
  await expect(app.top.getByText('请输入正确的规格价格')).toHaveCount(1)
  await app.top.getByLabel('价格(元)').nth(1).fill('159.5')

  await app.pickFiles(app.top.getByLabel('添加图片'), ['supplies/corn-seed.svg'])
  await expect(app.toast).toHaveText('上传成功')

  // The refusal is an ordinary HTTP response whose body reports the failure, so it takes another
  // path than a network error.
  const refusal = { json: { success: false, code: 500, message: '服务器正忙' } }
  await page.route('**/editAndSpecifications', route => route.fulfill(refusal), { times: 1 })
  await app.tap('保存')
  await expect(app.toast).toHaveText('服务器正忙')
  // Meanwhile a customer buys three pieces
  const [farmerAddress] = await server.records('addresses')
  await server.requestAs('farmer', 'agricultural_material_order/agriculturalMaterialOrder/addAgriculturalMaterialOrder', [{
    agriculturalMaterialNumber: product.id, specificationNo: before[0].id, orderQuantity: 3, addressNumber: farmerAddress.id,
    mainOrderPrice: addUp(3 * before[0].specificationUnitPrice, product.expressFee), freight: 0,
  }])
  // Brings the test's copy in line with the order. The form was opened before the purchase, so
  // sending the stock it loaded then would undo the sale.
  before[0].currentInventory -= 3
  // The wait has to start before the tap, or a fast request could be missed.
  const sent = page.waitForRequest('**/editAndSpecifications')
  await app.tap('保存')
  // `toMatchObject` compares the length of arrays too, so this also proves that the blank
  // specification is not sent.
  expect((await sent).postDataJSON().agriculturalMaterialSpecificationsList).toMatchObject(
    before.map(({ id, currentInventory }, index) => ({ id, currentInventory, ...(index === 1 && { specificationUnitPrice: 159.5 }) })))
  await expect(app.toast).toHaveText('保存成功')
  expect(await specifications()).toEqual(before.map((one, index) => (index === 1 ? { ...one, specificationUnitPrice: 159.5 } : one)))
  const saved = (await server.records('supplies')).find(one => one.id === product.id)
  // The photos are one comma-separated text. The pattern allows exactly one new path after the old
  // value, so the refused first save must not have added the picture twice.
  expect(saved.agriculturalMaterialsPhoto).toMatch(new RegExp(`^${product.agriculturalMaterialsPhoto},/[^,]+\\.svg$`))
})

test('a specification is added once, even if the answer gets lost and the seller saves again', async ({ app, server }) => {
  const [product] = (await server.records('supplies')).filter(one => one.agriculturalMaterialName.startsWith('郑单958'))
  await app.setLogin('shopkeeper')
  await app.start(`${list}Edit?id=${product.id}`)
  await app.tap('添加规格')
  // The new specification stands last in the form, so `last()` picks its fields and not those of
  // an existing one.
  for (const [label, text] of [['规格名称', '五袋装'], ['价格(元)', '260'], ['起售(件)', '1'], ['库存(件)', '8']] as const) await app.top.getByLabel(label).last().fill(text)
  await app.loseResponse('editAndSpecifications')
  await app.tap('保存')
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.tap('保存')
  await expect(app.toast).toHaveText('保存成功')
  // The expected array has one element, so a second specification created by the repeated save
  // would fail here.
  expect((await server.records('specifications')).filter(one => one.formName === '五袋装')).toMatchObject([{ agriculturalMeansProduction: product.id, currentInventory: 8 }])
})
