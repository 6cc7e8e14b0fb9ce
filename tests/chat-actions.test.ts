import { people } from '../server/seed/users'
import { type App, expect, test } from './journey'

const asked = '大力，我家玉米什么时候能收？'
const answered = '后天上午过去，地头等我。'

const open = async (app: App) => {
  await app.start(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${people.driver.id}&name=孙大力`)
  await expect(app.top.getByText(asked)).toBeVisible()
}

const menuOf = ({ top }: App) => top.locator('.message-menu')

/** Holds a finger on a message until its menu opens. */
async function press(app: App, text: string) {
  await app.top.getByText(text).hover()
  await app.page.mouse.down()
  await app.page.clock.fastForward(500)
  await expect(menuOf(app)).toBeVisible()
  await app.page.mouse.up()
}

test('a reply is sent from the menu of a message; a tap right after the long press does not close the menu', async ({ app, page, village }) => {
  await page.clock.install()
  await app.signIn('farmer')
  await open(app)
  const menu = menuOf(app)
  await page.clock.pauseAt(Date.now() + 1000)
  await press(app, asked)
  await expect(menu.getByRole('button')).toHaveText(['回复', '复制', '删除'])
  // There is no room above the topmost message
  await expect(menu).toBeInViewport({ ratio: 1 })
  const beside = () => page.mouse.click(180, 500)
  await beside()
  await expect(menu).toBeVisible()
  await page.clock.fastForward(1000)
  await beside()
  await expect(menu).toBeHidden()
  await page.clock.resume()

  await press(app, answered)
  await expect(menu.getByRole('button')).toHaveText(['回复', '复制', '举报', '删除'])
  await app.tap('回复')
  await expect(menu).toBeHidden()
  await expect(app.top.locator('.quote-bar')).toHaveText(`孙大力${answered}`)
  await app.top.getByPlaceholder('请输入想咨询的问题').fill('好')
  await page.keyboard.press('Enter')
  await expect(app.top.locator('.quote-bar')).toBeHidden()
  await expect.poll(async () => (await village.records('chatMessages')).at(-1)).toMatchObject({ content: '好', referenceMessage: { content: answered } })
})

test('a message is copied, reported and deleted; a refused request changes nothing', async ({ app, page, village, context }) => {
  // A headless browser denies the clipboard without this permission
  await context.grantPermissions(['clipboard-write'])
  await page.clock.install()
  await app.signIn('farmer')
  await open(app)
  await press(app, answered)
  await app.tap('复制')
  await expect(app.toast).toHaveText('复制成功')
  expect(await app.calls('copy')).toEqual([[answered]])

  const refuseOnce = (path: string) => page.route(`**/${path}`, route => route.fulfill({ json: { success: false, code: 500, message: '请稍后再试' } }), { times: 1 })
  const submit = app.top.getByRole('button', { name: '提交' })
  await refuseOnce('userReporting/add')
  await press(app, answered)
  await app.tap('举报')
  await app.tap('存在骚扰信息')
  await app.top.getByPlaceholder('请输入', { exact: true }).fill('总是打电话')
  await submit.click()
  await expect(app.toast).toHaveText('请稍后再试')
  // The user closes the form by mistake
  await app.back()
  await expect(submit).toBeHidden()
  await press(app, answered)
  await app.tap('举报')
  await expect(app.top.getByText('5/500')).toBeVisible()
  await submit.click()
  await expect(app.toast).toHaveText('举报成功')
  await expect(submit).toBeHidden()
  const { id } = (await village.records('chatMessages')).find(one => one.content === answered)
  expect(await village.records('reports')).toMatchObject([{ orderId: id, reason: '存在骚扰信息', reportContent: '总是打电话', type: 5 }])
  await press(app, answered)
  await app.tap('举报')
  await expect(app.top.getByText('0/500')).toBeVisible()
  await expect(app.top.getByRole('radio', { checked: true })).toHaveCount(0)
  await app.back()
  await expect(submit).toBeHidden()

  await refuseOnce('updateByIdAndUserId')
  await press(app, answered)
  await app.tap('删除')
  await app.tap('确定')
  await expect(app.toast).toHaveText('请稍后再试')
  await app.tap('确定')
  await expect(app.toast).toHaveText('删除成功')
  await expect(app.top.getByText(answered)).toBeHidden()
  await page.reload()
  await expect(app.top.getByText(asked)).toBeVisible()
  await expect(app.top.getByText(answered)).toBeHidden()
})
