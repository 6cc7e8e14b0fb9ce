/*
 * Follows questions from farmers to experts: from the cards on the medical page through the
 * advisory form into the chat, with a second phone for the expert's side. The phones share one
 * server, so its records show what arrived, while toasts and addresses show what the user sees.
 * Several tests delay or abort requests to check double taps, late answers and retries. The last
 * two cover an expert's own card and the application form.
 */
import { people } from '../server/seed/users'
import { chineseKeyboard, expect, test } from './journey'

test('a question reaches the expert, and the farmer reads the reply', async ({ app, server, openPhone }) => {
  await app.setLogin('farmer')
  await app.start('/pages/medical/medical')
  const card = app.top.locator('article', { hasText: people.expert.name })
  await card.getByText('立即咨询').click()
  await app.top.getByPlaceholder('请输入您要咨询的问题').fill('麦叶发黄怎么办？')
  // The double click must leave a single consultation on the server.
  await app.top.getByRole('button', { name: '立即咨询' }).dblclick()
  await expect.poll(async () => (await server.records('consultations')).length).toBe(1)

  const expert = await openPhone('expert')
  await expert.start('/pages/chatPages/chatPages')
  await expert.top.getByText('麦叶发黄怎么办？').click()
  await expert.top.getByPlaceholder('请输入想咨询的问题').fill('先看看根，拍张照片发来')
  await expert.page.keyboard.press('Enter')
  await expect(expert.top.getByText('先看看根，拍张照片发来')).toBeVisible()

  // The farmer's phone has stayed on its page while the expert replied, so going back leads to the
  // list with the same card.
  await app.back()
  await card.locator('header').click()
  // The expected number is read from the expert's record, so the label and the count of quotes
  // follow the seed data.
  const { length } = (await server.records('experts')).find(one => one.createBy === people.expert.id).expertCertificationList
  await expect(app.top.getByText(`用户评价(${length})`)).toBeVisible()
  await expect(app.top.locator('blockquote')).toHaveCount(length)
  // No question is typed this time: the button leads to the conversation that already holds the
  // reply.
  await app.tap('立即咨询')
  await expect(app.top.getByText('先看看根，拍张照片发来')).toBeVisible()
})

test('on a slow network, the question goes to the expert who was tapped last, and nobody is pulled away from another page', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/medical/medical')
  const cards = app.top.locator('article')
  const { name } = people.expert
  const ask = (hasExpert: object) => cards.filter(hasExpert).getByText('立即咨询').first().click()
  // In the first round the farmer stays on the list and must end up at the advisory form. In the
  // second a specialist page is opened before the answers arrive, and it must stay.
  for (const goesOn of [false, true]) {
    const release = await app.holdRequests('**/queryByIdAndExpertId?*')
    // The taps go to the expert, to someone else and to the expert again while the answers are
    // held back, so the last tap has to win.
    for (const one of [{ hasText: name }, { hasNotText: name }, { hasText: name }]) await ask(one)
    if (goesOn) await cards.first().locator('header').click()
    const place = goesOn ? '/pages/medical/specialist/specialist' : `/pages/medical/advisory/advisory?id=${people.expert.id}`
    const answers = [1, 2].map(() => page.waitForResponse('**/queryByIdAndExpertId?*'))
    release()
    await Promise.all(answers)
    await expect.poll(app.address).toContain(place)
    await app.back()
    await expect.poll(app.address).toBe('/pages/medical/medical')
  }
})

test('a long question reaches the expert whole', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  await app.start(`/pages/medical/advisory/advisory?id=${people.expert.id}`)
  await app.top.getByPlaceholder('请输入您要咨询的问题').focus()
  // 4 characters times 500 make 2000, and comparing the whole text shows that none are cut off.
  const question = '麦叶发黄'.repeat(500)
  await (await chineseKeyboard(page)).commit(question)
  await app.top.getByRole('button', { name: '立即咨询' }).tap()
  // The list may still be empty on the first polls, which the `?.` allows for.
  await expect.poll(async () => (await server.records('consultations')).at(-1)?.problem).toBe(question)
})

test('a question that the same expert was asked before is sent again, also after an attempt without a network', async ({ app, page, server }) => {
  const ask = async () => {
    await app.start(`/pages/medical/advisory/advisory?id=${people.expert.id}`)
    await app.top.getByPlaceholder('请输入您要咨询的问题').fill('麦叶发黄怎么办？')
    await app.top.getByRole('button', { name: '立即咨询' }).click()
  }
  const count = async () => (await server.records('consultations')).length
  await app.setLogin('farmer')
  await ask()
  await expect.poll(count).toBe(1)
  // Aborts one request, so the attempt fails before it reaches the server and the count stays at
  // 1. The tap after the toast reuses the text still in the form and brings it to 2.
  await page.route('**/expertConsultationSession/add', route => route.abort(), { times: 1 })
  await ask()
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.top.getByRole('button', { name: '立即咨询' }).click()
  await expect.poll(count).toBe(2)
})

test('experts can consult every other expert, but not themselves', async ({ app }) => {
  await app.setLogin('expert')
  await app.start('/pages/medical/medical')
  const cards = app.top.locator('article')
  await expect(cards.first()).toBeVisible()
  // An array with one pattern demands exactly one card without the button, and it has to be the
  // expert's own.
  await expect(cards.filter({ hasNotText: '立即咨询' })).toHaveText([new RegExp(people.expert.name)])
  await cards.filter({ hasText: people.expert.name }).locator('header').click()
  // Waits for the page to be filled first, because `toBeHidden` also passes while nothing has
  // loaded.
  await expect(app.top.getByText('专家简介')).toBeVisible()
  await expect(app.top.getByText('立即咨询')).toBeHidden()
})

test('the application form for experts names missing fields, and says that applications are not open yet', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start('/pages/asExperts/asExperts')
  await app.tap('提交')
  await expect(app.top.getByText('请输入姓名')).toBeVisible()
  for (const field of ['请输入专家姓名', '请输入电话', '请输入擅长领域', '请输入专家简介']) await app.top.getByPlaceholder(field).fill('123')
  await app.tap('提交')
  await expect(app.toast).toHaveText('暂未开放')
})
