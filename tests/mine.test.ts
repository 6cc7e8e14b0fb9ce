/*
 * Checks what the Mine page shows to visitors, to users of different roles and to users without a
 * verified identity, and where its entries lead. Most tests log in, open the page and compare its
 * buttons or the address that a tap leads to. The counts are compared with values read at the
 * start, so they do not depend on the seed data. The scan tests differ in whether a scan result
 * has been prepared.
 */
import { type App, expect, test } from './journey'

const mine = '/pages/mine/mine'
const chooseTab = ({ page }: App, name: string) => page.locator('.tab-bar').getByText(name).click()
const entries = ({ top }: App) => top.locator('.own button')
const counts = ({ top }: App) => top.locator('.marks b')

test('the counts on the Mine page go up after a like, a viewed product and a followed shop', async ({ app }) => {
  const { top } = app
  await app.setLogin('farmer')
  await app.start(mine)
  await expect(top.getByText('286.50')).toBeVisible()
  // The counts must have loaded before they are read, or zeros would become the starting values.
  await expect(counts(app).first()).not.toHaveText('0')
  const [like, collect, footprint, follow, coupon] = (await counts(app).allTextContents()).map(Number) as [number, number, number, number, number]
  // Takes the total increase since the start, not the increase since the last check. `collect` and
  // `coupon` have to stay as they were.
  const expectIncrease = (likes: number, footprints: number, follows: number) =>
    expect(counts(app)).toHaveText([like + likes, collect, footprint + footprints, follow + follows, coupon].map(String))

  // Goes from the detail page to the list and from there to the page with the tabs. The wait
  // between keeps the second step from starting before the first has finished.
  const backHome = async (list: string) => {
    await app.back()
    await expect.poll(app.address).toContain(list)
    await app.back()
  }

  await chooseTab(app, '农友圈')
  // An element handle stays with this one post. A locator would look for 点赞 again after the tap
  // and find another post, because the label of this one has changed.
  const post = (await top.getByLabel('点赞', { exact: true }).first().elementHandle())!
  await post.click()
  await expect.poll(() => post.getAttribute('aria-label')).toBe('取消点赞')
  await chooseTab(app, '我的')
  await expectIncrease(1, 0, 0)

  await chooseTab(app, '首页')
  await top.getByLabel('关闭').click()
  await app.tap('找农机')
  await top.locator('.record-card').first().click()
  await expect(top.getByText('电话联系')).toBeVisible()
  await backHome('/pages/secondaryPage/machinery')
  await chooseTab(app, '我的')
  await expectIncrease(1, 1, 0)

  await chooseTab(app, '首页')
  await app.tap('买农资')
  await top.locator('.record-card').first().click()
  await app.tap('+ 关注')
  await expect(top.getByText('已关注')).toBeVisible()
  await backHome('/pages/amachinery/list')
  await chooseTab(app, '我的')
  // The viewed product is the second footprint after the machine, and the shop is the first one
  // followed; the like from before still counts.
  await expectIncrease(1, 2, 1)
})

test('a visitor sees zero counts on the Mine page, and entries that need an account open the login page', async ({ app, page }) => {
  // On this answer the app opens the login page, so it must not ask for anybody's own records
  await page.route(/queryByUserId|getZidiFarmPeopleByUserId|getOrderForGoodsNumber|queryUnread/, route =>
    route.fulfill({ json: { success: false, message: '', code: 401, result: null } }))
  await app.start(mine)
  await expect(app.top.getByText('去登录')).toBeVisible()
  await expect(counts(app)).toHaveText(['0', '0', '0', '0', '0'])
  await expect(entries(app)).toHaveText(['我的农活', '我的简历', '购物车', '农友圈'])
  // Each round opens the Mine page anew, because the tap before it has led to the login page. The
  // entry's name is passed to `poll` so that a failure tells which one it was.
  for (const entry of ['签到', '优惠券', '待付款', '我的农活', '去添加']) {
    await app.start(mine)
    await app.tap(entry)
    await expect.poll(app.address, entry).toBe('/pages/login/login')
  }
})

const wells = ['机井管理', '扫码浇地', '灌溉订单']
// Each row holds the login, the header buttons, the water buttons and the remaining entries. The
// first of those is split off because its label depends on the role (修改简历 or 我的简历) and it stands
// second on the page, while the others follow after 农友圈.
for (const [who, head, water, [cv, ...more]] of [
  ['shopkeeper', ['签到', '设置'], wells, ['修改简历', '评价', '账单', '客服', '农机作业', '我的商品']],
  ['operator', ['签到', '数据', '设置'], [...wells, '用户记录'], ['我的简历', '评价', '账单', '客服', '农机作业', '我的商品']],
  ['worker', ['签到', '设置'], wells, ['修改简历', '评价', '账单', '客服', '农机作业', '我的土地']],
] as const) {
  test(`the Mine page shows the ${who} the entries of their role`, async ({ app }) => {
    await app.setLogin(who)
    await app.start(mine)
    await expect(app.top.locator('header nav button')).toHaveText(head)
    await expect(app.top.locator('.water button')).toHaveText(water)
    // Comparing with an array checks number and order too, so an entry meant for another role
    // fails the test.
    await expect(entries(app)).toHaveText(['我的农活', cv, '购物车', '农友圈', ...more])
  })
}

test('a user without a verified identity is asked to verify it before "my farm work" opens', async ({ app, page }) => {
  await app.setLogin('newcomer')
  await page.route('**/getUserProfile*', route => route.fulfill({ json: { success: true, result: { sysUser: { identity: '未认证' } } } }))
  await app.start(mine)
  await expect(app.top.getByText('138****0007')).toBeVisible()
  await expect(app.top.getByAltText('去实名认证')).toBeVisible()
  await app.tap('我的农活')
  await expect(app.top.getByText('不实名无法使用该功能')).toBeVisible()
  await app.tap('去实名')
  await expect.poll(app.address).toBe('/pages/setup/authentication/authentication')
  await app.back()
  // The shopping cart has to open although the identity is still not verified.
  await app.tap('购物车')
  await expect.poll(app.address).toBe('/pages/amachinery/shoppingCart')
})

test('each order icon on the Mine page opens the order centre on its own tab', async ({ app }) => {
  await app.setLogin('farmer')
  // Icon and tab do not always have the same label: 待收货 opens the tab 待收货/使用.
  for (const [icon, tab] of [['待发货', '待发货'], ['待收货', '待收货/使用'], ['全部', '全部']] as const) {
    await app.start(mine)
    await app.tap(icon)
    await expect(app.top.getByRole('button', { pressed: true })).toContainText(tab)
  }
})

test('special characters in a scanned well code do not change the water card number', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start(mine)
  await expect(app.top.getByText('286.50')).toBeVisible()
  // A cancelled scan must leave the page usable, so that the next tap can scan again.
  await app.setOutcome('scan', 'cancel')
  await app.tap('扫码浇地')
  await app.setOutcome('scan', 'MCU371702001&param2=1#2')
  await app.tap('扫码浇地')
  await expect.poll(app.address).toContain('/pages/mine/mybalance/scancode')
  // The app keeps its route in the hash, so the parameters are cut from the whole address and not
  // read from `URL.search`.
  const { param1, param2 } = Object.fromEntries(new URLSearchParams(page.url().split('?')[1]))
  // Put into the address unescaped, the code would end `param1` after MCU371702001 and add a
  // `param2` of its own.
  expect(param1).toBe('MCU371702001&param2=1#2')
  expect(param2).toMatch(/^\d{6,}$/)
})

test('on a computer, "扫码浇地" offers the codes of the village\'s wells at once', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start(mine)
  await expect(app.top.getByText('286.50')).toBeVisible()
  // No scan outcome is prepared here, so the app has to offer the codes in a dialog.
  await app.tap('扫码浇地')
  await app.dialog.getByText('青禾村1号机井').click()
  await expect.poll(app.address).toContain('/pages/mine/mybalance/scancode?param1=MCU371702001')
})

test('the selected tab has the same style on all pages with tabs', async ({ app }) => {
  await app.setLogin('farmer')
  const looks = new Set<string>()
  for (const [address, chosen] of [
    ['/pages/mine/like/like', '农业资讯'], ['/pages/mine/like/collect', '新闻资讯'], ['/pages/mine/coupon/coupon', '全部'], ['/pages/mine/refundList', '全部'],
    ['/pages/order-details-list/order-details-list', '全部'], ['/pages/secondaryPage/machinery?type=1', '个人农机'],
  ] as const) {
    await app.start(address)
    const tab = app.top.getByText(chosen, { exact: true }).first()
    await expect(tab).toBeVisible()
    looks.add(await tab.evaluate(element => {
      const { color, fontSize, fontWeight } = getComputedStyle(element)
      return [color, fontSize, fontWeight].join()
    }))
  }
  // Equal styles fall together in the set, so a single entry means that all six pages agree in
  // colour, size and weight.
  expect([...looks]).toHaveLength(1)
})
