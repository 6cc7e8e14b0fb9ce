/*
 * Checks the page where an operator manages machines, partly with the phones of an owner and a
 * farmer open at the same time. The helpers find a machine by its name, open its menu or narrow
 * the list down to it. In the first test the phones share one server, so a change by the operator
 * makes the pages of the others outdated, and the test checks how they cope. The second test
 * records the list requests and compares their parameters with the tabs, the search form and the
 * scroll position. The last one opens the page without the rights for it.
 */
import { type App, expect, test } from './journey'

const consolePage = '/pages/agriculturalMachinery/index'
/**
 * `hasText` also matches a part of the text, so a name has to be specific enough to fit a single
 * row.
 */
const rowOf = (app: App, name: string) => app.top.locator('article', { hasText: name })

/** Taps an entry in the menu of a machine. */
async function choose(app: App, name: string, entry: string) {
  await rowOf(app, name).getByText('更多').click()
  await app.top.locator('menu').getByText(entry, { exact: true }).click()
}

async function search(app: App, name: string) {
  await app.tap('农机查询')
  const field = app.top.getByPlaceholder('请输入农机名称')
  await field.fill(name)
  await app.top.getByRole('button', { name: '查询', exact: true }).click()
  // Tapping a covered row would scroll the page, which closes the menu
  await expect(field).toBeHidden()
  // Waits for the filtered list, so that the next step can't act on a row of the old one.
  await expect(app.top.locator('article')).toHaveCount(1)
}

test('a machine that an operator takes off the market cannot be hired until it is published again, and its owner sees the state', async ({ app, openPhone, server }) => {
  const name = '4LZ-8自走式小麦收割机'
  const { id } = (await server.records('machines')).find(one => one.machineryName === name)
  await app.setLogin('operator')
  await app.start(consolePage)
  await search(app, name)
  await choose(app, name, '暂停接单')
  await expect(app.toast).toHaveText('暂停接单成功')
  const owner = await openPhone('driver')
  // The owner's list is loaded after the pause but before the machine is taken off the market,
  // which is what makes it outdated below.
  await owner.start('/pages/management/management')
  await expect(rowOf(owner, name)).toContainText('暂停接单')
  await choose(app, name, '下架')
  await expect(app.toast).toHaveText('下架成功')

  // The owner's list still offers to take orders
  const edits = owner.requests('/agriculturalMachineryInformation/edit')
  // The match is exact because the row also contains 暂停接单, which includes the same two characters.
  await rowOf(owner, name).getByText('接单', { exact: true }).click()
  await expect(owner.toast).toHaveText('农机刚有变动，请看一下再操作')
  await expect(rowOf(owner, name)).toContainText('已下架')
  // The app noticed the change before it sent anything, so the operator's decision was not
  // overwritten.
  expect(edits).toEqual([])
  const farmer = await openPhone('farmer')
  await farmer.start(`/pages/agricultural-machinery-details/agricultural-machinery-details?id=${id}&type=2`)
  await expect(farmer.top.getByText('商品已下架了~')).toBeVisible()
  await farmer.tap('立即下单')
  await expect(farmer.toast).toBeVisible()
  await expect.poll(farmer.address).toContain('agricultural-machinery-details')

  await choose(app, name, '上架并接单')
  await expect(app.toast).toHaveText('上架并接单成功')
  // The farmer's page was loaded while the machine was off the market, so it is loaded again to
  // get the new state.
  await farmer.page.reload()
  await expect(farmer.top.getByText('立即下单')).toBeVisible()
  await expect(farmer.top.getByText('商品已下架了~')).toBeHidden()
  await farmer.tap('立即下单')
  await expect.poll(farmer.address).toContain('/pages/identifyOrder/identifyOrder')

  // A paid order prevents the deletion
  await choose(app, name, '删除')
  await app.tap('确定')
  await expect(app.toast).toHaveText('农机还有未完成的订单，不能删除')
  // The refusal leaves the dialog open, so it has to be closed before the row is checked.
  await app.tap('取消')
  await expect(rowOf(app, name)).toBeVisible()
})

test('tabs and search form filter the machines, and the list keeps its scroll position when the operator returns', async ({ app, page }) => {
  const queries: Record<string, string>[] = []
  page.on('request', request => {
    // Keeps the parameters of each list request in the order of sending, so `lastQuery` gives the
    // newest ones.
    const { pathname, searchParams } = new URL(request.url())
    if (pathname.endsWith('/agriculturalMachineryInformation/list')) queries.push(Object.fromEntries(searchParams))
  })
  const lastQuery = () => queries.at(-1)
  const rows = app.top.locator('article')
  await app.setLogin('operator')
  await app.start(consolePage)

  const lastMachine = rowOf(app, '1804轮式拖拉机')
  await expect(rows.first()).toBeVisible()
  // Wheel events go to whatever is under the pointer, so it has to be over the list first.
  await page.mouse.move(100, 400)
  // Further pages load during scrolling, so the number of wheel turns is not known beforehand. The
  // block repeats until the whole last row is in view.
  await expect(async () => {
    await page.mouse.wheel(0, 300)
    await expect(lastMachine).toBeInViewport({ timeout: 100, ratio: 1 })
  }).toPass()
  const pages = Number(lastQuery()!.pageNo)
  expect(pages).toBeGreaterThan(1)
  await lastMachine.getByText('编辑').click()
  await expect.poll(app.address).toContain('/pages/agriculturalMachinery/agriculturalMachineryEdit?id=')
  await app.back()
  await expect(lastMachine).toBeInViewport()
  // On return, one request replaces all pages loaded before: after three pages it asks for page 1
  // with 30 rows. The list is then long enough for the old position.
  await expect.poll(lastQuery).toMatchObject({ pageNo: '1', pageSize: String(10 * pages) })

  await app.tap('闲置中')
  await expect.poll(lastQuery).toMatchObject({ onState: '3', pageNo: '1', pageSize: '10' })
  await expect(rows.first()).toContainText('4LZ-8自走式小麦收割机')
  const idle = rowOf(app, '大喂入量小麦联合收割机')
  await choose(app, '大喂入量小麦联合收割机', '暂停接单')
  // A paused machine no longer fits the tab 闲置中, so it leaves this list and turns up under 已停用.
  await expect(idle).toHaveCount(0)
  await app.tap('已停用')
  await expect(idle).toBeVisible()

  // A failed request keeps the tab and its rows
  await page.context().setOffline(true)
  await app.tap('作业中')
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(app.top.getByRole('button', { name: '已停用' })).toHaveAttribute('aria-pressed', 'true')
  await expect(idle).toBeVisible()
  await page.context().setOffline(false)
  await app.tap('作业中')
  await expect(idle).toHaveCount(0)

  await app.tap('农机查询')
  // The form takes over the state of the selected tab, so the search below combines it with the
  // recommendation.
  await expect(app.top.locator('.van-field', { hasText: '使用状态' }).locator('input')).toHaveValue('作业中')
  await app.tap('推荐')
  await app.tap('是')
  await app.top.getByRole('button', { name: '查询', exact: true }).click()
  await expect.poll(lastQuery).toMatchObject({ onState: '4', recommend: 'Y' })
  await app.tap('农机查询')
  await app.tap('重置')
  // Resetting the form also resets the tab, and the request carries neither of the two filters any
  // more.
  await expect(app.top.getByRole('button', { name: '全部' })).toHaveAttribute('aria-pressed', 'true')
  await expect.poll(lastQuery).toMatchObject({ onState: '', recommend: '', pageNo: '1' })
  await expect(rowOf(app, '40升植保无人机')).toBeVisible()
})

test('users who are not operators see a message instead of the machines', async ({ app }) => {
  await app.setLogin('driver')
  await app.start(consolePage)
  await expect(app.toast).toHaveText('您没有权限使用此功能')
  await expect(app.top.getByText('加载失败')).toBeVisible()
})
