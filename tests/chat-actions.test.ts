import { people } from '../server/seed/users'
import { type App, expect, test } from './journey'

const question = '大力，我家玉米什么时候能收？'
const reply = '后天上午过去，地头等我。'

const openChat = async (app: App) => {
  await app.start(`/pages/chatPages/chatPersonal/chatPersonal?toUser=${people.driver.id}&name=孙大力`)
  await expect(app.top.getByText(question)).toBeVisible()
}

const menuOf = ({ top }: App) => top.locator('.message-menu')

/** Opens the menu of a message with a long press. */
async function openMenu(app: App, text: string) {
  await app.top.getByText(text).hover()
  await app.page.mouse.down()
  await app.page.clock.fastForward(500)
  await expect(menuOf(app)).toBeVisible()
  await app.page.mouse.up()
}

test('a reply from the menu of a message quotes the message, and a tap too soon after the long press does not close the menu', async ({ app, page, server }) => {
  await page.clock.install()
  await app.setLogin('farmer')
  await openChat(app)
  const menu = menuOf(app)
  await page.clock.pauseAt(Date.now() + 1000)
  await openMenu(app, question)
  await expect(menu.getByRole('button')).toHaveText(['回复', '复制', '删除'])
  // The first message has no room for its menu above
  await expect(menu).toBeInViewport({ ratio: 1 })
  const tapBeside = () => page.mouse.click(180, 500)
  await tapBeside()
  await expect(menu).toBeVisible()
  await page.clock.fastForward(1000)
  await tapBeside()
  await expect(menu).toBeHidden()
  await page.clock.resume()

  await openMenu(app, reply)
  await expect(menu.getByRole('button')).toHaveText(['回复', '复制', '举报', '删除'])
  await app.tap('回复')
  await expect(menu).toBeHidden()
  await expect(app.top.locator('.quote-bar')).toHaveText(`孙大力${reply}`)
  await app.top.getByPlaceholder('请输入想咨询的问题').fill('好')
  await page.keyboard.press('Enter')
  await expect(app.top.locator('.quote-bar')).toBeHidden()
  await expect.poll(async () => (await server.records('chatMessages')).at(-1)).toMatchObject({ content: '好', referenceMessage: { content: reply } })
})

test('users copy, report and delete a message; a refused request keeps the form and the message', async ({ app, page, server, context }) => {
  // A headless browser blocks the clipboard without this permission
  await context.grantPermissions(['clipboard-write'])
  await page.clock.install()
  await app.setLogin('farmer')
  await openChat(app)
  await openMenu(app, reply)
  await app.tap('复制')
  await expect(app.toast).toHaveText('复制成功')
  expect(await app.phoneCalls('copy')).toEqual([[reply]])

  const refuseOnce = (path: string) => page.route(`**/${path}`, route => route.fulfill({ json: { success: false, code: 500, message: '请稍后再试' } }), { times: 1 })
  const submit = app.top.getByRole('button', { name: '提交' })

  await refuseOnce('userReporting/add')
  await openMenu(app, reply)
  await app.tap('举报')
  await app.tap('存在骚扰信息')
  await app.top.getByPlaceholder('请输入', { exact: true }).fill('总是打电话')
  await submit.click()
  await expect(app.toast).toHaveText('请稍后再试')
  // Closing the form keeps its text
  await app.back()
  await expect(submit).toBeHidden()
  await openMenu(app, reply)
  await app.tap('举报')
  await expect(app.top.getByText('5/500')).toBeVisible()
  await submit.click()
  await expect(app.toast).toHaveText('举报成功')
  await expect(submit).toBeHidden()
  const { id } = (await server.records('chatMessages')).find(one => one.content === reply)
  expect(await server.records('reports')).toMatchObject([{ orderId: id, reason: '存在骚扰信息', reportContent: '总是打电话', type: 5 }])
  await openMenu(app, reply)
  await app.tap('举报')
  await expect(app.top.getByText('0/500')).toBeVisible()
  await expect(app.top.getByRole('radio', { checked: true })).toHaveCount(0)
  await app.back()
  await expect(submit).toBeHidden()

  await refuseOnce('updateByIdAndUserId')
  await openMenu(app, reply)
  await app.tap('删除')
  await app.tap('确定')
  await expect(app.toast).toHaveText('请稍后再试')
  await app.tap('确定')
  await expect(app.toast).toHaveText('删除成功')
  await expect(app.top.getByText(reply)).toBeHidden()
  await page.reload()
  await expect(app.top.getByText(question)).toBeVisible()
  await expect(app.top.getByText(reply)).toBeHidden()
})
