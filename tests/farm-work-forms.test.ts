/*
 * Fills in the short and the full form for a new farm work and checks what is sent, what is
 * refused and what survives an interruption. Text, place and files take separate paths: files are
 * uploaded first and their addresses go into the final post, while typed text is kept in storage
 * that other windows and later starts can read. Recorded posts show the exact fields. Time,
 * network and position are controlled by the tests, and recorders start before the tap whose
 * requests they count.
 */
import { copyFileSync, rmSync } from 'node:fs'
import { chineseKeyboard, expect, test, type App, villagePosition } from './journey'

const shortForm = '/pages/farmWork/newFarmWork'
const fullForm = '/pages/farmWork/farmWork'

const addMedia = (app: App, source: string, ...files: string[]) => app.pickFiles(app.top.getByLabel('添加图片或视频'), files, source)

test('publishing again after a failed upload only uploads the missing files and keeps their order', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start(shortForm)
  const publish = app.top.getByRole('button', { name: '立即发布' })
  // The disabled button needs a forced click, which does not wait for the page transition. This click does
  await app.top.getByPlaceholder('例:找无人机打农药').click()
  await publish.click({ force: true })
  await expect(app.toast).toHaveText('请填写内容或上传文件')
  // The second name contains `.mp4` but is an image, so the type must not be judged by that part.
  // The order of choosing is checked again in the post.
  await addMedia(app, '从相册选择图片', 'places/field-corn.svg', 'films/drone.mp4_picture.jpg')
  await addMedia(app, '从相册选择视频', 'films/drone.mp4')
  await expect(app.top.locator('figure')).toHaveCount(3)
  // A video is already chosen, so recording another one is refused.
  await app.top.getByLabel('添加图片或视频').click()
  await app.dialog.getByText('拍摄视频').click()
  await expect(app.toast).toHaveText('只能上传一个视频')

  await app.top.getByPlaceholder('例:找无人机打农药').fill('找人收玉米')
  // A title alone is not enough: the button waits for the content too.
  await expect(publish).toBeDisabled()
  await app.top.getByPlaceholder('请输入内容').fill('三十亩玉米，后天开始，每亩60元')
  await expect(publish).toBeEnabled()

  // The second file fails at once, while the others are still uploading
  const uploads = app.requests('sys/common/upload')
  const posts = app.requests('zidiFarmWork/add')
  let count = 0
  await page.route('**/sys/common/upload', async route => {
    if (++count === 2) return route.abort()
    // The first upload takes 900 ms and the third 900 / 3 = 300 ms, so they finish in reverse
    // order. The addresses in the post must still follow the order of choosing.
    await new Promise(resolve => setTimeout(resolve, 900 / count))
    return route.continue()
  })
  await publish.click()
  await expect(app.toast).toHaveText('上传中...')
  await expect(publish).toBeDisabled()
  await expect(app.toast).toHaveText('文件上传失败: 暂无网络连接')
  // Three uploads were tried and nothing was posted, as the post needs the addresses of all the
  // files.
  expect([uploads.length, posts.length]).toEqual([3, 0])

  await publish.click()
  await expect(app.toast).toHaveText('发布成功')
  // Three from the first attempt and one for the file that failed: the finished uploads are
  // reused.
  expect(uploads).toHaveLength(4)
  expect(posts.map(one => one.postDataJSON())).toMatchObject([{
    createBy: await app.stored('userid'), workTitle: '找人收玉米', workDetails: '三十亩玉米，后天开始，每亩60元',
    workplacePhoto: expect.stringMatching(/^\/mag\/\w+\.svg,\/mag\/\w+\.jpg,\/mag\/\w+\.mp4$/),
  }])
  await expect.poll(app.address).toBe('/pages/MyFarm/MyFarm')
  await expect(app.top.getByText('找人收玉米')).toBeVisible()
})

test('a video that was deleted from the phone is named as the fault', async ({ app }, test) => {
  const video = test.outputPath('harvest.mp4')
  // Works on a copy in the output folder of the test, as the file is deleted later.
  copyFileSync('server/pictures/films/harvest.mp4', video)
  await app.setLogin('farmer')
  await app.setOutcome('permission', 'granted')
  await app.start(shortForm)
  const chooser = app.page.waitForEvent('filechooser')
  await app.top.getByLabel('添加图片或视频').click()
  await app.dialog.getByText('从相册选择视频').click()
  await (await chooser).setFiles(video)
  // The form must have taken the video before the file disappears. The browser reads it from the
  // disk again for the upload, which is where the fault shows.
  await expect(app.top.locator('video')).toBeVisible()
  rmSync(video)
  await app.top.getByPlaceholder('例:找无人机打农药').fill('找人收玉米')
  await app.top.getByPlaceholder('请输入内容').fill('三十亩')
  await app.tap('立即发布')
  await expect(app.toast).toHaveText('文件上传失败: 找不到文件，请重新选择')
})

test('the chosen place is sent with its own coordinates, and only while the location switch is on', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start(shortForm)
  await app.top.getByPlaceholder('例:找无人机打农药').fill('找人收玉米')
  await app.top.getByPlaceholder('请输入内容').fill('三十亩')
  const locationSwitch = app.top.getByRole('switch')
  const row = app.top.getByText('点击选择地图位置')
  await locationSwitch.click()
  // A refused position must not block the row: the next tap opens the map normally.
  await app.setOutcome('position', 'denied')
  await row.click()

  await app.setOutcome('position', { longitude: 115.56, latitude: 35.24 })
  await app.setOutcome('position', villagePosition)
  await row.click()
  await app.tap('青禾村卫生室')
  const place = '山东省菏泽市牡丹区青禾村中心街5号青禾村卫生室'
  await expect(app.top.getByText(place)).toBeVisible()
  expect(await app.stored('location')).toBe(place)
  // Who only looks at the map again keeps the place
  await app.setOutcome('position', { longitude: 115.56, latitude: 35.24 })
  // The phone now reports another position. Opening the map and going back must change neither the
  // address nor the coordinates chosen before.
  await app.tap(place)
  await expect.poll(app.address).toContain('positioningAddress')
  await app.back()
  await expect(app.top.getByText(place)).toBeVisible()

  // A refused farm work keeps the form
  const posts = app.requests('zidiFarmWork/add')
  // Even with `success: true` the text in `result` can mean that the work was not accepted. The
  // page shows that text and stays on the form.
  await app.page.route('**/zidiFarmWork/add', route => route.fulfill({ json: { success: true, result: '添加成功' } }))
  const publish = app.top.getByRole('button', { name: '立即发布' })
  await publish.click()
  await expect(app.toast).toHaveText('添加成功')
  // Switching off and on again forgets the place, in the form as well as in storage.
  await locationSwitch.click()
  await locationSwitch.click()
  await expect(row).toBeVisible()
  expect(await app.stored('location')).toBe('')
  await publish.click()
  await expect.poll(() => posts.length).toBe(2)
  // These are the coordinates of the chosen place, not 115.56 and 35.24, which the phone reported
  // last.
  expect(posts[0]!.postDataJSON()).toMatchObject({ mapLongitude: 115.50087, mapLatitude: 35.23235, chineseAddress: place })
  // Searches the raw text, so that a field sent with an empty value would be found as well.
  expect(posts[1]!.postData()).not.toMatch(/mapLongitude|mapLatitude|chineseAddress/)
  await expect.poll(app.address).toBe(shortForm)
})

test('the typed text returns when the phone has closed the app during a photo', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start(shortForm)
  const title = app.top.getByPlaceholder('例:找无人机打农药')
  await title.fill('找人收玉米')
  await addMedia(app, '从相册选择图片', 'places/well.svg')
  await expect(app.top.locator('figure')).toBeVisible()
  const { top } = await app.restart()
  await expect(top.getByPlaceholder('例:找无人机打农药')).toHaveValue('找人收玉米')
  // Text can be restored after a restart, but the chosen photo is gone and must not leave an empty
  // frame.
  await expect(top.locator('figure')).toHaveCount(0)
})

test('a text that one window of the browser has sent is no longer in the others', async ({ app }) => {
  await app.setLogin('farmer')
  await app.start(shortForm)
  const other = await app.openWindow()
  await other.start(shortForm)
  const titleIn = ({ top }: App) => top.getByPlaceholder('例:找无人机打农药')
  await titleIn(other).click()
  await titleIn(other).fill('找人收玉米')
  // Opened after the typing, so it starts with the text from the second window and then sends it.
  const third = await app.openWindow()
  await third.start(shortForm)
  await expect(titleIn(third)).toHaveValue('找人收玉米')
  await third.top.getByPlaceholder('请输入内容').fill('三十亩，后天收')
  await third.tap('立即发布')
  await expect(third.toast).toHaveText('发布成功')
  for (const window of [app, other]) {
    // Leaving for another page and returning builds the form anew, which shows what is still
    // stored. The second window had typed the text itself and must not bring it back.
    await window.relaunch('/pages/mine/mine')
    await expect.poll(window.address).toBe('/pages/mine/mine')
    await window.relaunch(shortForm)
    await expect(titleIn(window)).toHaveValue('')
  }
})

test('a text that waited overnight is sent only after a look at the days in it', async ({ app, page }) => {
  // The offset fixes the moment whatever the time zone of the computer: 21:00 plus ten hours is
  // 07:00 on the next day, when "tomorrow morning" has become wrong.
  await page.clock.install({ time: new Date('2026-03-05T21:00:00+08:00') })
  const posts = app.requests('zidiFarmWork/add')
  await app.setLogin('farmer')
  await app.start(shortForm)
  await app.tap('需求标题')
  await app.top.getByPlaceholder('例:找无人机打农药').fill('找3个人掰玉米')
  await app.top.getByPlaceholder('请输入内容').fill('明早七点到地头，一天150元')
  await page.clock.fastForward('10:00:00')
  await page.reload()
  await app.tap('立即发布')
  await expect(app.dialog).toContainText('这段话是3月5日写的，里面的日子还对吗？')
  await app.dialog.getByText('去修改').click()
  // Correcting the text settles the question about its age, so the next tap publishes without a
  // dialog.
  await app.top.getByPlaceholder('请输入内容').fill('今早七点到地头，一天150元')
  expect(posts).toHaveLength(0)
  await app.tap('立即发布')
  await expect(app.toast).toHaveText('发布成功')
})

test('a start that passes while the full form is open is chosen again before the farm work is sent', async ({ app, page }) => {
  await page.clock.install()
  const posts = app.requests('zidiFarmWork/add')
  await app.setLogin('farmer')
  await app.start(fullForm)
  const sheet = app.top.getByRole('dialog')
  await app.top.getByLabel('地址').fill('村口大槐树')
  await app.tap('工作量')
  await sheet.getByRole('spinbutton').fill('10')
  await sheet.getByRole('button', { name: '提交' }).click()
  await app.top.getByLabel('输入价格').fill('30')
  await app.top.getByLabel('工作标题').fill('收棉花')
  // Confirms both steps of the picker as they stand, without choosing another day or hour.
  async function chooseNow() {
    await app.top.getByLabel('开始时间').click()
    await sheet.getByText('下一步').click()
    await sheet.getByText('确认', { exact: true }).click()
  }
  await chooseNow()
  const publish = app.top.getByRole('button', { name: '立即发布' }).first()
  await publish.click()
  // The confirmation is already open when the time jumps, so the check made on opening it is no
  // longer enough. The start has to be compared with the clock again at the final tap.
  await page.clock.fastForward('10:00:00')
  await sheet.getByRole('button', { name: '立即发布' }).click()
  await expect(app.toast).toHaveText('开始时间已过，请重新选择')
  await expect(sheet).toBeHidden()
  expect(posts).toHaveLength(0)
  await chooseNow()
  await publish.click()
  await sheet.getByRole('button', { name: '立即发布' }).click()
  await expect(app.toast).toHaveText('发布成功')
})

test('the form shows its own place, not one that another form has stored', async ({ app }) => {
  await app.setLogin('farmer')
  await app.store({ location: '山东省济南市市中区高家庄' })
  await app.start(shortForm)
  await app.top.getByRole('switch').click()
  // Coming back to the app is a moment at which the form could pick up the stored place of another
  // form.
  await app.pauseAndResume()
  for (let time = 0; time < 2; time++) await app.setOutcome('position', villagePosition)
  await app.tap('点击选择地图位置')
  await expect(app.top.getByText('青禾村卫生室')).toBeVisible()
  await app.back()
  await expect(app.top.getByText(/^山东省菏泽市牡丹区/)).toBeVisible()
})

test('an address that is typed while the phone looks up its position stays', async ({ app }) => {
  // Holds back the address lookup so that its answer arrives after the typing.
  const release = await app.holdRequests('**/geocode/**')
  await app.setOutcome('position', villagePosition)
  await app.start(fullForm)
  await app.tap('定位获取')
  await expect(app.toast).toHaveText('加载中')
  await app.top.getByLabel('地址').fill('村口大槐树')
  release()
  // The toast disappears when the lookup is done. Checking the field earlier would pass before the
  // late answer could overwrite it.
  await expect(app.toast).toBeHidden()
  await expect(app.top.getByLabel('地址')).toHaveValue('村口大槐树')
})

test('a visitor fills in the full form, which names missing fields, keeps everything during the login, and publishes once', async ({ app, page }) => {
  await app.setOutcome('position', villagePosition)
  await app.start(fullForm)
  const publish = app.top.getByRole('button', { name: '立即发布' }).first()
  // Names one missing field at a time, so the calls below also fix their order: address, workload,
  // price, title.
  const expectRefusal = async (text: string) => {
    await publish.click()
    await expect(app.toast).toHaveText(text)
  }
  await expectRefusal('请输入工作地址')
  await app.tap('定位获取')
  await expect(app.top.getByLabel('地址')).toHaveValue('牡丹区青禾村中华路66号')
  await expectRefusal('请选择工作量')

  // The hint about permissions is a dialog too and has to be kept out of this locator.
  const sheet = app.top.getByRole('dialog').filter({ hasNotText: '权限提示' })
  const submit = sheet.getByRole('button', { name: '提交' })
  await app.tap('工作量')
  await sheet.getByRole('spinbutton').fill('10')
  await submit.click()
  const people = app.top.getByRole('spinbutton').first()
  await people.fill('3')
  // 10 shared by 3 is rounded to 3.33, and by 4 it is 2.5. The total of 10 × 30 = 300 does not
  // depend on the number of people.
  await expect(app.top.getByText('平均每人3.33亩')).toBeVisible()
  await expectRefusal('请输入价格')
  await app.top.getByLabel('输入价格').fill('30')
  await expect(app.top.getByText('总价：300/元')).toBeVisible()
  await people.fill('4')
  await expect(app.top.getByText('平均每人2.5亩')).toBeVisible()
  await expectRefusal('请输入工作标题')
  await app.top.getByLabel('工作标题').fill('收棉花')

  await app.tap('行业工种')
  // Submitting without a choice leaves the sheet open.
  await submit.click()
  // 栽培 is tapped when three jobs are already chosen and is not taken up. The second tap on 植保
  // removes it again, which leaves room for the typed job.
  for (const choice of ['种植业', '收割', '杂工', '植保', '栽培', '植保']) await sheet.getByRole('button', { name: choice, exact: true }).click()
  await sheet.getByLabel('其他').fill('采棉')
  await submit.click()
  await expect(app.top.getByLabel('行业工种')).toHaveValue('种植业 收割 杂工 采棉')

  // The second tap on 日结 takes the choice back, so `settlementMethod` is null in the post.
  for (const choice of ['日结', '提供接', '日结']) await app.tap(choice)
  await app.top.getByLabel('提供餐食').click()
  await app.pickFiles(app.top.getByLabel('添加图片'), ['places/field-corn.svg', 'places/orchard.svg', 'places/greenhouse.svg'])
  await expect(app.toast).toHaveText('上传成功')
  // Removes the middle one of three images, and the post must list the two others.
  await app.top.getByLabel('删除图片').nth(1).click()

  await publish.click()
  const confirm = sheet.getByRole('button', { name: '立即发布' })
  await expect(sheet).toContainText(/确认发布.*收棉花.*作业量：10亩.*需求人数:4.*总价：300元（每人75元）/)
  await confirm.click()
  // The visitor may fill in everything and is asked to log in at the final tap. The form and its
  // open sheet must survive both ways back from the login.
  await expect.poll(app.address).toBe('/pages/login/login')
  // Leaving the login page also returns to the form
  await app.back()
  await expect.poll(app.address).toBe(fullForm)
  await confirm.click()
  await app.logIn('farmer')
  await expect.poll(app.address).toBe(fullForm)
  await expect(sheet).toContainText('联系人：赵春生')

  await page.route('**/zidiFarmWork/add', route => route.fulfill({ json: { success: true, result: '内容违规' } }), { times: 1 })
  await confirm.click()
  await expect(app.toast).toHaveText('内容违规')
  await page.route('**/zidiFarmWork/add', route => route.abort(), { times: 1 })
  await confirm.click()
  await expect(app.toast).toHaveText('暂无网络连接')
  // Recording starts after the refused and the lost attempt, so the list covers the successful
  // post and the tap that follows it, which must send nothing.
  const posts = app.requests('zidiFarmWork/add')
  await confirm.click()
  await expect(app.toast).toHaveText('发布成功')
  await confirm.click()
  // `workloadMu` is the share of one person, 10 / 4 = 2.5, and not the total. The price is sent as
  // the text that was typed, the number of people as a number.
  expect(posts.map(one => one.postDataJSON())).toEqual([expect.objectContaining({
    id: '', createBy: await app.stored('userid'), contactPhone: '13800000001', farmState: 1, workloadTime: '0d0',
    peopleNumber: 4, workloadMu: 2.5, workQuotation: '30', industryRequired: 1, industryProfession: '0009,0001,采棉',
    settlementMethod: null, provideTransportation: '1', provideMeals: 1, jobRequirement: '2',
    workplacePhoto: expect.stringMatching(/^\/farm_work\/\w+\.svg,\/farm_work\/\w+\.svg$/),
  })])
  await expect.poll(app.address).toContain('/pages/MyFarm/MyFarm')
  await expect(app.top.getByText('收棉花')).toBeVisible()
})

test('numbers from a Chinese keyboard arrive whole', async ({ app, page }) => {
  await app.setLogin('farmer')
  await app.start(fullForm)
  const keyboard = await chineseKeyboard(page)
  const phone = app.top.getByLabel('电话')
  const people = app.top.getByRole('spinbutton').first()
  const price = app.top.getByLabel('输入价格')
  // Full-width digits become ordinary ones, spaces disappear, and the Chinese full stop counts as
  // a decimal point: '1。5' is read as 1.5.
  for (const [field, typed, expected] of [
    [phone, '138 0000 0001', '13800000001'], [phone, '１３８０００００００１', '13800000001'],
    [people, '12', '12'], [people, '１２', '12'], [people, '1 2', '12'],
    [price, '1。5', '1.5'], [price, '１２．５', '12.5'],
  ] as const) {
    await field.fill('')
    await keyboard.compose(typed)
    // The tap elsewhere ends the composition
    await app.top.getByRole('heading', { name: '工作时间' }).tap()
    await expect(field).toHaveValue(expected)
  }

  await price.fill('25')
  // Puts the cursor between 2 and 5. If replacing the full stop moved it to the end, the result
  // would be 2.51 instead of 2.15.
  await price.press('ArrowLeft')
  for (const key of '。１') await keyboard.commit(key)
  await expect(price).toHaveValue('2.15')
})
