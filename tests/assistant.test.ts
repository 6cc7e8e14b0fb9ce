/*
 * Checks the assistant as a conversation: typed, spoken and photographed questions, reading aloud,
 * sharing and deleting, and what is left after errors, closing or an expired login. Helpers ask in
 * each of these ways and reopen the assistant. The tests steer the rest through the outcomes of
 * the simulated phone and through held, aborted or lost requests, which are set before the action
 * that meets them. They compare bubbles, answers, input and messages, and often the server's
 * records, where the newest comes first.
 */
import { chineseKeyboard, expect, test, touchScreen, type App, villagePosition } from './journey'

const input = ({ top }: App) => top.getByPlaceholder('有什么问题尽管问我~')

/** Holds the speak button until the app listens. */
async function holdSpeakButton({ page, top }: App) {
  const finger = await touchScreen(page)
  const button = (await top.getByText('按住说话').boundingBox())!
  // Presses 100 pixels right of and 20 below the upper left corner of the text. The point is kept,
  // because sliding up is measured from it.
  const [x, y] = [button.x + 100, button.y + 20]
  await finger.press(x, y)
  await expect(top.getByText('松手发送，上滑取消')).toBeVisible()
  // The finger is still down when this returns, so the caller has to let go. Sliding up moves it
  // 140 pixels above the starting point, far enough to cancel.
  return { slideUp: () => finger.move(x, y - 140), letGo: finger.lift }
}

async function ask(app: App, text: string) {
  const field = input(app)
  // The assistant may show the speak button in place of the input, and then has to be switched to
  // typing first.
  if (!await field.isVisible()) await app.top.getByLabel('打字').click()
  await field.fill(text)
  await field.press('Enter')
}

async function askAboutPhoto(app: App) {
  await app.top.getByLabel('更多方式').click()
  await app.pickFiles(app.top.getByText('叶镜识物', { exact: true }), ['documents/bank-card.svg'], '从相册选择')
}

test('the assistant answers a question, reads the answer aloud, takes feedback, and keeps the conversation until the user deletes it', async ({ app, server, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/kbot/pop')
  // Collects requests from before the question on, so that automatic reading is caught as well.
  const voices: string[] = []
  page.on('request', request => request.url().includes('/voices/') && voices.push(request.url()))
  await ask(app, '小麦什么时候浇水')
  const answer = app.top.locator('.answer').last()
  // The answer is typed out bit by bit, hence the long timeout. The pattern is anchored at both
  // ends, so only the complete text matches.
  await expect(answer.locator('p').first()).toHaveText(/^小麦主要浇三水.+可以少浇一次。$/, { timeout: 15_000 })
  // A browser may request the same audio file several times, so only different addresses count:
  // one answer has one recording.
  expect(new Set(voices).size).toBe(1)
  // Screen readers read new answers, but not the history
  const news = app.top.getByRole('status')
  await expect(news).toHaveText(/^小麦主要浇三水.+可以少浇一次。$/)

  await app.top.getByLabel('点踩').click()
  // Feedback without a chosen reason is refused, and the form stays open for another try.
  await app.tap('提交')
  await expect(app.toast).toHaveText('请选择反馈内容')
  await app.tap('没有实际帮助')
  await app.tap('提交')
  await expect(app.toast).toHaveText('已踩')
  await app.top.getByLabel('点赞').click()
  await app.tap('回答准确')
  await app.tap('提交')
  await expect(app.toast).toHaveText('点赞成功')
  // A like replaces an earlier dislike: after both, the record has goodStatus 1 and badStatus 2.
  await expect.poll(async () => (await server.records('conversations'))[0]).toMatchObject({ goodStatus: 1, badStatus: 2 })

  // After a restart the answer shows at once, without the typing effect
  await page.reload()
  // The short timeout matters here, because an answer that was typed out again could take longer.
  await expect(answer.locator('p').first()).toHaveText(/可以少浇一次。$/, { timeout: 2000 })
  await expect(news).toHaveText('')
  await expect(app.top.getByLabel('点赞')).toHaveAttribute('aria-pressed', 'true')

  const bubble = app.top.locator('.bubble')
  // The second menu takes the place of the first
  for (const message of [answer.locator('p').first(), bubble]) {
    // The menu opens on a long press, so the mouse is released only after the menu is visible. It
    // lies beside the message in the same parent element, which is where the locator looks.
    await message.hover()
    await page.mouse.down()
    await expect(message.locator('..').locator('.press-menu')).toBeVisible()
    await page.mouse.up()
    await expect(app.top.locator('.press-menu')).toHaveCount(1)
  }
  // The open menu belongs to the question, and deleting the question removes its answer too.
  await app.tap('删除')
  await expect(app.toast).toHaveText('删除成功')
  await expect(bubble).toBeHidden()
  await expect(answer).toBeHidden()
})

test('a visitor can ask a question right after the login', async ({ app }) => {
  await app.start('/pages/kbot/pop')
  await app.tap('去登录')
  await app.logIn('driver')
  // After the login the user is back in the assistant, without opening it again.
  await expect(app.top.getByText('按住说话')).toBeVisible()
  await ask(app, '你是谁')
  await expect(app.top.locator('.answer')).toBeVisible()
})

test('a spoken request for workers is published as a farm work, which comes first in the home feed after its approval', async ({ app, server }) => {
  await app.setLogin('farmer')
  for (let times = 0; times < 3; times++) await app.setOutcome('position', villagePosition)
  await app.setOutcome('permission', 'granted')
  await app.setOutcome('permission', 'granted')
  // The recognition reports a partial sentence first and then the whole one. Only the whole one
  // may become the question.
  await app.setOutcome('speech', ['找5个人', '找5个人收玉米每天150元'])
  // Holds the lookup of the address. The answer appears without it, but publishing has to wait,
  // since the work is stored with an address.
  const findAddress = await app.holdRequests('**/geocode/regeo*')
  await app.start('/pages/kbot/pop')
  const button = await holdSpeakButton(app)
  await button.letGo()
  await expect(app.top.locator('.answer')).toContainText('找5个人收玉米')
  findAddress()
  await expect(app.toast).toHaveText('发布成功')
  // The number of people and the wage are taken from the spoken sentence and stored as strings.
  expect((await server.records('works'))[0]).toMatchObject({
    peopleNumber: '5', workQuotation: '150', mapLatitude: villagePosition.latitude, chineseAddress: expect.stringContaining('牡丹区'),
  })

  // The feed shows the work only after its approval, which this command brings forward.
  await server.command('hurry')
  await app.tap('返回')
  await expect(app.top.locator('.record-card').first()).toContainText('找5个人收玉米')
})

test('a spoken farm work stays in the input without location permission, and is published on the next try', async ({ app }) => {
  await app.setLogin('farmer')
  // Outcomes are used up in this order: the first allows the microphone, the second refuses the
  // position for the spoken work, and the third allows it when the text is sent again.
  for (const answer of ['granted', 'denied', 'granted'] as const) await app.setOutcome('permission', answer)
  await app.setOutcome('speech', '找5个人收玉米每天150元')
  await app.start('/pages/kbot/pop')
  const button = await holdSpeakButton(app)
  await button.letGo()
  await expect(app.toast).toHaveText('请开启位置权限')
  await expect(input(app)).toHaveValue('找5个人收玉米每天150元')
  await app.tap('发送')
  await expect(app.toast).toHaveText('发布成功')
})

test('the assistant looks for wells with the position alone, and shows an error if the phone has none', async ({ app, page }) => {
  await app.setLogin('farmer')
  // Without the address lookup only the coordinates remain, and they have to be enough for the
  // question.
  await page.route('**/geocode/regeo*', route => route.abort())
  await app.start('/pages/kbot/pop')
  await app.setOutcome('position', 'denied')
  await app.tap('灌溉设备')
  await expect(app.toast).toHaveText('获取位置失败，请检查权限设置')
  await app.setOutcome('position', villagePosition)
  await app.tap('灌溉设备')
  // A locator that matches several elements would fail here, so this also shows that the attempt
  // without a position left no bubble.
  await expect(app.top.locator('.bubble')).toHaveText('帮我找灌溉设备')
})

test('sliding off the speak button cancels the question, and a refused question stays in the conversation', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.setOutcome('permission', 'granted')
  // The recognition does return a text, so an empty conversation shows that sliding up discarded
  // it.
  await app.setOutcome('speech', '不要发出去')
  await app.start('/pages/kbot/pop')
  const button = await holdSpeakButton(app)
  await button.slideUp()
  await expect(app.top.getByText('松手取消发送')).toBeVisible()
  await button.letGo()
  await expect(app.top.getByText('松手取消发送')).toBeHidden()
  await expect(app.top.locator('.bubble')).toHaveCount(0)

  // This is a proper response that reports a failure, unlike an aborted request. The question
  // stays, but nothing may look as if an answer were still coming.
  await page.route('**/askAQuestion*', route => route.fulfill({ json: { success: false, message: '请稍后再试', code: 500, result: null } }))
  await ask(app, '大蒜多少钱一斤')
  await expect(app.toast).toHaveText('请稍后再试')
  await expect(app.top.getByLabel('正在回答')).toBeHidden()
  await expect(app.top.locator('.bubble')).toHaveText('大蒜多少钱一斤')
})

test('the assistant finds machines and then more of them, and leads to the order page of a machine', async ({ app }) => {
  await app.setLogin('farmer')
  await app.setOutcome('permission', 'granted')
  await app.setOutcome('position', villagePosition)
  await app.start('/pages/kbot/pop')
  await app.tap('找农机')
  await app.tap('拖拉机')
  const rows = app.top.locator('.answer-row h4')
  await expect(rows.first()).toBeVisible()
  await app.tap('再次寻找')
  await expect(app.top.locator('.answer')).toContainText('再看看这些拖拉机：')
  // The further results join the existing answer, so there is still only one question.
  await expect(app.top.locator('.bubble')).toHaveText('帮我找拖拉机')

  await ask(app, '哪里有便宜的收割机')
  await app.top.getByText('约机').first().click()
  await app.tap('在线下单')
  await expect.poll(app.address).toContain('/pages/identifyOrder/identifyOrder?id=')
})

test('a shared link shows visitors only the messages that were chosen', async ({ app, server, page }) => {
  await app.setLogin('farmer')
  await app.setOutcome('wxshare', 'success')
  await app.start('/pages/kbot/pop')
  await ask(app, '你是谁')
  await ask(app, '小麦什么时候浇水')
  await expect(app.top.locator('.answer')).toHaveCount(2)
  await app.top.getByLabel('分享').click()
  await app.tap('微信')
  // Sharing with no chosen message is refused, and the choice stays open.
  await expect(app.toast).toHaveText('请选择分享内容')
  await app.top.locator('.tick').first().click()
  await app.tap('微信')
  await expect.poll(() => app.phoneCalls('wxshare')).toHaveLength(1)
  const [[, card]] = await app.phoneCalls('wxshare') as [[string, { href: string }]]

  // The newest conversation comes first, so the chosen first question is the second record.
  const [second, first] = await server.records('conversations')
  expect(card.href).toContain(first.id)
  // Removes the stored login, so that the link opens as it would for a visitor.
  await page.evaluate(() => localStorage.clear())
  // Adds the id of the message that was not chosen. The page must still show only the chosen one,
  // so the ids in the link alone do not decide what is visible.
  await page.goto(`${card.href},${second.id}`)
  await expect(app.top.locator('.bubble')).toHaveText('你是谁')
})

test('while a topic is chosen from a menu, the question is about this topic and not the typed text', async ({ app }) => {
  await app.setLogin('farmer')
  await app.setOutcome('permission', 'granted')
  await app.setOutcome('position', villagePosition)
  await app.start('/pages/kbot/pop')
  await app.top.getByLabel('打字').click()
  await app.tap('找农机')
  await expect(app.top.getByText('选择农机类型')).toBeVisible()
  // The tap only opens the menu. No question is sent until a type is chosen or the user sends.
  await expect(app.top.locator('.bubble')).toHaveCount(0)
  await ask(app, '便宜的')
  // The menu has a type selected from the start, and the question is built from it. The typed
  // words do not appear.
  await expect(app.top.locator('.bubble')).toHaveText('帮我找小麦收割机')
  await expect(app.top.getByText('选择农机类型')).toBeHidden()

  const field = input(app)
  await field.fill('大蒜')
  await app.top.getByText('农产品价格', { exact: true }).dblclick()
  await expect(app.top.getByText('图片', { exact: true })).toBeVisible()
  // The list has to match in number and order, so the double tap has sent its question only once.
  await expect(app.top.locator('.bubble')).toHaveText(['帮我找小麦收割机', '查看今天农产品价格'])
  await expect(field).toHaveValue('')
})

test('a photo without an answer is sent again with the next question, and the typed text stays in the input', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/kbot/pop')
  // Gets an answer with a button for more results while the network still works. The test needs
  // the button later, when a photo is waiting.
  await ask(app, '帮我找拖拉机')
  await expect(app.top.getByText('再次寻找')).toBeVisible()

  await page.route('**/askAQuestion*', route => route.abort())
  await ask(app, '大蒜什么时候种')
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(input(app)).toHaveValue('大蒜什么时候种')
  // Empties the input, so that the text of the failed question plays no part in the photo's
  // question.
  await input(app).clear()
  await askAboutPhoto(app)
  await expect(app.toast).toHaveText('暂无网络连接')
  const photos = app.top.locator('.bubble img')
  await expect(photos).toHaveCount(1)
  await expect(app.top.getByLabel('正在回答')).toBeHidden()
  await page.unroute('**/askAQuestion*')

  // Looking for more tractors does not send the photo
  await app.tap('再次寻找')
  await expect(app.top.locator('.answer')).toContainText('再看看这些拖拉机：')
  // The waiting photo is sent in place of the typed text: the photos go from one to two, and the
  // text stays in the input for the next question.
  await ask(app, '这是什么病')
  await expect(photos).toHaveCount(2)
  await expect(app.top.locator('.answer').last()).toContainText('演示')
  await expect(input(app)).toHaveValue('这是什么病')

  // A photo that the server refuses is not sent again
  await page.route('**/askAQuestion*', route => route.fulfill({ json: { success: false, message: '照片看不清', code: 500 } }), { times: 1 })
  // The upload fails once. Confirming the dialog tries again, and this time the photo reaches the
  // question that the server refuses.
  await page.route('**/sys/common/upload', route => route.abort(), { times: 1 })
  await askAboutPhoto(app)
  await app.dialog.getByText('确定').click()
  await expect(app.toast).toHaveText('照片看不清')
  await ask(app, '你是谁')
  await expect(app.top.locator('.bubble').last()).toHaveText('你是谁')
  // The refused photo is the third. Had the last question sent it again, there would be four.
  await expect(photos).toHaveCount(3)
})

test('an answer whose audio did not load is read aloud after another tap', async ({ app, page }) => {
  // The first failure prevents the automatic reading, and the next one hits the audio file after
  // the first tap on the speaker. Each happens only once, so the second tap succeeds.
  await page.route('**/slrContToSpeech', route => route.abort(), { times: 1 })
  await page.route('**/voices/speech/*', route => route.abort(), { times: 1 })
  await app.setLogin('farmer')
  await app.start('/pages/kbot/pop')
  await ask(app, '你好')
  const speaker = app.top.getByLabel('播报')
  // The wait has to start before the tap, or a quick failure could be missed.
  const lost = page.waitForEvent('requestfailed', request => request.url().includes('/voices/speech/'))
  await speaker.click()
  await lost
  const spoken = page.waitForResponse('**/voices/speech/*')
  await speaker.click()
  await spoken
  await expect(speaker.locator('.playing')).toBeVisible()
})

test('an answer is not read aloud while the user speaks', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.setOutcome('permission', 'granted')
  // The recognition returns nothing, so holding the button does not add another question.
  await app.setOutcome('speech', '')
  await app.start('/pages/kbot/pop')
  const voices: string[] = []
  page.on('request', request => request.url().includes('/voices/') && voices.push(request.url()))
  // Holds the audio of the answer until the user is speaking, which is the moment under test.
  const releaseSpeech = await app.holdRequests('**/slrContToSpeech*')
  await ask(app, '你好')
  await expect(app.top.locator('.answer')).toBeVisible()
  await app.top.getByLabel('说话').click()
  const button = await holdSpeakButton(app)
  const spoken = page.waitForResponse('**/slrContToSpeech*')
  releaseSpeech()
  await (await spoken).finished()
  // Nothing signals that a reading was left out, so the test gives the page a moment in which it
  // could have started one.
  await page.waitForTimeout(300)
  expect(voices).toEqual([])
  await button.letGo()
  await app.top.getByLabel('播报').click()
  // The same answer can be read on request afterwards, so the silence above was not caused by
  // missing audio.
  await expect.poll(() => voices.length).toBeGreaterThan(0)
})

test('an answer is not read aloud if its audio arrives after the user has left the page', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/kbot/pop')
  const voices: string[] = []
  page.on('request', request => request.url().includes('/voices/') && voices.push(request.url()))
  const releaseSpeech = await app.holdRequests('**/slrContToSpeech*')
  await ask(app, '你好')
  await expect(app.top.locator('.answer')).toBeVisible()
  // Leaves the assistant by opening another page above it, while the audio is still held back.
  await app.top.getByLabel('更多', { exact: true }).click()
  await app.tap('历史记录')
  await expect.poll(app.address).toContain('ChatHistory')
  const spoken = page.waitForResponse('**/slrContToSpeech*')
  releaseSpeech()
  await (await spoken).finished()
  await page.waitForTimeout(300)
  expect(voices).toEqual([])
})

test('on the smallest phone answers, menu and share sheet are fully visible, and a double tap on send opens no menu', async ({ app, page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await app.setLogin('farmer')
  await app.start('/pages/kbot/pop')
  await ask(app, '买点化肥')
  // A ratio of 1 requires the whole element to be visible, not just a part.
  await expect(app.top.getByText('速看').last()).toBeInViewport({ ratio: 1 })
  await input(app).fill('你好')
  // The first tap sends the text and empties the input. The second one hits the same spot and must
  // not open the menu that contains the photo entry.
  await app.top.getByText('发送').dblclick()
  await expect(app.top.locator('.answer').last()).toContainText('小麦什么时候浇水”。')
  await expect(app.top.getByText('叶镜识物')).toBeHidden()

  // Scrolls the bubble to the upper edge, where its menu has no room above
  const bubble = app.top.locator('.bubble').first()
  await app.top.locator('.message-list').hover()
  // A turn of the wheel counts as scrolling by the user, so the list does not return to its end
  // afterwards.
  await page.mouse.wheel(0, -100)
  await bubble.evaluate(element => element.scrollIntoView())
  await bubble.hover()
  await page.mouse.down()
  await expect(app.top.getByText('复制全文')).toBeInViewport({ ratio: 1 })
  await page.mouse.up()
  await app.tap('分享')
  const sheet = (await app.top.locator('.share-sheet').boundingBox())!
  const list = (await app.top.locator('.message-list').boundingBox())!
  // The list has to end where the share sheet begins or above it, so that the sheet covers no
  // message.
  expect(list.y + list.height).toBeLessThanOrEqual(sheet.y)
})

/** Closes the assistant and opens it again with the button in the tab bar. */
async function reopen(app: App) {
  // Another page has to be opened first, or the assistant would not have been closed at all.
  await app.start('/pages/mine/mine')
  await app.page.getByLabel('穗灵儿', { exact: true }).click()
  await expect(app.top.getByText('我是穗灵儿！')).toBeVisible()
}

test('the assistant keeps a pending answer and the typed text while it is closed', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start('/pages/kbot/pop')
  await ask(app, '你是谁')
  await expect(app.top.locator('.answer')).toHaveCount(1)
  // Set after the first answer has arrived, so only the second question is left waiting.
  const releaseAnswer = await app.holdRequests('**/askAQuestion*')
  await ask(app, '小麦什么时候浇水')
  await input(app).fill('大蒜什么时候')
  await reopen(app)
  await expect(app.top.locator('.bubble')).toHaveText(['你是谁', '小麦什么时候浇水'])
  await expect(app.top.getByLabel('正在回答')).toBeVisible()
  await expect(input(app)).toHaveValue('大蒜什么时候')
  releaseAnswer()
  await expect(app.top.locator('.answer')).toHaveCount(2)
  await expect(app.top.locator('.answer').last()).toContainText('小麦主要浇三水')
  await reopen(app)
  // The second reopening shows that the late answer is part of the history exactly once.
  await expect(app.top.locator('.answer')).toHaveCount(2)
})

for (const [address, placeholder] of [['/pages/kbot/pop', '有什么问题尽管问我~'], ['/pages/index/fields', '输入你想问的']] as const) {
  test(`a question typed with a Chinese keyboard is sent whole by one tap, at ${address}`, async ({ app, page }) => {
    await app.setLogin('farmer')
    await app.start(address)
    const field = app.top.getByPlaceholder(placeholder)
    const bubbles = app.top.locator('.bubble')
    if (!await field.isVisible()) await app.top.getByLabel('打字').tap()
    await field.tap()
    const keyboard = await chineseKeyboard(page)
    // Enter only confirms the word in the keyboard here. It must not send the question, so the
    // text stays in the field.
    await keyboard.commitWithEnter('小麦')
    await expect(field).toHaveValue('小麦')
    // These words are still being composed when the send button is tapped. They have to be sent
    // together with the confirmed ones, and the keyboard must not put them back into the emptied
    // field.
    await keyboard.compose('什么时候浇水')
    await app.top.getByText('发送', { exact: true }).tap()
    await expect(bubbles).toHaveText('小麦什么时候浇水')
    await expect(field).toHaveValue('')

    await field.tap()
    // Now the whole question is unconfirmed, so the field has no finished text to fall back on.
    await keyboard.compose('你是谁')
    await app.top.getByText('发送', { exact: true }).tap()
    await expect(bubbles).toHaveText(['小麦什么时候浇水', '你是谁'])
    await expect(field).toHaveValue('')
  })
}

test('"再次寻找" adds the next results below its own question, also after a network error', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/kbot/pop')
  await ask(app, '帮我找拖拉机')
  await expect(app.top.getByText('再次寻找')).toHaveCount(1)
  await ask(app, '你是谁')
  await expect(app.top.locator('.answer')).toHaveCount(2)
  // Repeats the first question, so two answers offer more results. Those of the first must not end
  // up in the last.
  await ask(app, '帮我找拖拉机')
  await expect(app.top.getByText('再次寻找')).toHaveCount(2)
  const requestedPages: (string | null)[] = []
  page.on('request', request => request.url().includes('isSearchAgain=1') && requestedPages.push(new URL(request.url()).searchParams.get('pageNo')))

  await page.route('**/askAQuestion*', route => route.abort(), { times: 1 })
  await app.top.getByText('再次寻找').first().click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.top.getByText('再次寻找').first().click()
  const first = app.top.locator('.answer').first()
  await expect(first).toContainText('再看看这些拖拉机：')
  await expect(app.top.locator('.answer').last()).not.toContainText('再看看')
  await app.top.getByText('再次寻找').first().click()
  // The failed request asked for page 2, so the next try asks for page 2 again. Only a success
  // moves on to page 3.
  await expect.poll(() => requestedPages).toEqual(['2', '2', '3'])
})

test('"再次寻找" keeps the position of its question, because another order of the results would skip some', async ({ app, page }) => {
  await app.setLogin('farmer')
  for (let times = 0; times < 2; times++) await app.setOutcome('permission', 'granted')
  for (let times = 0; times < 2; times++) await app.setOutcome('position', villagePosition)
  // Records the longitude of each question, which is empty while the position is unknown.
  const positions: (string | null)[] = []
  await page.clock.install()
  page.on('request', request => request.url().includes('askAQuestion') && positions.push(new URL(request.url()).searchParams.get('mapLongitudePerson')))
  await app.start('/pages/kbot/pop')
  // The chip sends its question before the position is found
  await app.tap('找农人')
  await app.top.getByText('再次寻找').click()
  await expect(app.top.locator('.answer')).toContainText('再看看这些农人')
  // The same question within half a second counts as a double tap
  await page.clock.fastForward(500)
  await app.tap('找农人')
  await expect(app.top.getByText('再次寻找')).toHaveCount(2)
  await app.top.getByText('再次寻找').first().click()
  // The first question went out without a position, and so does its request for more. The repeated
  // question has the position by then, but more results for the first one still go without it.
  await expect.poll(() => positions).toEqual(['', '', String(villagePosition.longitude), ''])
})

test('a farm work that was sent with an expired login stays in the input, and is published once after the new login', async ({ app, page, server }) => {
  await app.setLogin('farmer')
  for (let times = 0; times < 2; times++) await app.setOutcome('permission', 'granted')
  for (let times = 0; times < 2; times++) await app.setOutcome('position', villagePosition)
  await app.start('/pages/kbot/pop')
  const before = (await server.records('works')).length
  // Waits for the requests of the opening page, so that the question is the first to meet the
  // expired login.
  await page.waitForLoadState('networkidle')
  await app.endLoginOnServer()
  await ask(app, '找5个人收玉米每天150元')
  await expect.poll(app.address).toBe('/pages/login/login')
  await app.logIn('farmer')
  await expect.poll(app.address).toBe('/pages/kbot/pop')
  await expect(input(app)).toHaveValue('找5个人收玉米每天150元')
  await expect(app.top.locator('.answer')).toBeVisible()
  // The login alone must not publish the work. The user has to send it again.
  expect(await server.records('works')).toHaveLength(before)
  await app.tap('发送')
  await expect(app.toast).toHaveText('发布成功')
  await expect(input(app)).toHaveValue('')
  expect(await server.records('works')).toHaveLength(before + 1)
})

test('without location permission a spoken farm work is added to the typed text', async ({ app }) => {
  await app.setLogin('farmer')
  for (const answer of ['granted', 'denied'] as const) await app.setOutcome('permission', answer)
  await app.setOutcome('speech', '找5个人收玉米每天150元')
  await app.start('/pages/kbot/pop')
  await app.top.getByLabel('打字').click()
  const field = input(app)
  await field.fill('大蒜')
  await app.top.getByLabel('说话').click()
  const button = await holdSpeakButton(app)
  await button.letGo()
  await expect(app.toast).toHaveText('请开启位置权限')
  // The spoken text follows the typed one after a space and does not replace it.
  await expect(field).toHaveValue('大蒜 找5个人收玉米每天150元')
})

test('a farm work whose response was lost stays in the input, also after reopening, and is published only once', async ({ app, server }) => {
  await app.setLogin('farmer')
  for (let times = 0; times < 2; times++) await app.setOutcome('permission', 'granted')
  await app.start('/pages/kbot/pop')
  const before = (await server.records('works')).length
  // The server stores the work, but the app sees a network error and has to offer the text again.
  await app.loseResponse('addVoiceReleaseFarmWork')
  await ask(app, '找5个人收玉米每天150元')
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(app.top.locator('.answer')).toBeVisible()
  await reopen(app)
  await expect(input(app)).toHaveValue('找5个人收玉米每天150元')
  await app.setOutcome('position', villagePosition)
  await app.tap('发送')
  await expect(app.toast).toHaveText('发布成功')
  // The work was sent twice, but the number has grown by one, so the server has recognised the
  // repetition.
  expect(await server.records('works')).toHaveLength(before + 1)
})

test('a farm work that was published isn\'t offered for sending again, although the answer to its question was lost', async ({ app, server }) => {
  await app.setLogin('farmer')
  await app.setOutcome('permission', 'granted')
  await app.setOutcome('position', villagePosition)
  await app.start('/pages/kbot/pop')
  const before = (await server.records('works')).length
  // Only the answer to the question is lost. The work is published by a request of its own, and
  // the input has to follow that result.
  await app.loseResponse('askAQuestion')
  await ask(app, '找5个人收玉米每天150元')
  await expect.poll(async () => (await server.records('works')).length).toBe(before + 1)
  await expect(input(app)).toHaveValue('')
})

test('a conversation goes to WeChat only after the server has stored that it is shared', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.setOutcome('wxshare', 'success')
  await app.start('/pages/kbot/pop')
  await ask(app, '你是谁')
  await app.top.getByLabel('分享').click()
  await app.top.locator('.tick').click()
  // Storing fails once. The message after it shows that the attempt is over, so the list of calls
  // can be compared at once.
  await page.route('**/WxShareController/add', route => route.abort(), { times: 1 })
  await app.tap('微信')
  await expect(app.toast).toHaveText('暂无网络连接')
  expect(await app.phoneCalls('wxshare')).toEqual([])
  // The chosen message is still selected, so another tap is enough.
  await app.tap('微信')
  await expect.poll(() => app.phoneCalls('wxshare')).toHaveLength(1)
})

test('a question without an answer can be deleted without a network, an answered question can not', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/kbot/pop')
  const bubbles = app.top.locator('.bubble')
  // Opens the menu of the last question with a long press and deletes it. Whether this works is
  // left to the caller.
  async function remove() {
    await bubbles.last().hover()
    await page.mouse.down()
    await expect(app.top.getByText('复制全文')).toBeVisible()
    await page.mouse.up()
    await app.tap('删除')
  }
  await ask(app, '你是谁')
  await expect(app.top.locator('.answer')).toBeVisible()
  // The first round deletes while the network is still cut, the second after it has returned. A
  // question without an answer has to disappear in both.
  for (const isOnline of [false, true]) {
    await page.route('**/chatBot/*', route => route.abort())
    await ask(app, '小麦什么时候浇水')
    await expect(app.toast).toHaveText('暂无网络连接')
    // Without a handler, this removes all routes with this pattern, including the one left over
    // from the first round.
    if (isOnline) await page.unroute('**/chatBot/*')
    await remove()
    await expect(app.toast).toHaveText('删除成功')
    await expect(bubbles).toHaveText('你是谁')
  }

  await page.route('**/chatBot/*', route => route.abort())
  // The remaining question has an answer, so deleting it needs the server. After the failure it
  // has to stay.
  await remove()
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(bubbles).toContainText('你是谁')
})

test('a spoken question is sent even if the assistant closes before the speech recognition has ended', async ({ app, page }) => {
  // This recognition delivers its text half a second after it was stopped, which leaves time to
  // close the assistant in between.
  await page.addInitScript(() => Object.assign(window, {
    webkitSpeechRecognition: class extends EventTarget {
      start() {}
      stop() {
        const results = [[{ transcript: '小麦什么时候浇水' }]]
        setTimeout(() => {
          this.dispatchEvent(Object.assign(new Event('result'), { results }))
          this.dispatchEvent(new Event('end'))
        }, 500)
      }
    },
  }))
  await app.setLogin('farmer')
  await app.setOutcome('permission', 'granted')
  await app.start('/pages/kbot/pop')
  const button = await holdSpeakButton(app)
  await button.letGo()
  // The wait begins before the page is left, because the question is sent while another page is
  // open.
  const sent = page.waitForResponse('**/askAQuestion*')
  await app.start('/pages/mine/mine')
  await sent
  await reopen(app)
  await expect(app.top.locator('.answer')).toContainText('小麦主要浇三水')
})

test('a photo whose question failed is sent again when the assistant is reopened', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start('/pages/kbot/pop')
  await page.route('**/askAQuestion*', route => route.abort(), { times: 1 })
  await askAboutPhoto(app)
  await expect(app.toast).toHaveText('暂无网络连接')
  // Reopening is enough to send the photo again, without a new question from the user.
  await reopen(app)
  await expect(app.top.locator('.bubble img')).toHaveCount(1)
  await expect(app.top.locator('.answer')).toContainText('演示')
  await reopen(app)
  // Once it is answered, the photo must not be sent again by another reopening.
  await expect(app.top.locator('.bubble img')).toHaveCount(1)
})

for (const [place, hasScrolled] of [['at its end', false], ['where the user has scrolled to', true]] as const) {
  test(`the history stays ${place} while the records in its answers load`, async ({ app, page, server }) => {
    await app.setLogin('farmer')
    // These records are equally high with any font
    for (const problem of ['小麦品种', '玉米品种']) await server.requestAs('farmer', `chatBot/askAQuestion?${new URLSearchParams({ problem })}`)
    // The questions were asked directly on the server, so the history exists before the page
    // opens. Holding their records lets the answers appear without rows at first.
    const release = await app.holdRequests('**/varietyDetail/list*')
    await app.start('/pages/kbot/pop')
    const answers = app.top.locator('.answer')
    await expect(answers).toContainText(['小麦品种', '玉米品种'])
    const question = app.top.locator('.bubble').last()
    if (hasScrolled) {
      await app.top.locator('.message-list').hover()
      // The wheel marks the scrolling as the user's own. Scrolling by script alone could be taken
      // for a movement of the page.
      await page.mouse.wheel(0, -100)
      await question.evaluate(element => element.scrollIntoView())
    }
    const before = (await question.boundingBox())!
    release()
    await expect(answers.locator('.answer-row')).toHaveCount(10)
    const after = (await question.boundingBox())!
    // The last question serves as a mark. When the ten rows of both answers arrive, its place on
    // the screen may shift by less than 20 pixels, in either direction.
    expect(Math.abs(after.y - before.y)).toBeLessThan(20)
  })
}
