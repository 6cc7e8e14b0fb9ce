import { expect, settled, test, type App } from './journey'

const here = { longitude: 115.502182, latitude: 35.230522 }

/** Holds the key down until the app listens. */
async function holdKey({ page, top }: App) {
  await settled(page)
  const session = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints })
  const box = (await top.getByText('按住说话').boundingBox())!
  const [x, y] = [box.x + 100, box.y + 20]
  await touch('touchStart', { x, y })
  await expect(top.getByText('松手发送，上滑取消')).toBeVisible()
  return { slideUp: () => touch('touchMove', { x, y: y - 140 }), letGo: () => touch('touchEnd') }
}

async function type(app: App, text: string) {
  const field = app.top.getByPlaceholder('有什么问题尽管问我~')
  if (!await field.isVisible()) await app.top.getByLabel('打字').click()
  await field.fill(text)
  await field.press('Enter')
}

test('a farmer asks, hears the answer, and says what he thinks of it', async ({ app, village, page }) => {
  await app.signIn('farmer')
  await app.start('/pages/kbot/pop')
  const voices: string[] = []
  page.on('request', request => request.url().includes('/voices/') && voices.push(request.url()))
  await type(app, '小麦什么时候浇水')
  const answer = app.top.locator('.answer').last()
  await expect(answer.locator('p').first()).toHaveText(/^小麦主要浇三水.+可以少浇一次。$/, { timeout: 15_000 })
  expect(new Set(voices).size).toBe(1)

  await app.top.getByLabel('点踩').click()
  await app.tap('提交')
  await expect(app.toast).toHaveText('请选择反馈内容')
  await app.tap('没有实际帮助')
  await app.tap('提交')
  await expect(app.toast).toHaveText('已踩')
  await app.top.getByLabel('点赞').click()
  await app.tap('回答准确')
  await app.tap('提交')
  await expect(app.toast).toHaveText('点赞成功')
  await expect.poll(async () => (await village.records('conversations'))[0]).toMatchObject({ goodStatus: 1, badStatus: 2 })

  // Tomorrow it is still there, whole at once, until it is deleted
  await page.reload()
  await expect(answer.locator('p').first()).toHaveText(/可以少浇一次。$/, { timeout: 2000 })
  await expect(app.top.getByLabel('点赞')).toHaveAttribute('aria-pressed', 'true')
  const bubble = app.top.locator('.bubble')
  await bubble.hover()
  await page.mouse.down()
  await expect(app.top.getByText('复制全文')).toBeVisible()
  await page.mouse.up()
  await app.tap('删除')
  await expect(app.toast).toHaveText('删除成功')
  await expect(bubble).toBeHidden()
  await expect(answer).toBeHidden()
})

test('a visitor who signs in can ask at once', async ({ app }) => {
  await app.start('/pages/kbot/pop')
  await app.tap('去登录')
  await app.logIn('driver')
  await expect(app.top.getByText('按住说话')).toBeVisible()
  await type(app, '你是谁')
  await expect(app.top.locator('.answer')).toBeVisible()
})

test('a spoken demand for labour is posted, and stands first in the home feed once it has passed', async ({ app, village, page }) => {
  await app.signIn('farmer')
  for (let times = 0; times < 3; times++) await app.next('position', here)
  await app.next('permission', 'granted')
  await app.next('permission', 'granted')
  await app.next('speech', ['找5个人', '找5个人收玉米每天150元'])
  let findAddress = () => {}
  const isAnswered = new Promise<void>(resolve => (findAddress = resolve))
  await page.route('**/geocode/regeo*', async route => {
    await isAnswered
    await route.continue()
  })
  await app.start('/pages/kbot/pop')
  const key = await holdKey(app)
  await key.letGo()
  await expect(app.top.locator('.answer')).toContainText('找5个人收玉米')
  findAddress()
  await expect(app.toast).toHaveText('发布成功')
  expect((await village.records('works'))[0]).toMatchObject({
    peopleNumber: '5', workQuotation: '150', mapLatitude: here.latitude, chineseAddress: expect.stringContaining('牡丹区'),
  })

  await village.ask('hurry')
  await app.tap('返回')
  await expect(app.top.locator('.record-card').first()).toContainText('找5个人收玉米')
})

test('a spoken demand waits in the input while the phone may not say where it is', async ({ app }) => {
  await app.signIn('farmer')
  for (const answer of ['granted', 'denied', 'granted'] as const) await app.next('permission', answer)
  await app.next('speech', '找5个人收玉米每天150元')
  await app.start('/pages/kbot/pop')
  const key = await holdKey(app)
  await key.letGo()
  await expect(app.toast).toHaveText('请开启位置权限')
  await expect(app.top.getByPlaceholder('有什么问题尽管问我~')).toHaveValue('找5个人收玉米每天150元')
  await app.tap('发送')
  await expect(app.toast).toHaveText('发布成功')
})

test('wells near by take the position alone; without it the person reads why nothing comes', async ({ app, page }) => {
  await app.signIn('farmer')
  await page.route('**/geocode/regeo*', route => route.abort())
  await app.start('/pages/kbot/pop')
  await app.next('position', 'denied')
  await app.tap('灌溉设备')
  await expect(app.toast).toHaveText('获取位置失败，请检查权限设置')
  await app.next('position', here)
  await app.tap('灌溉设备')
  await expect(app.top.locator('.bubble')).toHaveText('帮我找灌溉设备')
})

test('sliding off the button takes the words back; a refused question ends the dots and loses nothing', async ({ app, page }) => {
  await app.signIn('farmer')
  await app.next('permission', 'granted')
  await app.next('speech', '不要发出去')
  await app.start('/pages/kbot/pop')
  const key = await holdKey(app)
  await key.slideUp()
  await expect(app.top.getByText('松手取消发送')).toBeVisible()
  await key.letGo()
  await expect(app.top.getByText('松手取消发送')).toBeHidden()
  await expect(app.top.locator('.bubble')).toHaveCount(0)

  await page.route('**/askAQuestion*', route => route.fulfill({ json: { success: false, message: '请稍后再试', code: 500, result: null } }))
  await type(app, '大蒜多少钱一斤')
  await expect(app.toast).toHaveText('请稍后再试')
  await expect(app.top.getByLabel('正在回答')).toBeHidden()
  await expect(app.top.locator('.bubble')).toHaveText('大蒜多少钱一斤')
})

test('one tap finds machines, another finds more; from there to the machine itself', async ({ app }) => {
  await app.signIn('farmer')
  await app.next('permission', 'granted')
  await app.next('position', here)
  await app.start('/pages/kbot/pop')
  await app.tap('找农机')
  await app.tap('拖拉机')
  const rows = app.top.locator('.answer-row h4')
  await expect(rows.first()).toBeVisible()
  await app.tap('再次寻找')
  await expect(app.top.getByText('再看看这些拖拉机：')).toBeVisible()
  await expect(app.top.locator('.bubble')).toHaveText('帮我找拖拉机')

  await type(app, '哪里有便宜的收割机')
  await app.top.getByText('约机').first().click()
  await app.tap('在线下单')
  await expect.poll(app.address).toContain('/pages/identifyOrder/identifyOrder?id=')
})

test('what was shared can be read by everybody, and nothing else', async ({ app, village, page }) => {
  await app.signIn('farmer')
  await app.next('wxshare', 'success')
  await app.start('/pages/kbot/pop')
  await type(app, '你是谁')
  await type(app, '小麦什么时候浇水')
  await expect(app.top.locator('.answer')).toHaveCount(2)
  await app.top.getByLabel('分享').click()
  await app.tap('微信')
  await expect(app.toast).toHaveText('请选择分享内容')
  await app.top.locator('.tick').first().click()
  await app.tap('微信')
  await expect.poll(() => app.calls('wxshare')).toHaveLength(1)
  const [[, card]] = await app.calls('wxshare') as [[string, { href: string }]]

  const [second, first] = await village.records('conversations')
  expect(card.href).toContain(first.id)
  await page.evaluate(() => localStorage.clear())
  await page.goto(`${card.href},${second.id}`)
  await expect(app.top.locator('.bubble')).toHaveText('你是谁')
})

test('what is being chosen is asked for, whatever was typed', async ({ app }) => {
  await app.signIn('farmer')
  await app.next('permission', 'granted')
  await app.next('position', here)
  await app.start('/pages/kbot/pop')
  await app.top.getByLabel('打字').click()
  await app.tap('找农机')
  await expect(app.top.getByText('选择农机类型')).toBeVisible()
  await expect(app.top.locator('.bubble')).toHaveCount(0)
  await type(app, '便宜的')
  await expect(app.top.locator('.bubble')).toHaveText('帮我找小麦收割机')
  await expect(app.top.getByText('选择农机类型')).toBeHidden()

  const field = app.top.getByPlaceholder('有什么问题尽管问我~')
  await field.fill('大蒜')
  await app.top.getByText('农产品价格', { exact: true }).dblclick()
  await expect(app.top.getByText('图片', { exact: true })).toBeVisible()
  await expect(app.top.locator('.bubble')).toHaveText(['帮我找小麦收割机', '查看今天农产品价格'])
  await expect(field).toHaveValue('')
})

test('a photo is asked about until its answer has come, and nothing typed meanwhile is lost', async ({ app, page }) => {
  await app.signIn('farmer')
  await app.next('permission', 'granted')
  await app.start('/pages/kbot/pop')
  await type(app, '帮我找拖拉机')
  await expect(app.top.getByText('再次寻找')).toBeVisible()

  await page.route('**/askAQuestion*', route => route.abort())
  await type(app, '大蒜什么时候种')
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(app.top.getByPlaceholder('有什么问题尽管问我~')).toHaveValue('大蒜什么时候种')
  await app.top.getByPlaceholder('有什么问题尽管问我~').clear()
  await app.top.getByLabel('更多方式').click()
  await app.tap('叶镜识物')
  const chooser = page.waitForEvent('filechooser')
  await app.dialog.getByText('从相册选择').click()
  await (await chooser).setFiles('server/pictures/documents/bank-card.svg')
  await expect(app.toast).toHaveText('暂无网络连接')
  const photos = app.top.locator('.bubble img')
  await expect(photos).toHaveCount(1)
  await expect(app.top.getByLabel('正在回答')).toBeHidden()
  await page.unroute('**/askAQuestion*')

  // More finds are no question about the photo
  await app.tap('再次寻找')
  await expect(app.top.getByText('再看看这些拖拉机：')).toBeVisible()
  await type(app, '这是什么病')
  await expect(photos).toHaveCount(2)
  await expect(app.top.locator('.answer').last()).toContainText('演示')
  await expect(app.top.getByPlaceholder('有什么问题尽管问我~')).toHaveValue('这是什么病')

  // One that the server does not want is asked about once
  await page.route('**/askAQuestion*', route => route.fulfill({ json: { success: false, message: '照片看不清', code: 500 } }), { times: 1 })
  await app.next('permission', 'granted')
  await app.top.getByLabel('更多方式').click()
  await app.tap('叶镜识物')
  const another = page.waitForEvent('filechooser')
  await app.dialog.getByText('从相册选择').click()
  await page.route('**/sys/common/upload', route => route.abort(), { times: 1 })
  await (await another).setFiles('server/pictures/documents/bank-card.svg')
  await app.dialog.getByText('确定').click()
  await expect(app.toast).toHaveText('照片看不清')
  await type(app, '你是谁')
  await expect(app.top.locator('.bubble').last()).toHaveText('你是谁')
  await expect(photos).toHaveCount(3)
})

test('an answer whose speech got lost on the way is spoken when its button is tapped', async ({ app, page }) => {
  await page.route('**/slrContToSpeech', route => route.abort(), { times: 1 })
  await page.route('**/voices/speech/*', route => route.abort(), { times: 1 })
  await app.signIn('farmer')
  await app.start('/pages/kbot/pop')
  await type(app, '你好')
  const speaker = app.top.getByLabel('播报')
  const lost = page.waitForEvent('requestfailed', request => request.url().includes('/voices/speech/'))
  await speaker.click()
  await lost
  const spoken = page.waitForResponse('**/voices/speech/*')
  await speaker.click()
  await spoken
  await expect(speaker.locator('.playing')).toBeVisible()
})

test('an answer that is read aloud too late stays silent on the next page', async ({ app, page }) => {
  await app.signIn('farmer')
  await app.start('/pages/kbot/pop')
  const voices: string[] = []
  page.on('request', request => request.url().includes('/voices/') && voices.push(request.url()))
  let speak = () => {}
  const left = new Promise<void>(resolve => (speak = resolve))
  await page.route('**/slrContToSpeech*', async route => {
    await left
    await route.continue()
  })
  await type(app, '你好')
  await expect(app.top.locator('.answer')).toBeVisible()
  await app.top.getByLabel('更多', { exact: true }).click()
  await app.tap('历史记录')
  await expect.poll(app.address).toContain('ChatHistory')
  const spoken = page.waitForResponse('**/slrContToSpeech*')
  speak()
  await (await spoken).finished()
  await page.waitForTimeout(300)
  expect(voices).toEqual([])
})

test('on the smallest phone nothing is cut off, covered or opened by a second tap', async ({ app, page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await app.signIn('farmer')
  await app.start('/pages/kbot/pop')
  await type(app, '买点化肥')
  await expect(app.top.getByText('速看').last()).toBeInViewport({ ratio: 1 })
  await app.top.getByPlaceholder('有什么问题尽管问我~').fill('你好')
  await app.top.getByText('发送').dblclick()
  await expect(app.top.locator('.answer').last()).toContainText('小麦什么时候浇水”。')
  await expect(app.top.getByText('叶镜识物')).toBeHidden()

  // At the upper edge, where there is no room above it
  const bubble = app.top.locator('.bubble').first()
  await app.top.locator('.message-list').hover()
  await page.mouse.wheel(0, -100)
  await bubble.evaluate(element => element.scrollIntoView())
  await bubble.hover()
  await page.mouse.down()
  await expect(app.top.getByText('复制全文')).toBeInViewport({ ratio: 1 })
  await page.mouse.up()
  await app.tap('分享')
  const sheet = (await app.top.locator('.share-sheet').boundingBox())!
  const list = (await app.top.locator('.message-list').boundingBox())!
  expect(list.y + list.height).toBeLessThanOrEqual(sheet.y)
})

/** Leaves the conversation, which closes it, and opens another by the button in the middle. */
async function reopen(app: App) {
  await app.start('/pages/mine/mine')
  await app.page.getByLabel('穗灵儿', { exact: true }).click()
  await expect(app.top.getByText('我是穗灵儿！')).toBeVisible()
}

test('an answer under way, and what was being typed, stand in the next panel too', async ({ app }) => {
  await app.signIn('farmer')
  await app.start('/pages/kbot/pop')
  await type(app, '你是谁')
  await expect(app.top.locator('.answer')).toHaveCount(1)
  const arrive = await app.holdBack('**/askAQuestion*')
  await type(app, '小麦什么时候浇水')
  await app.top.getByPlaceholder('有什么问题尽管问我~').fill('大蒜什么时候')
  await reopen(app)
  await expect(app.top.locator('.bubble')).toHaveText(['你是谁', '小麦什么时候浇水'])
  await expect(app.top.getByLabel('正在回答')).toBeVisible()
  await expect(app.top.getByPlaceholder('有什么问题尽管问我~')).toHaveValue('大蒜什么时候')
  arrive()
  await expect(app.top.locator('.answer')).toHaveCount(2)
  await expect(app.top.locator('.answer').last()).toContainText('小麦主要浇三水')
  await reopen(app)
  await expect(app.top.locator('.answer')).toHaveCount(2)
})

test('finding again goes on where it was, after a lost network and in the next panel, under its own question', async ({ app, page }) => {
  await app.signIn('farmer')
  await app.start('/pages/kbot/pop')
  await type(app, '帮我找拖拉机')
  await expect(app.top.getByText('再次寻找')).toHaveCount(1)
  await type(app, '你是谁')
  await expect(app.top.locator('.answer')).toHaveCount(2)
  await type(app, '帮我找拖拉机')
  await expect(app.top.getByText('再次寻找')).toHaveCount(2)
  const asked: (string | null)[] = []
  page.on('request', request => request.url().includes('isSearchAgain=1') && asked.push(new URL(request.url()).searchParams.get('pageNo')))

  await page.route('**/askAQuestion*', route => route.abort(), { times: 1 })
  await app.top.getByText('再次寻找').first().click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.top.getByText('再次寻找').first().click()
  const first = app.top.locator('.answer').first()
  await expect(first).toContainText('再看看这些拖拉机：')
  await reopen(app)
  await expect(first).toContainText('再看看这些拖拉机：')
  await expect(app.top.locator('.answer').last()).not.toContainText('再看看')
  await app.top.getByText('再次寻找').first().click()
  await expect.poll(() => asked).toEqual(['2', '2', '3'])
})

test('a spoken demand that may not say where it is joins what was typed before', async ({ app }) => {
  await app.signIn('farmer')
  for (const answer of ['granted', 'denied'] as const) await app.next('permission', answer)
  await app.next('speech', '找5个人收玉米每天150元')
  await app.start('/pages/kbot/pop')
  await app.top.getByLabel('打字').click()
  const field = app.top.getByPlaceholder('有什么问题尽管问我~')
  await field.fill('大蒜')
  await app.top.getByLabel('说话').click()
  const key = await holdKey(app)
  await key.letGo()
  await expect(app.toast).toHaveText('请开启位置权限')
  await expect(field).toHaveValue('大蒜 找5个人收玉米每天150元')
})

test('a demand whose posting got lost stands in the input, also of the next panel, and is posted once', async ({ app, village }) => {
  await app.signIn('farmer')
  for (let times = 0; times < 2; times++) await app.next('permission', 'granted')
  await app.start('/pages/kbot/pop')
  const before = (await village.records('works')).length
  await app.lose('addVoiceReleaseFarmWork')
  await type(app, '找5个人收玉米每天150元')
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(app.top.locator('.answer')).toBeVisible()
  await reopen(app)
  await expect(app.top.getByPlaceholder('有什么问题尽管问我~')).toHaveValue('找5个人收玉米每天150元')
  await app.next('position', here)
  await app.tap('发送')
  await expect(app.toast).toHaveText('发布成功')
  expect(await village.records('works')).toHaveLength(before + 1)
})

test('a talk goes out once the server knows that it is shared', async ({ app, page }) => {
  await app.signIn('farmer')
  await app.next('wxshare', 'success')
  await app.start('/pages/kbot/pop')
  await type(app, '你是谁')
  await app.top.getByLabel('分享').click()
  await app.top.locator('.tick').click()
  await page.route('**/WxShareController/add', route => route.abort(), { times: 1 })
  await app.tap('微信')
  await expect(app.toast).toHaveText('暂无网络连接')
  expect(await app.calls('wxshare')).toEqual([])
  await app.tap('微信')
  await expect.poll(() => app.calls('wxshare')).toHaveLength(1)
})

test('a question that no answer came for can be deleted; one with an answer waits for the network', async ({ app, page }) => {
  await app.signIn('farmer')
  await app.start('/pages/kbot/pop')
  const bubbles = app.top.locator('.bubble')
  async function remove() {
    await bubbles.last().hover()
    await page.mouse.down()
    await expect(app.top.getByText('复制全文')).toBeVisible()
    await page.mouse.up()
    await app.tap('删除')
  }
  await type(app, '你是谁')
  await expect(app.top.locator('.answer')).toBeVisible()
  for (const isBack of [false, true]) {
    await page.route('**/chatBot/*', route => route.abort())
    await type(app, '小麦什么时候浇水')
    await expect(app.toast).toHaveText('暂无网络连接')
    if (isBack) await page.unroute('**/chatBot/*')
    await remove()
    await expect(app.toast).toHaveText('删除成功')
    await expect(bubbles).toHaveText('你是谁')
  }
  await page.route('**/chatBot/*', route => route.abort())
  await remove()
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(bubbles).toContainText('你是谁')
})

test('what was said is asked, though the panel has closed before the phone has understood it', async ({ app, page }) => {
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
  await app.signIn('farmer')
  await app.next('permission', 'granted')
  await app.start('/pages/kbot/pop')
  const key = await holdKey(app)
  await key.letGo()
  const asked = page.waitForResponse('**/askAQuestion*')
  await app.start('/pages/mine/mine')
  await asked
  await reopen(app)
  await expect(app.top.locator('.answer')).toContainText('小麦主要浇三水')
})

test('a photo that could not be asked about is asked about in the next panel', async ({ app, page }) => {
  await app.signIn('farmer')
  await app.next('permission', 'granted')
  await app.start('/pages/kbot/pop')
  await page.route('**/askAQuestion*', route => route.abort(), { times: 1 })
  await app.top.getByLabel('更多方式').click()
  await app.tap('叶镜识物')
  const chooser = page.waitForEvent('filechooser')
  await app.dialog.getByText('从相册选择').click()
  await (await chooser).setFiles('server/pictures/documents/bank-card.svg')
  await expect(app.toast).toHaveText('暂无网络连接')
  await reopen(app)
  await expect(app.top.locator('.bubble img')).toHaveCount(1)
  await expect(app.top.locator('.answer')).toContainText('演示')
  await reopen(app)
  await expect(app.top.locator('.bubble img')).toHaveCount(1)
})
