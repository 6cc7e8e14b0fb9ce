import { EnrolmentState } from '../src/domain/enrolment'
import { people } from '../server/seed/users'
import { type App, expect, test } from './journey'

const { farmer, worker } = people

/** Opens an after-sales case from the page of an enrolment. */
async function openCase(app: App, state: string, reason: string) {
  await app.tap('申请售后')
  await app.top.getByPlaceholder('请选择工作状态').click()
  await app.tap(state)
  await app.top.getByPlaceholder('请输入售后原因').fill(reason)
  await app.tap('提交')
  await expect.poll(app.address).toBe('/pages/mine/refundList')
}

test('a farm work from publishing to payment: the worker is paid through an after-sales case, and both bills show the same sum', async ({ app, openPhone, server }) => {
  await app.setLogin('farmer')
  await app.setOutcome('position', 'denied')
  await app.start('/pages/farmWork/newFarmWork')
  await app.top.getByPlaceholder('例:找无人机打农药').fill('找两个人剪葡萄')
  await app.top.getByPlaceholder('请输入内容').fill('后天早上六点到，每人每天90元，干三天，管午饭')
  await app.tap('立即发布')
  await expect(app.toast).toHaveText('发布成功')
  await server.command('hurry')

  const workerPhone = await openPhone('worker')
  await workerPhone.setOutcome('position', 'denied')
  await workerPhone.start('/pages/secondaryPage/busyFarming')
  await workerPhone.tap('找农活')
  await workerPhone.tap('上新')
  await workerPhone.top.getByText('找两个人剪葡萄').click()
  await expect(workerPhone.top.getByText('￥90/天')).toBeVisible()
  await workerPhone.tap('立即报名')
  await expect(workerPhone.top.locator('.ask')).toContainText(/作业量：3天工作时间：[\d-]+- [\d-]+总价：270元/)
  await workerPhone.tap('确认报名')
  await expect(workerPhone.toast).toHaveText('报名成功')
  await expect(workerPhone.top.getByText('等待发布者同意')).toBeVisible()

  await expect.poll(app.address).toBe('/pages/MyFarm/MyFarm')
  await app.tap('找两个人剪葡萄')
  await app.tap('查看已报名')
  await expect(app.top.getByText('等待您的同意')).toBeVisible()
  await app.tap('同意报名')
  await expect.poll(app.address).toContain('/pages/pay/pay?orderId=')
  await expect(app.top.getByText('￥270', { exact: true })).toBeVisible()
  await app.tap('支付宝支付')
  await app.setOutcome('alipay', 'success')
  await app.tap('确认')
  await expect.poll(app.address).toBe('/pages/order-details-list/order-details-list')
  const card = app.top.locator('article', { hasText: '找两个人剪葡萄' })
  await expect(card).toContainText('总价￥270/3天')

  await workerPhone.page.reload()
  await expect(workerPhone.top.getByText('已支付金额：￥270')).toBeVisible()
  await workerPhone.tap('我已到达')
  await expect(workerPhone.top.getByText('正在工作中')).toBeVisible()
  await workerPhone.tap('我已完成工作')
  await expect(workerPhone.top.getByText('工作完成 等待对方确认')).toBeVisible()
  await workerPhone.tap('申请售后')
  await workerPhone.top.getByPlaceholder('请选择工作状态').click()
  await workerPhone.tap('作业中')
  await workerPhone.top.getByPlaceholder('请输入售后原因').fill('三天了还不确认')
  await expect(workerPhone.top.getByText('应得工钱￥270.00')).toBeVisible()
  await workerPhone.tap('提交')
  await expect.poll(workerPhone.address).toBe('/pages/mine/refundList')
  const afterSalesCase = workerPhone.top.locator('article').first()
  await expect(afterSalesCase).toContainText('已提交申请，待处理')
  for (let step = 0; step < 2; step++) await server.command('hurry')
  await workerPhone.page.reload()
  await expect(afterSalesCase).toContainText('款项已到账')

  const order = (await server.records('enrolments'))[0]
  await workerPhone.start(`/pages/findWprk/findWprk?id=${order.farmWorkNumber}`)
  await expect(workerPhone.top.getByText('收款金额：￥ 270.00')).toBeVisible()
  await expect(workerPhone.top.getByText('申请售后')).toBeHidden()
  await app.start(`/pages/farmWork/postWork/postWork?id=${order.farmWorkNumber}&workId=${worker.id}`)
  await expect(app.top.getByText('实际付款金额:270.00 元')).toBeVisible()
  for (const [phone, way] of [[app, '支出'], [workerPhone, '余额变动']] as const) {
    await phone.start('/pages/mine/bill/bill')
    await expect(phone.top.locator('.group button').first()).toContainText(new RegExp(`${way}.*270$`))
  }
})

test('worker and farmer finish a paid farm work, and a phone that shows an old state cannot change it', async ({ app, openPhone, server }) => {
  const { farmWorkNumber: id, payAmount } = (await server.records('enrolments')).find(one =>
    one.workingCondition === EnrolmentState.paid && one.workerNumber === worker.id && one.createBy === farmer.id)
  await app.setLogin('farmer')
  await app.start(`/pages/farmWork/postWork/postWork?id=${id}&workId=${worker.id}`)
  await expect(app.top.getByText('等待对方到达')).toBeVisible()

  const workerPhone = await openPhone('worker')
  await workerPhone.setOutcome('position', 'denied')
  await workerPhone.start(`/pages/findWprk/findWprk?id=${id}`)
  const outdated = await openPhone('worker')
  await outdated.setOutcome('position', 'denied')
  await outdated.start(`/pages/findWprk/findWprk?id=${id}`)
  await expect(outdated.top.getByText('我已到达')).toBeVisible()
  await workerPhone.tap('我已到达')
  await expect(workerPhone.top.getByText('正在工作中')).toBeVisible()
  await app.page.reload()
  await expect(app.top.getByText('正在工作中')).toBeVisible()
  await workerPhone.tap('我已完成工作')
  await expect(workerPhone.top.getByText('工作完成 等待对方确认')).toBeVisible()

  // The worker's other phone still shows the old state
  await outdated.tap('我已到达')
  await expect(outdated.toast).toHaveText('订单刚有变动，请返回重新打开')
  await expect(outdated.top.getByText('工作完成 等待对方确认')).toBeVisible()

  await app.page.reload()
  await app.tap('确认完成')
  await app.top.locator('.van-popup').getByText('确认完成').click()
  await expect(app.top.getByText('已完成工作')).toBeVisible()
  await workerPhone.page.reload()
  await expect(workerPhone.top.getByText('收款金额')).toBeVisible()
  await expect(workerPhone.top.getByText(payAmount)).toBeVisible()
})

test('a worker who never arrived gets no pay through after-sales, and both sides see the refund to the farmer', async ({ app, openPhone, server }) => {
  const { farmWorkNumber, payAmount } = (await server.records('enrolments')).find(one =>
    one.workingCondition === EnrolmentState.paid && one.workerNumber === worker.id && one.createBy === farmer.id)
  const workerPhone = await openPhone('worker')
  await workerPhone.setOutcome('position', 'denied')
  await workerPhone.start(`/pages/findWprk/findWprk?id=${farmWorkNumber}`)
  await openCase(workerPhone, '已完工', '干完了')
  await server.command('hurry')
  await workerPhone.page.reload()
  await workerPhone.top.locator('article').first().getByText('售后详情').click()
  await expect(workerPhone.top.getByText('申请没有通过，订单照旧')).toBeVisible()

  await app.setLogin('farmer')
  const { id: notices } = (await server.records('noticeLists')).find(one => one.owner === farmer.id)
  await app.start(`/pages/notice/orderNotice/orderNotice?id=${notices}`)
  await expect(app.top.getByRole('article').first()).toContainText('对方的售后申请没有通过')
  await app.start(`/pages/farmWork/postWork/postWork?id=${farmWorkNumber}&workId=${worker.id}`)
  await expect(app.top.getByText('等待对方到达')).toBeVisible()
  await openCase(app, '未开工', '等了一天没有来')

  await workerPhone.start(`/pages/findWprk/findWprk?id=${farmWorkNumber}`)
  await expect(workerPhone.top.getByText('售后中')).toBeVisible()
  // Only the user who has opened the case can cancel it
  await expect(workerPhone.top.getByText('取消售后')).toBeHidden()
  for (let step = 0; step < 2; step++) await server.command('hurry')
  await workerPhone.page.reload()
  await expect(workerPhone.top.getByText('订单已取消')).toBeVisible()
  for (const [phone, way] of [[app, '收入'], [workerPhone, '支出']] as const) {
    await phone.start('/pages/mine/bill/bill')
    await expect(phone.top.locator('.group button').first()).toContainText(new RegExp(`${way}.*${Number(payAmount)}$`))
  }
})
