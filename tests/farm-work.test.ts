import { EnrolmentState } from '../src/domain/enrolment'
import { people } from '../server/seed/users'
import { type App, expect, test } from './journey'

const { farmer, worker } = people

/** Opens an after-sales case from the page of an enrolment. */
async function complain(app: App, state: string, reason: string) {
  await app.tap('申请售后')
  await app.top.getByPlaceholder('请选择工作状态').click()
  await app.tap(state)
  await app.top.getByPlaceholder('请输入售后原因').fill(reason)
  await app.tap('提交')
  await expect.poll(app.address).toBe('/pages/mine/refundList')
}

test('a farm work is posted, reviewed, found, taken and paid; a complaint brings the worker his pay, and both sides see the same sums', async ({ app, neighbour, village }) => {
  await app.signIn('farmer')
  await app.next('position', 'denied')
  await app.start('/pages/farmWork/newFarmWork')
  await app.top.getByPlaceholder('例:找无人机打农药').fill('找两个人剪葡萄')
  await app.top.getByPlaceholder('请输入内容').fill('后天早上六点到，每人每天90元，干三天，管午饭')
  await app.tap('立即发布')
  await expect(app.toast).toHaveText('发布成功')
  await village.ask('hurry')

  const other = await neighbour('worker')
  await other.next('position', 'denied')
  await other.start('/pages/secondaryPage/busyFarming')
  await other.tap('找农活')
  await other.tap('上新')
  await other.top.getByText('找两个人剪葡萄').click()
  await expect(other.top.getByText('￥90/天')).toBeVisible()
  await other.tap('立即报名')
  await expect(other.top.locator('.ask')).toContainText(/作业量：3天工作时间：\S+ 06:00:00.*总价：270元/)
  await other.tap('确认报名')
  await expect(other.toast).toHaveText('报名成功')
  await expect(other.top.getByText('等待发布者同意')).toBeVisible()

  await expect.poll(app.address).toBe('/pages/MyFarm/MyFarm')
  await app.tap('找两个人剪葡萄')
  await app.tap('查看已报名')
  await expect(app.top.getByText('等待您的同意')).toBeVisible()
  await app.tap('同意报名')
  await expect.poll(app.address).toContain('/pages/pay/pay?orderId=')
  await expect(app.top.getByText('￥270', { exact: true })).toBeVisible()
  await app.tap('支付宝支付')
  await app.next('alipay', 'success')
  await app.tap('确认')
  await expect.poll(app.address).toBe('/pages/order-details-list/order-details-list')
  const card = app.top.locator('article', { hasText: '找两个人剪葡萄' })
  await expect(card).toContainText('总价￥270/3天')

  await other.page.reload()
  await expect(other.top.getByText('已支付金额：￥270')).toBeVisible()
  await other.tap('我已到达')
  await expect(other.top.getByText('正在工作中')).toBeVisible()
  await other.tap('我已完成工作')
  await expect(other.top.getByText('工作完成 等待对方确认')).toBeVisible()
  await other.tap('申请售后')
  await other.top.getByPlaceholder('请选择工作状态').click()
  await other.tap('作业中')
  await other.top.getByPlaceholder('请输入售后原因').fill('三天了还不确认')
  await expect(other.top.getByText('应得工钱￥270.00')).toBeVisible()
  await other.tap('提交')
  await expect.poll(other.address).toBe('/pages/mine/refundList')
  const complaint = other.top.locator('article').first()
  await expect(complaint).toContainText('已提交申请，待处理')
  for (let step = 0; step < 2; step++) await village.ask('hurry')
  await other.page.reload()
  await expect(complaint).toContainText('工钱已到账')

  const order = (await village.records('enrolments'))[0]
  await other.start(`/pages/findWprk/findWprk?id=${order.farmWorkNumber}`)
  await expect(other.top.getByText('收款金额：￥ 270.00支付方式：支付宝支付')).toBeVisible()
  await expect(other.top.getByText('申请售后')).toBeHidden()
  await app.start(`/pages/farmWork/postWork/postWork?id=${order.farmWorkNumber}&workId=${worker.id}`)
  await expect(app.top.getByText('实际付款金额:270.00 元')).toBeVisible()
  for (const [phone, way] of [[app, '支出'], [other, '入账']] as const) {
    await phone.start('/pages/mine/bill/bill')
    await expect(phone.top.locator('.group button').first()).toContainText(new RegExp(`${way}.*270$`))
  }
})

test('publisher and worker finish a paid farm work on two phones, and the worker sees his pay', async ({ app, neighbour, village }) => {
  const { farmWorkNumber: id, payAmount } = (await village.records('enrolments')).find(one =>
    one.workingCondition === EnrolmentState.paid && one.workerNumber === worker.id && one.createBy === farmer.id)
  await app.signIn('farmer')
  await app.start(`/pages/farmWork/postWork/postWork?id=${id}&workId=${worker.id}`)
  await expect(app.top.getByText('等待对方到达')).toBeVisible()

  const other = await neighbour('worker')
  await other.next('position', 'denied')
  await other.start(`/pages/findWprk/findWprk?id=${id}`)
  const old = await neighbour('worker')
  await old.next('position', 'denied')
  await old.start(`/pages/findWprk/findWprk?id=${id}`)
  await expect(old.top.getByText('我已到达')).toBeVisible()
  await other.tap('我已到达')
  await expect(other.top.getByText('正在工作中')).toBeVisible()
  await app.page.reload()
  await expect(app.top.getByText('正在工作中')).toBeVisible()
  await other.tap('我已完成工作')
  await expect(other.top.getByText('工作完成 等待对方确认')).toBeVisible()

  // Another phone of the worker still shows an old state
  await old.tap('我已到达')
  await expect(old.toast).toHaveText('订单状态已变化，请刷新后再试')
  await expect(old.top.getByText('工作完成 等待对方确认')).toBeVisible()

  await app.page.reload()
  await app.tap('确认完成')
  await app.top.locator('.van-popup').getByText('确认完成').click()
  await expect(app.top.getByText('已完成工作')).toBeVisible()
  await other.page.reload()
  await expect(other.top.getByText('收款金额')).toBeVisible()
  await expect(other.top.getByText(payAmount)).toBeVisible()
})

test('a worker who never came gets no pay; the publisher gets a refund, and both sides see it', async ({ app, neighbour, village }) => {
  const { farmWorkNumber, payAmount } = (await village.records('enrolments')).find(one =>
    one.workingCondition === EnrolmentState.paid && one.workerNumber === worker.id && one.createBy === farmer.id)
  const other = await neighbour('worker')
  await other.next('position', 'denied')
  await other.start(`/pages/findWprk/findWprk?id=${farmWorkNumber}`)
  await complain(other, '已完工', '干完了')
  await village.ask('hurry')
  await other.page.reload()
  await other.top.locator('article').first().getByText('售后详情').click()
  await expect(other.top.getByText('订单没有到达记录，订单照旧')).toBeVisible()

  await app.signIn('farmer')
  const { id: notices } = (await village.records('noticeLists')).find(one => one.owner === farmer.id)
  await app.start(`/pages/notice/orderNotice/orderNotice?id=${notices}`)
  await expect(app.top.getByRole('article').first()).toContainText('对方的售后申请没有通过')
  await app.start(`/pages/farmWork/postWork/postWork?id=${farmWorkNumber}&workId=${worker.id}`)
  await expect(app.top.getByText('等待对方到达')).toBeVisible()
  await complain(app, '未开工', '等了一天没有来')

  await other.start(`/pages/findWprk/findWprk?id=${farmWorkNumber}`)
  await expect(other.top.getByText('售后中')).toBeVisible()
  // Only the side that opened the case can cancel it
  await expect(other.top.getByText('取消售后')).toBeHidden()
  for (let step = 0; step < 2; step++) await village.ask('hurry')
  await other.page.reload()
  await expect(other.top.getByText(`已退给对方：￥${Number(payAmount)}`)).toBeVisible()
  await expect(other.top.getByText('申请售后')).toBeVisible()
  await app.start(`/pages/farmWork/postWork/postWork?id=${farmWorkNumber}&workId=${worker.id}`)
  await expect(app.top.getByText(`已退款:${Number(payAmount)} 元`)).toBeVisible()
})
