import { expect, test, type App } from './journey'

const list = '/pages/identifyOrder/plotManagement/plotManagement'
const cards = (app: App) => app.top.locator('.plot')

test('a farmer adds a plot, corrects it and gives it up', async ({ app, village, context }) => {
  await app.signIn('worker')
  await app.start(list)
  await expect(app.top.getByText('正在加载中...')).toBeHidden()
  await expect(cards(app)).toHaveCount(0)
  await app.tap('添加地块')

  const submit = app.top.getByRole('button', { name: '提交' }).first()
  const confirm = app.top.getByRole('dialog').getByRole('button', { name: '提交' })
  await expect(submit).toBeDisabled()
  await app.tap('作物类型')
  // Without a crop there is nothing to confirm
  await confirm.click()
  await app.tap('山药')
  await confirm.click()
  await submit.click()
  await expect(app.toast).toHaveText('请输入地址')
  await app.top.getByLabel('地址').fill('青禾村西地 & 河沿#2=一半')
  await submit.click()
  await expect(app.toast).toHaveText('请输入地块名称')
  await app.top.getByLabel('地块名称').fill('西边')

  await context.setOffline(true)
  await submit.click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await context.setOffline(false)
  await submit.dblclick()
  await expect(app.toast).toHaveText('添加成功')
  await expect(cards(app)).toContainText(['位置：青禾村西地 & 河沿#2=一半删除编辑大小：1亩当前作物: 山药'])

  await app.tap('编辑')
  await expect(app.top.getByLabel('地块名称')).toHaveValue('西边')
  await expect(app.top.getByLabel('地址')).toHaveValue('青禾村西地 & 河沿#2=一半')
  await app.top.getByRole('spinbutton').fill('2.5')
  await submit.click()
  await expect(app.toast).toHaveText('编辑成功')
  await expect(cards(app)).toContainText(['大小：2.5亩'])

  await app.tap('删除')
  await app.tap('取消')
  await app.tap('删除')
  await app.tap('确认')
  await expect(app.toast).toHaveText('删除成功')
  await expect(cards(app)).toHaveCount(0)
  expect((await village.records('plots')).filter(one => one.parcelName === '西边')).toEqual([])
})

test('a tap on a plot leads back to the checkout that asked for one, and nowhere else', async ({ app }) => {
  await app.signIn('farmer')
  await app.start(list)
  await cards(app).first().click()
  await expect.poll(app.address).toBe(list)
  await app.top.locator('.van-nav-bar__left').click()
  await expect.poll(app.address).toBe('/pages/mine/mine')

  // The checkout hands on the machine's organisation, which may be empty
  await app.page.evaluate(address => (location.hash = `#${address}?sysOrgCode=`), list)
  await cards(app).first().click()
  await expect.poll(app.address).not.toContain(list)
})
