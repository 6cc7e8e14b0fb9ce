/*
 * Checks how the assistant's answers are drawn and what their buttons do. openWithAnswer puts one
 * finished answer into a stubbed history, opens the chat page and returns the locator of that
 * answer for the test to work on. The records that an answer names by id come from the test server
 * or from further stubs. Stubs, login and phone outcomes have to be set before the page opens,
 * because it requests the history and the records at once.
 */
import type { AssistantAnswer } from '../src/domain/assistant'
import { expect, test, type App } from './journey'

/** Opens the assistant with this as its last answer. */
async function openWithAnswer(app: App, answer: object) {
  // The answer is a JSON string inside the JSON response, so it is encoded twice. The values of
  // pages and total say that the history ends with this record.
  await app.page.route('**/chatBot/recordList*', route => route.fulfill({
    json: { success: true, code: 200, message: '', result: { records: [{ id: '1', problem: '帮帮我', answer: JSON.stringify(answer) }], pages: 1, total: 1 } },
  }))
  await app.start('/pages/kbot/kbot')
  // Once the question shows, the history has been drawn. Without this wait, checks that something
  // is hidden or absent would pass on an empty page.
  await expect(app.top.locator('.bubble')).toHaveText('帮帮我')
  return app.top.locator('.answer')
}

test('from a machine in an answer, visitors call its owner, and have to log in to hire it', async ({ app, server }) => {
  // The machine needs a company, so that the check for a missing button in the company info has
  // something to look at.
  const machine = (await server.records('machines')).find(one => one.affiliatedCompany)
  const owner = (await server.records('users')).find(one => one.id === machine.createBy)
  await app.setOutcome('permission', 'granted')
  await openWithAnswer(app, { itemType: 'machine', cont: '为您找到：', ids: machine.id })
  await app.tap('约机')
  await expect(app.top.locator('.quick-view')).toContainText(machine.machineryName)
  // The quick view has no follow button
  await expect(app.top.locator('.company-info button')).toHaveCount(0)
  await app.tap('电话联系')
  await app.tap('立即呼叫')
  // The outer array lists the calls and the inner one the arguments of a call, so this expects
  // exactly one call, with the owner's number.
  await expect.poll(() => app.phoneCalls('call')).toEqual([[owner.phone]])
  await app.back()
  await app.tap('在线下单')
  // The test sets no login, so ordering ends at the login page, although calling worked without
  // one.
  await expect.poll(app.address).toBe('/pages/login/login')
})

test('a hire order in an answer shows its exact sum and the price per mu', async ({ app, server }) => {
  await app.setLogin('farmer')
  const { id, orderStatus, chineseAddress } = (await server.records('hireOrders'))[0]
  // The sum carries a typical floating-point error and has to appear as 100.1. The price per mu is
  // 100.1 / 1.5 = 66.73, shown as 66, so it is cut off and not rounded up to 67.
  const hire = { id, orderStatus, chineseAddress, machineryName: '播种机', workPhoto: '', createTime: '2026-03-05 08:30:00', plotSize: 1.5, totalOrderPrice: 100.10000000000001 }
  await app.page.route('**/queryOrderListAndDetail*', route => route.fulfill({ json: { success: true, code: 200, result: [hire] } }))
  const answer = await openWithAnswer(app, { itemType: 'orderm', cont: '您的农机订单：', ids: hire.id })
  await expect(answer).toContainText('￥100.1/1.5亩')
  await expect(answer).toContainText('单价66 /亩')
  await expect(answer).toContainText('工作时间：03-05 08:30')
  await answer.locator('.answer-row').click()
  await expect.poll(app.address).toBe(`/pages/identifyOrder/orderWark/orderWark?id=${hire.id}`)
})

test('an enrolment in an answer shows its sum, its days and the wage', async ({ app }) => {
  await app.setLogin('worker')
  // The wage and the amount are strings, but have to be multiplied as numbers: 170 × 2 = 340.
  const job = { id: '1', workTitle: '剪葡萄', workQuotation: '170', workloadMu: '2', workloadUnit: 1 }
  await app.page.route('**/getFindAgriculturalWorkList*', route => route.fulfill({ json: { success: true, code: 200, result: [job] } }))
  const answer = await openWithAnswer(app, { itemType: 'orderb', cont: '您的农活：', ids: '1' })
  await expect(answer.locator('.sum')).toHaveText('总价￥340/2天 价格:￥170')
})

/**
 * The second value is the text that remains visible. An empty one means that the whole answer
 * disappears, although it was sent with a text like the others.
 */
const kinds: [AssistantAnswer['itemType'], string][] = [
  ['news', ''],
  ['orderb', ''],
  ['knowledge', '原来的话'],
  ['someone', '原来的话'],
  ['ordera', '原来的话'],
]
for (const [itemType, text] of kinds) {
  test(`an answer of type ${itemType} whose records no longer exist ${text ? 'shows only its text' : 'is hidden'}`, async ({ app }) => {
    await app.setLogin('farmer')
    // One pattern covers the record requests of these types. The response succeeds with a null
    // result, which differs from a network error.
    await app.page.route(/getList\?|getFindAgriculturalWorkList|varietyDetail|queryFarmPeopleListApp|queryMyAgriculturalMaterialOrderList/, route =>
      route.fulfill({ json: { success: true, code: 200, message: '', result: null } }))
    const answer = await openWithAnswer(app, { itemType, cont: '原来的话', ids: '1' })
    if (text) await expect(answer).toHaveText(text)
    else await expect(answer).toBeHidden()
    await expect(answer.locator('.answer-row')).toHaveCount(0)
  })
}

test('an answer without search results says so and loads nothing', async ({ app }) => {
  const requests: string[] = []
  // Listens before the page opens, so that requests during loading are caught too.
  app.page.on('request', request => request.url().includes('ListApp') && requests.push(request.url()))
  await expect(await openWithAnswer(app, { itemType: 'busy', cont: '找到了：', ids: '' })).toHaveText('很抱歉，没有找到您想要的农活信息。')
  expect(requests).toEqual([])
})

test('a new answer that only offers commands reads its text aloud', async ({ app, page }) => {
  await app.setLogin('farmer')
  // The answer has no text of its own, so the sentence that is read aloud has to be the default
  // one that the page shows.
  await page.route('**/askAQuestion*', route => route.fulfill({
    json: { success: true, code: 200, message: '', result: { itemType: 'command', command: [{ commandType: '灌溉' }] } },
  }))
  // The wait starts before the tap and is awaited only at the end. Awaiting it here would block
  // the test, because the tap causes the request.
  const speech = page.waitForRequest('**/slrContToSpeechCommand')
  await app.start('/pages/kbot/pop')
  await app.tap('农产品价格')
  await expect(app.top.locator('.answer')).toContainText('请选择您想要的操作。')
  expect((await speech).postDataJSON()).toMatchObject({ cont: '请选择您想要的操作。' })
})

test('a worker in an answer can be called at once, and a tap on the name opens the profile', async ({ app }) => {
  await app.setOutcome('permission', 'granted')
  const worker = { createBy: '7', lookFarmPeopleId: '8', realName: '钱秀兰', industryName: '种植业,设施', receiveOrderPrice: 150, phone: '13800000002' }
  const answer = await openWithAnswer(app, { itemType: 'command', cont: '', command: [{ commandType: '农人', dataList: [worker] }] })
  await expect(answer).toContainText('请选择您想要的操作。')
  await expect(answer.locator('h4')).toHaveText('钱秀兰 种植业/设施')
  await app.tap('电话')
  await expect.poll(() => app.phoneCalls('call')).toEqual([['13800000002']])
  // The phone button lies in the same row as the name, so its tap must not open the profile as
  // well.
  await expect.poll(app.address).toBe('/pages/kbot/kbot')
  await answer.locator('h4').click()
  await expect.poll(app.address).toBe('/pages/findSomeone/findSomeone?createBy=7&lookFarmPeopleId=8')
})

test('HTML in an answer can neither run scripts nor cover the page', async ({ app, page }) => {
  // Each part tries something different: a handler that runs when the image fails to load, a link
  // that runs a script, and an element that is fixed over the whole window.
  const cont = '<b>早上好</b><img src="x" onerror="window.harmed = 1"><a href="javascript:window.harmed = 1">点我</a>'
    + '<i style="position: fixed; inset: 0">盖住</i>'
  const answer = await openWithAnswer(app, { itemType: 'command', cont, command: null })
  // Harmless formatting has to survive, so removing or escaping all HTML would not pass.
  await expect(answer.locator('b')).toHaveText('早上好')
  await expect(answer.locator('a')).not.toHaveAttribute('href')
  expect(await page.evaluate(() => 'harmed' in window)).toBe(false)
  const [cover, bubble] = [await answer.locator('i').boundingBox(), await answer.boundingBox()]
  // If its fixed position still applied, the element would be as high as the window and exceed the
  // answer.
  expect(cover!.height).toBeLessThanOrEqual(bubble!.height)
})
