/*
 * Two tests type a demand to the assistant as a farmer. A complete one is published at once; an
 * incomplete one goes through a form that is already filled in, and a worker then looks at the
 * result on a second phone. Both send their text through ask, which switches from speaking to
 * typing first.
 */
import { expect, test, type App } from './journey'

async function ask(app: App, text: string) {
  await app.top.getByLabel('打字').click()
  const field = app.top.getByPlaceholder('有什么问题尽管问我~')
  await field.fill(text)
  await field.press('Enter')
}

test('the assistant publishes a demand that fits its grammar', async ({ app }) => {
  await app.setLogin('farmer')
  await app.setOutcome('permission', 'granted')
  // The phone refuses its position, and the demand has to be published all the same.
  await app.setOutcome('position', 'denied')
  // The reply to the question is held back until the toast has appeared, which proves that
  // publishing doesn't wait for it.
  const sendAnswer = await app.holdRequests('**/chatBot/askAQuestion*')
  await app.start('/pages/kbot/pop')
  await ask(app, '找两个人后天浇地，每人一百五一天')
  await expect(app.toast).toHaveText('发布成功')
  sendAnswer()
  await expect(app.top.locator('.answer')).toHaveText('农活已成功发布，请保持手机保持畅通方便用户跟您联系云端AI提供')
})

test('an incomplete demand opens the form with its text; workers can write, but not sign up, when no total pay was given', async ({ app, openPhone, server }) => {
  await app.setLogin('farmer')
  await app.start('/pages/kbot/pop')
  await ask(app, '我需要5人摘苹果，每亩200元 & 管饭')
  await expect(app.top.locator('.answer')).toContainText('这条农活还没有发布')
  await app.tap('去填写')
  await expect(app.top.getByPlaceholder('例:找无人机打农药')).toHaveValue('找5个人摘苹果')
  // The description must keep the whole sentence. An & that travelled unencoded in an address
  // would cut it off there.
  await expect(app.top.getByPlaceholder('请输入内容')).toHaveValue('我需要5人摘苹果，每亩200元 & 管饭')
  await app.tap('立即发布')
  await expect(app.toast).toHaveText('发布成功')
  await server.command('hurry')

  const other = await openPhone('worker')
  await other.start(`/pages/farming/farming?id=${(await server.records('works'))[0].id}`)
  await expect(other.top.getByText('￥200/亩')).toBeVisible()
  await expect(other.top.getByRole('button', { name: '在线沟通' }).last()).toBeVisible()
  await expect(other.top.getByText('立即报名')).toBeHidden()
})
