/*
 * Opens the page that shows one user's posts, farm works and machines, and follows its buttons to
 * a phone call and a chat. The locators take an app as argument, so they serve two phones at once:
 * one asks, the other replies. The user and the number of machines come from the seed and the
 * server's records, so the checks follow changes in that data.
 */
import { people } from '../server/seed/users'
import { MachineState } from '../src/domain/machine'
import { type App, expect, test } from './journey'

const { farmer, neighbour: fruitFarmer } = people
const profile = (one: { id: string }) => `/pages/secondaryPage/publisher?userId=${one.id}`
const cards = ({ top }: App) => top.locator('.record-card')
const messages = ({ top }: App) => top.locator('.message-row')

async function sendMessage(app: App, text: string) {
  const input = app.top.getByPlaceholder('请输入想咨询的问题')
  await input.fill(text)
  await input.press('Enter')
  // Returns when the newest row shows the text, so a caller can turn to the other phone knowing
  // that the message is in the chat.
  await expect(messages(app).last()).toHaveText(text)
}

test('the publisher page shows the posts and machines of a user, and its buttons call that user and open a chat', async ({ app, server, openPhone }) => {
  // The first of these records must also be the first card below, so the order of the list is
  // checked as well as its length.
  const machines = (await server.records('machines')).filter(one => one.createBy === fruitFarmer.id && one.onState === MachineState.open)
  await app.setLogin('farmer')
  await app.start('/pages/nongyouCircle/nongyouCircle')
  await app.top.getByText(/麦苗根扎得稳/).click()
  await app.top.locator('.post-author').click()
  await expect.poll(app.address).toBe(profile(fruitFarmer))
  await expect(app.top.getByText('牡丹区有田果蔬专业合作社')).toBeVisible()

  const pictures = app.top.locator('.post-row', { hasText: '摘苹果喽' }).locator('img')
  await expect(pictures).toHaveCount(4)
  // Equal top edges mean that the first two of the four pictures stand side by side.
  const [first, second] = await pictures.evaluateAll(all => all.map(one => one.getBoundingClientRect().top))
  expect(second).toBe(first)

  await app.tap('农机')
  await expect(cards(app)).toHaveCount(machines.length)
  await expect(cards(app).first()).toContainText(machines[0].machineryName)
  await app.top.getByLabel('打电话').click()
  await expect(app.page.getByText('app获取手机的拨打电话权限')).toBeVisible()
  await app.dialog.getByText('允许', { exact: true }).click()
  // One inner list is one call with its arguments, so a second call would fail this check.
  await expect.poll(() => app.phoneCalls('call')).toEqual([[fruitFarmer.phone]])
  await app.top.getByLabel('发消息').click()
  await sendMessage(app, '旋耕机借我用两天，行吗？')

  const replier = await openPhone('neighbour')
  await replier.start('/pages/chatPages/chatPages')
  await replier.top.locator('.inbox-row', { hasText: '旋耕机借我用两天' }).click()
  await messages(replier).last().getByLabel('查看主页').click()
  await expect.poll(replier.address).toBe(profile(farmer))
  await replier.top.getByLabel('发消息').click()
  // The chat opened from the profile must be the same conversation, with the question already in
  // it.
  await expect(messages(replier).last()).toHaveText('旋耕机借我用两天，行吗？')
  await sendMessage(replier, '行，明早来开')
  await expect(messages(app).last()).toHaveText('行，明早来开')
})

test('on the publisher page a late response of one tab does not fill another, and the tabs load even if the profile fails', async ({ app, page }) => {
  await page.route('**/sys/user/userById?*', route => route.abort())
  // Replaced when the request for farm works arrives; calling it then lets that request go on.
  let sendWorks = () => {}
  await page.route('**/queryMyFarmWorkList?*', async route => {
    await new Promise<void>(done => (sendWorks = done))
    await route.continue()
  })
  await app.start(profile(fruitFarmer))
  // The wait is set up before the tap, or a quick request could be missed.
  const worksRequest = page.waitForRequest(/queryMyFarmWorkList/)
  await app.tap('农活')
  await worksRequest
  await app.tap('农机')
  await expect(cards(app).first()).toContainText('亩起租')
  const lateResponse = page.waitForResponse(/queryMyFarmWorkList/)
  sendWorks()
  await (await lateResponse).finished()
  await page.unroute('**/sys/user/userById?*')
  await app.tap('重新加载')
  await expect(app.top.getByText('已发布 4 次任务')).toBeVisible()
  // Cards of machines carry this rental text, so a card without it would come from the late farm
  // works.
  await expect(cards(app).filter({ hasNotText: '亩起租' })).toHaveCount(0)
})

test('users cannot open a chat with themselves, and a visitor has to log in first', async ({ app, page }) => {
  const write = app.top.getByLabel('发消息')
  await app.setLogin('farmer')
  await app.start(profile(farmer))
  await expect(app.top.getByText(farmer.name)).toBeVisible()
  // An absent button also has count 0 on a page that is still loading, hence the wait for the name
  // first.
  await expect(write).toHaveCount(0)

  // Clearing the storage ends the login. A visitor has no identity to compare, so the button
  // appears even on this profile, and the refusal comes at the tap after logging in.
  await page.evaluate(() => localStorage.clear())
  await page.reload()
  await expect(write).toBeVisible()
  await write.click()
  await app.logIn('farmer')
  await expect.poll(app.address).toBe(profile(farmer))
  await write.click()
  await expect(app.toast).toHaveText('暂不支持此聊天')
})
