import { EnrolmentState } from '../src/domain/enrolment'
import { people } from '../server/seed/users'
import { expect, test } from './journey'

const { farmer, worker } = people

test('a few words become a job: reviewed, found as the newest, taken, and agreed to', async ({ app, neighbour, village }) => {
  await app.signIn('farmer')
  await app.next('position', 'denied')
  await app.start('/pages/farmWork/newFarmWork')
  await app.top.getByPlaceholder('例:找无人机打农药').fill('找两个人剪葡萄')
  await app.top.getByPlaceholder('请输入内容').fill('每人每天160元，管午饭')
  await app.tap('立即发布')
  await expect(app.toast).toHaveText('发布成功')
  await village.ask('hurry')

  const other = await neighbour('worker')
  await other.next('position', 'denied')
  await other.start('/pages/secondaryPage/busyFarming')
  await other.tap('找农活')
  await other.tap('上新')
  await other.top.getByText('找两个人剪葡萄').click()
  await expect(other.top.getByText('￥160/天')).toBeVisible()
  await other.tap('立即报名')
  await other.tap('确认报名')
  await expect(other.toast).toHaveText('报名成功')
  await expect(other.top.getByText('等待发布者同意')).toBeVisible()

  await expect.poll(app.address).toBe('/pages/MyFarm/MyFarm')
  await app.tap('找两个人剪葡萄')
  await app.tap('查看已报名')
  await expect(app.top.getByText('等待您的同意')).toBeVisible()
  await app.tap('同意报名')
  await expect.poll(app.address).toContain('/pages/pay/pay?orderId=')
})

test('a paid job comes to its end on two phones, and the worker finds the money', async ({ app, neighbour, village }) => {
  const { farmWorkNumber: id, payAmount } = (await village.records('enrolments')).find(one =>
    one.workingCondition === EnrolmentState.paid && one.workerNumber === worker.id && one.createBy === farmer.id)
  await app.signIn('farmer')
  await app.start(`/pages/farmWork/postWork/postWork?id=${id}&workId=${worker.id}`)
  await expect(app.top.getByText('等待对方到达')).toBeVisible()

  const other = await neighbour('worker')
  await other.next('position', 'denied')
  await other.start(`/pages/findWprk/findWprk?id=${id}`)
  await other.tap('我已到达')
  await expect(other.top.getByText('正在工作中')).toBeVisible()
  await app.page.reload()
  await expect(app.top.getByText('正在工作中')).toBeVisible()
  await other.tap('我已完成工作')
  await expect(other.top.getByText('工作完成 等待对方确认')).toBeVisible()

  await app.page.reload()
  await app.tap('确认完成')
  await app.top.locator('.van-popup').getByText('确认完成').click()
  await expect(app.top.getByText('已完成工作')).toBeVisible()
  await other.page.reload()
  await expect(other.top.getByText('收款金额')).toBeVisible()
  await expect(other.top.getByText(payAmount)).toBeVisible()
})
