import type { Locator } from '@playwright/test'
import { people } from '../server/seed/users'
import { expect, settled, test } from './journey'

/** Touches with a real finger: an element that appears under the finger would get the tap when it is lifted. */
async function touch(place: Locator) {
  await settled(place.page())
  const { x, y, width, height } = (await place.boundingBox())!
  const finger = await place.page().context().newCDPSession(place.page())
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + width / 2, y: y + height / 2 }] })
  return { lift: () => finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] }) }
}

test('conversations of the messaging service open in its own page, and are deleted after a confirmation', async ({ app, village }) => {
  await app.signIn('farmer')
  await app.start('/pages/message/message')
  const rows = app.top.locator('.page-content button')
  const worker = rows.filter({ hasText: people.worker.name })
  await expect(worker).toContainText('您有最新的120条消息')
  await worker.click()
  await expect(app.toast).toContainText('即时通讯')
  const conversationID = `C2C${people.worker.id}`
  expect(await app.calls('im')).toEqual([[{ switchConversation: conversationID, page: `/TUIKit/components/TUIChat/index?conversationID=${conversationID}` }]])

  const question = app.top.getByText(`是否删除和${people.worker.name}的聊天内容`)
  const isHidden = async () => (await village.records('chatRows')).find(one => one.owner === people.farmer.id && one.toUser === people.worker.id).isHidden
  for (const [answer, hidden] of [['取消', undefined], ['确定', true]] as const) {
    const finger = await touch(worker)
    await expect(question).toBeVisible()
    await finger.lift()
    await app.tap(answer)
    await expect(question).toBeHidden()
    await expect(worker).toHaveCount(hidden ? 0 : 1)
    expect(await isHidden()).toBe(hidden)
  }
})

test('a conversation without a picture shows a bell', async ({ app, page }) => {
  const result = [{ to_Account: '7', nikeName: '赵春生', msgTime: 1_700_000_000, avatarImage: '', unreadMessage: 0 }]
  await page.route('**/getSessionList*', route => route.fulfill({ json: { success: true, result } }))
  await app.signIn('farmer')
  await app.start('/pages/message/message')
  const row = app.top.locator('.page-content button')
  await expect(row).toHaveText('赵春生2023-11-15 06:13:20')
  await expect(row.locator('.van-icon-bell')).toBeVisible()
})

test('the list scrolls to the contacts of a letter when the finger is lifted', async ({ app }) => {
  await app.start('/pages/Contacts/Contacts')
  const letter = app.top.locator('nav').getByText('M')
  const shown = app.top.locator('strong')
  const contact = app.top.getByText('MA君')
  const finger = await touch(letter)
  await expect(shown).toHaveText('M')
  await expect(contact).not.toBeInViewport()
  await finger.lift()
  await expect(shown).toBeHidden()
  await expect(contact).toBeInViewport()
  await expect(letter).toHaveClass('active')
})

test('a search for a user is sent to the server and changes nothing on the page', async ({ app, page }) => {
  await app.signIn('farmer')
  await app.start('/pages/chatPages/addPeople')
  await app.top.getByPlaceholder('请输入你要搜索的账号').fill(people.driver.phone)
  const before = await app.top.innerText()
  const [answer] = await Promise.all([page.waitForResponse(`**/getUserByPhone?phone=${people.driver.phone}`), app.tap('搜索')])
  expect((await answer.json()).result.id).toBe(people.driver.id)
  expect(await app.top.innerText()).toBe(before)
})
