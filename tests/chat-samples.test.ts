import type { Locator } from '@playwright/test'
import { people } from '../server/seed/users'
import { expect, test, touchScreen } from './journey'

/** Holds a finger on an element. Lifting it must not tap a dialog that has opened below. */
async function hold(element: Locator) {
  const finger = await touchScreen(element.page())
  const { x, y, width, height } = (await element.boundingBox())!
  await finger.press(x + width / 2, y + height / 2)
  return finger
}

test('a tap on a conversation opens the messaging service, and a long press deletes it after a confirmation', async ({ app, server }) => {
  await app.setLogin('farmer')
  await app.start('/pages/message/message')
  const rows = app.top.locator('.page-content button')
  const worker = rows.filter({ hasText: people.worker.name })
  await expect(worker).toContainText('您有最新的120条消息')
  await worker.click()
  await expect(app.toast).toContainText('即时通讯')
  const conversationID = `C2C${people.worker.id}`
  expect(await app.phoneCalls('im')).toEqual([[{ switchConversation: conversationID, page: `/TUIKit/components/TUIChat/index?conversationID=${conversationID}` }]])

  const question = app.top.getByText(`是否删除和${people.worker.name}的聊天内容`)
  const isHidden = async () => (await server.records('chatRows')).find(one => one.owner === people.farmer.id && one.toUser === people.worker.id).isHidden
  for (const [answer, hidden] of [['取消', undefined], ['确定', true]] as const) {
    const finger = await hold(worker)
    await expect(question).toBeVisible()
    await finger.lift()
    await app.tap(answer)
    await expect(question).toBeHidden()
    await expect(worker).toHaveCount(hidden ? 0 : 1)
    expect(await isHidden()).toBe(hidden)
  }
})

test('a conversation without picture and unread messages shows a bell and the time of its last message', async ({ app, page }) => {
  const result = [{ to_Account: '7', nikeName: '赵春生', msgTime: 1_700_000_000, avatarImage: '', unreadMessage: 0 }]
  await page.route('**/getSessionList*', route => route.fulfill({ json: { success: true, result } }))
  await app.setLogin('farmer')
  await app.start('/pages/message/message')
  const row = app.top.locator('.page-content button')
  await expect(row).toHaveText('赵春生2023-11-15 06:13:20')
  await expect(row.locator('.van-icon-bell')).toBeVisible()
})

test('a letter beside the contacts scrolls to its section when the finger is lifted', async ({ app }) => {
  await app.start('/pages/Contacts/Contacts')
  const letter = app.top.locator('nav').getByText('M')
  const shown = app.top.locator('strong')
  const contact = app.top.getByText('MA君')
  const finger = await hold(letter)
  await expect(shown).toHaveText('M')
  await expect(contact).not.toBeInViewport()
  await finger.lift()
  await expect(shown).toBeHidden()
  await expect(contact).toBeInViewport()
  await expect(letter).toHaveClass('active')
})

test('a search for a user by phone number is sent, but the page shows no result', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/chatPages/addPeople')
  await app.top.getByPlaceholder('请输入你要搜索的账号').fill(people.driver.phone)
  const before = await app.top.innerText()
  const [answer] = await Promise.all([page.waitForResponse(`**/getUserByPhone?phone=${people.driver.phone}`), app.tap('搜索')])
  expect((await answer.json()).result).toEqual({ avatar: expect.stringContaining('/') })
  expect(await app.top.innerText()).toBe(before)
})
