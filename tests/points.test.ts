/*
 * Drives the check-in, reward and feedback pages through the browser and judges them by the text
 * they show. Each test opens its page through the app fixture, and the steps inside a test build
 * on each other. The literal totals, such as 1300 points or 8 rewards, depend on the data behind
 * the pages and have to follow it.
 */
import { chineseKeyboard, expect, test } from './journey'

test('the daily check-in counts once, also after looking at other months', async ({ app }) => {
  await app.start('/pages/signIn/signIn')
  await expect(app.top.getByText(/^(每日)?签到$/)).toHaveText(['每日签到'])
  const signed = app.top.locator('.status')
  // Read before the double click, so that the later check can demand exactly one more day; a
  // check-in counted twice would give before + 2.
  const before = Number((await signed.innerText()).match(/本月累计签到 (\d+) 天/)![1])
  await app.top.getByRole('button', { name: '今日签到' }).dblclick()
  await expect(app.top.locator('.ask')).toHaveText(/签到成功.*\+50积分.*已连续签到4天，继续加油！/)
  await app.tap('确定')
  await expect(app.top.locator('.ask')).toBeHidden()
  await expect(signed).toContainText(`4天本月累计签到 ${before + 1} 天`)

  await app.top.getByLabel('下个月').click()
  await expect(app.top.getByText(/查看的是\d+年\d+月的签到记录/)).toBeVisible()
  // Every month has a day 28, so this works whichever month follows the current one.
  await app.top.getByRole('button', { name: '28', exact: true }).click()
  await expect(app.top.getByRole('status')).toHaveText('未签到')
  await app.tap('今日签到')
  await app.top.getByLabel('上个月').click()
  await expect(app.top.getByRole('status')).toBeHidden()
  await expect(signed).toContainText('已签到')

  // 1300 already holds the 50 points of one check-in. A second award, from the double click or
  // from the tap while the next month was shown, would give 1350.
  await app.tap('1300 积分')
  await expect(app.top.getByText('当前积分')).toBeVisible()
  await app.tap('使用记录')
  await expect(app.top.locator('.van-cell').filter({ visible: true })).toHaveText([/兑换5公里路程.*-500/, /兑换10公里路程.*-1000/])
  await app.tap('积分兑换')
  await expect.poll(app.address).toBe('/pages/signIn/Pointsredemption')
})

test('on the next day the user can check in again, although the page has stayed open', async ({ app, page }) => {
  // Has to precede the start, so that the page reads the fake time from the beginning. Ten hours
  // after 21:00 on 31 March is 07:00 on 1 April, which changes both the day and the month.
  await page.clock.install({ time: new Date('2026-03-31T21:00:00+08:00') })
  await app.start('/pages/signIn/signIn')
  await app.tap('今日签到')
  await app.tap('确定')
  await expect(app.top.locator('.signed').getByText('已签到')).toBeVisible()
  await page.clock.fastForward('10:00:00')
  await app.pauseAndResume()
  await expect(app.top.getByRole('heading', { name: '2026年4月' })).toBeVisible()
  await expect(app.top.locator('.days .today')).toHaveText('1')
  await app.tap('今日签到')
  await expect(app.top.locator('.ask')).toContainText('签到成功')
})

test('a double tap redeems a reward once, and a reward needs enough points', async ({ app }) => {
  await app.start('/pages/signIn/Pointsredemption')
  const rewards = app.top.locator('.rewards article')
  const search = app.top.getByPlaceholder('搜索可兑换的商品')
  await expect(rewards).toHaveCount(8)
  await search.fill('满')
  await expect(rewards).toHaveText([/20元优惠券/, /50元优惠券/])
  await app.tap('服务')
  await expect(app.top.getByText('没有找到可兑换的商品')).toBeVisible()
  await app.tap('重新加载')
  await expect(rewards).toHaveCount(8)
  await expect(search).toHaveValue('')

  await rewards.first().getByRole('button', { name: '兑换' }).click()
  await app.top.getByRole('button', { name: '确认兑换' }).dblclick()
  await expect(app.top.getByText('剩余积分: 750积分')).toBeVisible()
  await app.tap('完成')
  await expect(app.top.getByText('兑换成功')).toBeHidden()

  await app.tap('20元优惠券')
  await expect(app.top.getByText('您的积分不足，无法兑换此商品')).toBeVisible()
  await expect(app.top.getByRole('button', { name: '确认兑换' })).toBeDisabled()
})

test('the feedback form refuses an impossible phone number', async ({ app }) => {
  await app.start('/pages/feedback/feedback')
  await app.top.getByPlaceholder('请输入内容').fill('好'.repeat(501))
  await expect(app.top.getByText('500/500')).toBeVisible()
  // Object.entries yields '138001380' first, because a key that small counts as an array index.
  // The two numbers with the same message are therefore not tried in a row, where the old message
  // could satisfy the second check.
  const refused = { '': '手机号不能为空', '138001380001': '手机号码最长11位', '01380013800': '输入手机号码错误', '138001380': '输入手机号码错误' }
  for (const [phone, message] of Object.entries(refused)) {
    await app.top.getByPlaceholder('请输入手机号(必填)').fill(phone)
    await app.tap('提交')
    await expect(app.top.getByText(message)).toBeVisible()
  }
  for (const phone of ['1380013800', '13800138000']) {
    // The second number expects the same toast as the first, so the old one must be gone before
    // the next tap.
    await expect(app.toast).toBeHidden()
    await app.top.getByPlaceholder('请输入手机号(必填)').fill(phone)
    await app.tap('提交')
    await expect(app.toast).toHaveText('校验通过')
  }
})

test('a reward can be tapped while the letters of a search are no words yet', async ({ app, page }) => {
  await app.start('/pages/signIn/Pointsredemption')
  await app.top.getByPlaceholder('搜索可兑换的商品').focus()
  // Nothing confirms the letters before the tap, so the list must not be filtered by 'man' yet.
  await (await chineseKeyboard(page)).compose('man')
  await app.top.getByText('20元优惠券', { exact: true }).tap()
  await expect(app.top.getByRole('button', { name: '确认兑换' })).toBeVisible()
})
