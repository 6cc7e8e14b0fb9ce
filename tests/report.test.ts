/*
 * Fills in the form for reporting an order and compares the result with the reports on the server.
 * The tests cover missing fields, repeated taps, the limit on pictures and a lost network. Where
 * timing matters, the page's clock is replaced or the uploads are held back, so that the test
 * decides when time passes and when an answer arrives.
 */
import { expect, smallPhoto, test } from './journey'

test('a report needs a reason and a description, and its form closes after sending', async ({ app, page, server }) => {
  await page.clock.install()
  await app.setLogin('farmer')
  await app.start('/pages/release/release')
  // Changes the address inside the running app, so that the form has a page beneath it to return
  // to when it closes.
  await page.evaluate(() => (location.hash = '#/pages/secure/tip/tip?id=77'))
  const submit = app.top.getByRole('button', { name: '提交' })

  await submit.click()
  await expect(app.toast).toHaveText('请选择举报原因')
  await app.tap('请选择举报原因>')
  await app.tap('存在骚扰信息')
  await app.tap('确认')
  await submit.click()
  await expect(app.toast).toHaveText('请填写具体描述')
  await app.top.getByPlaceholder('请详细描述您的问题').fill('一直打电话')
  await expect(app.top.getByText('5/1000')).toBeVisible()

  // Collects requests from here on: the double click and the later tap must together send one.
  const sent = app.requests('/report/userReporting/add')
  await submit.dblclick()
  await expect(app.toast).toHaveText('提交成功')
  // A second tap, before the page closes
  await submit.click()
  expect(sent).toHaveLength(1)
  expect(await server.records('reports')).toMatchObject([
    { orderId: '77', reason: '4', particulars: '一直打电话', contactInformation: '', fileAddress: '', createBy: '1600000000000000001' },
  ])
  // The form closes by a timer after success; the replaced clock skips the wait.
  await page.clock.fastForward(2000)
  await expect.poll(app.address).not.toContain('/pages/secure/tip/tip')
})

test('a report accepts up to six pictures and sends only those that were not removed', async ({ app, page, server }) => {
  await app.setOutcome('permission', 'granted')
  await app.setOutcome('permission', 'granted')
  await app.start('/pages/secure/tip/tip?id=77')
  const add = app.top.getByLabel('添加图片')
  const pick = async (count: number) => {
    // The wait for the file chooser has to exist before the click that opens it.
    const chooser = page.waitForEvent('filechooser')
    await add.click()
    await (await chooser).setFiles(Array(count).fill(smallPhoto))
  }
  // The user picks more pictures while the first ones are still uploading
  const finishUploads = await app.holdRequests('**/sys/common/upload')
  await pick(4)
  // With 4 pictures pending and 4 more picked, 6 are kept and 2 dropped. The limit must therefore
  // count pictures whose upload has not finished.
  await pick(4)
  await expect(add).toBeHidden()
  finishUploads()
  await expect(app.top.getByLabel('删除图片')).toHaveCount(6)
  await expect(add).toBeHidden()
  await app.top.getByLabel('删除图片').first().click()
  await expect(add).toBeVisible()

  await app.tap('请选择举报原因>')
  await app.tap('存在垃圾广告信息')
  await app.tap('确认')
  await app.top.getByPlaceholder('请详细描述您的问题').fill('卖假种子')
  await app.top.getByPlaceholder('请留下您的联系方式').fill('13800000001')
  await app.tap('提交')
  await expect(app.toast).toHaveText('提交成功')
  const [report] = await server.records('reports')
  // Nobody is logged in, so the report has no creator but keeps the contact that was typed.
  expect(report).toMatchObject({ contactInformation: '13800000001', createBy: '' })
  // Six uploads less the removed one leave five paths, joined with commas.
  expect(report.fileAddress.split(',')).toEqual(Array(5).fill(expect.stringMatching(/^\/feed_back\/\w+\.png$/)))
})

test('a report that fails to send keeps the typed text', async ({ app, context, page }) => {
  // The list of reasons failed to load with the page, so the tap loads it again
  await page.route('**/userReporting/dictionaryValues*', route => route.abort(), { times: 1 })
  await app.start('/pages/secure/tip/tip?id=77')
  await app.tap('请选择举报原因>')
  await app.tap('存在骚扰信息')
  await app.tap('确认')
  const description = app.top.getByPlaceholder('请详细描述您的问题')
  await description.fill('一直打电话')
  await context.setOffline(true)
  await app.tap('提交')
  await expect(app.toast).toHaveText('暂无网络连接')
  await expect(description).toHaveValue('一直打电话')
  // The button must be free again, or the user could not send the kept text later.
  await expect(app.top.getByRole('button', { name: '提交' })).toBeEnabled()
})
