import { people } from '../server/seed/users'
import { EnrolmentState } from '../src/domain/enrolment'
import { HireState } from '../src/domain/hireOrder'
import { OrderKind } from '../src/domain/orderKind'
import { expect, test } from './journey'

test('a buyer rates an after-sales case in stars; the second rating form counts two points a star and then opens the case', async ({ app, server }) => {
  const afterSalesCase = async () => (await server.records('afterSales')).find(one => one.createBy === people.farmer.id && one.orderType === OrderKind.supply)
  const { id, orderId } = await afterSalesCase()
  const order = (await server.records('supplyOrders')).find(one => one.id === orderId)
  await app.setLogin('farmer')
  const stars = app.top.getByRole('radio')
  const submit = app.top.getByRole('button', { name: '提交' })

  await app.start(`/pages/mine/pingjia?id=${orderId}&orderid=${id}`)
  await expect(app.top.getByText(order.agriculturalMaterialName)).toBeVisible()
  await expect(submit).toBeDisabled()
  for (const [star, grade] of [[0, '差评'], [2, '中评'], [3, '好评']] as const) {
    await stars.nth(star).click()
    await expect(app.top.getByText(grade)).toBeVisible()
  }
  await submit.click()
  await expect(app.toast).toHaveText('评价成功')
  await expect.poll(app.address).not.toContain('pingjia')
  expect(await afterSalesCase()).toMatchObject({ afterEvaluationScore: 4, afterEvaluationStatus: 2 })

  // The product comes from the case, whatever a link says
  await app.start(`/pages/mine/sales/evaluate?agriculturalMaterialName=金条&afterId=${id}&ind=1&vModelValue=2`)
  await expect(app.top.getByText(order.agriculturalMaterialName)).toBeVisible()
  await stars.nth(3).click()
  await submit.dblclick()
  await expect(app.toast).toHaveText('提交成功')
  await expect.poll(app.address).toBe(`/pages/mine/sales/refundDetail?ind=1&afterId=${id}&vModelValue=2&orderType=1`)
  expect(await afterSalesCase()).toMatchObject({ afterEvaluationScore: 8 })
  await app.back()
  await expect.poll(app.address).toContain('/pages/mine/sales/evaluate')
})

test('a worker opens an after-sales case over the pay of this enrolment, and a network error keeps the typed text', async ({ app, page, context, server }) => {
  const enrolments = () => server.records('enrolments')
  const enrolment = (await enrolments()).find(one => one.workingCondition === EnrolmentState.working && one.workerNumber === people.worker.id)
  // The same worker has an older enrolment on this farm work, with another pay
  await page.route('**/queryWorkerNumber*', route => route.fulfill({ json: { success: true, result: [{ ...enrolment, id: '7', payAmount: '1.00' }, enrolment] } }))
  await app.setLogin('worker')
  await app.start(`/pages/appraise/applySales?type=1&id=${enrolment.farmWorkNumber}&workId=${enrolment.id}`)
  const submit = app.top.getByRole('button', { name: '提交' })

  await submit.click()
  await expect(app.toast).toHaveText('请选择工作状态')
  await app.top.getByPlaceholder('请选择工作状态').click()
  await app.tap('作业中')
  await expect(app.top.getByPlaceholder('请选择工作状态')).toHaveValue('作业中')
  await submit.click()
  await expect(app.toast).toHaveText('请输入售后原因')
  await app.top.getByPlaceholder('请输入售后原因').fill('少算一天')
  await app.top.getByPlaceholder('请输入电话').fill('')
  await app.setOutcome('permission', 'granted')
  await app.top.getByLabel('添加图片').click()
  const chooser = page.waitForEvent('filechooser')
  await app.dialog.getByText('从相册选择').click()
  await (await chooser).setFiles('docs/app.png')
  await expect(app.toast).toHaveText('上传成功')

  await context.setOffline(true)
  await submit.click()
  await expect(app.toast).toHaveText('暂无网络连接')
  await context.setOffline(false)
  const [request] = await Promise.all([page.waitForRequest('**/afterFarmwork/add'), submit.click()])
  expect(request.postDataJSON()).toMatchObject({
    amount: enrolment.payAmount, images: expect.stringMatching(/^\/[^,]+$/), phone: '', workId: enrolment.farmWorkNumber, workOrderId: enrolment.id,
    workStatus: '2', description: '少算一天',
  })
  await expect(app.toast).toHaveText('申请成功')
  await expect.poll(app.address).toBe('/pages/mine/refundList')
  expect((await enrolments()).find(one => one.id === enrolment.id).workingCondition).toBe(EnrolmentState.afterSales)
})

test('a renter opens an after-sales case over the price of the hire order, and only one although the answer is lost', async ({ app, server }) => {
  const hires = () => server.records('hireOrders')
  const hire = (await hires()).find(one => one.createBy === people.farmer.id && one.orderStatus === HireState.done)
  await app.setLogin('farmer')
  await app.start(`/pages/appraise/applySales?type=4&id=${hire.machineryId}&workId=${hire.id}`)
  await expect(app.top.getByText(`￥${hire.totalOrderPrice}`)).toBeVisible()
  await app.top.getByPlaceholder('请选择工作状态').click()
  await app.tap('已完工')
  await app.top.getByPlaceholder('请输入售后原因').fill('漏耕两垄')
  const applications = app.requests('/afterMachine/add')
  await app.loseResponse('afterMachine/add')
  await app.tap('提交')
  await expect(app.toast).toHaveText('暂无网络连接')
  await app.tap('提交')
  await expect(app.toast).toHaveText('申请成功')
  expect(applications.map(one => one.postDataJSON())).toMatchObject([{
    amount: hire.totalOrderPrice, images: '', phone: people.farmer.phone, workId: hire.machineryId, workOrderId: hire.id, workStatus: '3', description: '漏耕两垄',
  }])
  expect((await hires()).find(one => one.id === hire.id).orderStatus).toBe(HireState.afterSales)
})

test('the invoice pages explain invoices and keep the typed company data when the invoice type changes', async ({ app }) => {
  await app.start('/pages/amachinery/InvoicingDetail')
  await app.tap('催开发票')
  await app.tap('我知道了')
  await expect(app.top.getByText('24小时内只能申请一次催促哦')).toBeVisible()
  await app.top.getByLabel('关闭').click()
  await app.tap('修改发票')

  const bank = app.top.getByLabel('开户银行')
  await expect(app.top.getByPlaceholder('填写开具发票的姓名')).toBeVisible()
  await expect(bank).toBeHidden()
  await app.tap('企业')
  await expect(app.top.getByPlaceholder('填写开具发票的企业名称')).toBeVisible()
  await bank.fill('牡丹区信用社')
  await app.tap('个人或事业单位')
  await expect(bank).toBeHidden()
  await app.tap('企业')
  await expect(bank).toHaveValue('牡丹区信用社')

  // The popup with the invoice types keeps the title of the explanation that was opened last
  const sheet = app.top.locator('.van-popup')
  for (const [explained, title, entry] of [['', '发票内容说明', ''], ['发票类型', '发票类型说明', '03专用发票特别说明'], ['发票内容', '发票内容说明', '02其他说明']]) {
    if (explained) {
      await app.tap(explained)
      await expect(sheet).toContainText(entry!)
      await sheet.getByLabel('关闭').click()
      await expect(sheet).toBeHidden()
    }
    await app.top.locator('input').first().click()
    await expect(sheet).toContainText(`${title}普通发票电子`)
    await sheet.getByLabel('关闭').click()
    await expect(sheet).toBeHidden()
  }
})

test('the links on the page index and on the order management page open their pages', async ({ app }) => {
  await app.setLogin('operator')
  for (const [from, text, address] of [
    ['order/order', '商家名片-农资供应商身份', '/pages/businessCard/businessCard?id=2'],
    ['order/order', '找活列表', '/pages/findFarm/findFarm'],
    ['order/order', '订单详情', '/pages/order-details-list/order-details-list'],
    ['orderManagement/index', '评价管理', '/pages/nongyouCircle/nongyouCircleManage'],
  ]) {
    await app.start(`/pages/${from}`)
    await app.tap(text!)
    await expect.poll(app.address).toBe(address)
  }
})
