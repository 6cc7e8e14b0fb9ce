import { HireState } from '../src/domain/hireOrder'
import { MachineState } from '../src/domain/machine'
import { addUp, multiply } from '../src/domain/money'
import { unrefundableOrder } from '../server/seed/hireOrders'
import { people } from '../server/seed/users'
import { type App, expect, test, type LocalServer } from './journey'

const renterPage = '/pages/identifyOrder/orderWark/orderWark'
const ownerPage = '/pages/order/machineryOrder/machineryOrder'
const { farmer, driver } = people

/** An order that the farmer has made for a machine of the driver. */
async function orderIn(server: LocalServer, state: HireState) {
  const orders = await server.records('hireOrders')
  return orders.find(one => one.orderStatus === state && one.createBy === farmer.id && one.sellerId === driver.id && one.id !== unrefundableOrder)
}

const couponRow = (app: App) => app.top.locator('.van-cell').filter({ hasText: '优惠券' })
const stateText = (app: App) => app.top.getByRole('heading', { level: 2 }).first()

/** Checks the message after a change, and the state of the order after the page has reloaded it. */
async function expectChange(app: App, toast: string, state: string) {
  await expect(app.toast).toHaveText(toast)
  await app.page.clock.fastForward(2000)
  await expect(stateText(app)).toHaveText(state)
}

test('the owner and the renter finish a paid hire order, and both pages follow its state', async ({ app, openPhone, server }) => {
  const { id, totalOrderPrice } = await orderIn(server, HireState.paid)
  await app.page.clock.install()
  await app.setLogin('farmer')
  await app.start(`${renterPage}?id=${id}`)
  await expect(stateText(app)).toHaveText('待完成 待对方到达')

  const owner = await openPhone('driver')
  await owner.page.clock.install()
  await owner.start(`${ownerPage}?orderId=${id}`)
  await expect(stateText(owner)).toHaveText('付款成功，等待您和农机到达')
  await owner.tap('确认到达')
  await owner.tap('确认')
  await expectChange(owner, '成功', '农机已到达，正在工作')
  await expect(owner.top.getByText('取消订单')).toBeHidden()
  await app.page.reload()
  await expect(stateText(app)).toHaveText('待完成 对方已到达')
  await owner.tap('工作完成')
  await owner.tap('确认')
  await expectChange(owner, '成功', '已完成工作，待对方确认')

  await app.page.reload()
  await expect(stateText(app)).toHaveText('待确认 对方已完成工作')
  await app.tap('申请平台介入>')
  await expect(app.top.getByText('400****0000')).toBeVisible()
  await app.back()
  await app.tap('确认完成')
  await expect(app.top.locator('dl')).toContainText(`实付款${totalOrderPrice}元`)
  await app.tap('确定')
  await expectChange(app, '确认成功', '工作已完成')
  await app.tap('评价')
  await expect.poll(app.address).toContain(`/pages/appraise/newAppraise?img=/machines/`)

  await owner.page.reload()
  await expect(stateText(owner)).toHaveText('工作已完成')
  await owner.tap('查看更多')
  await expect(owner.top.getByText('完成时间')).toBeVisible()
  await owner.setOutcome('permission', 'granted')
  await owner.tap('电话联系')
  await owner.tap('立即呼叫')
  await expect.poll(() => owner.phoneCalls('call')).toEqual([[farmer.phone]])
})

for (const [who, address, state] of [['farmer', `${renterPage}?id=`, '待完成 待对方到达'], ['driver', `${ownerPage}?orderId=`, '付款成功，等待您和农机到达']] as const) {
  test(`the ${who} cancels a paid hire order, which is refunded once despite repeated taps and a network error`, async ({ app, page, server }) => {
    const { id, totalOrderPrice } = await orderIn(server, HireState.paid)
    const refunds = app.requests('/merchantRefundAmount')
    const releaseRefund = await app.holdRequests('**/merchantRefundAmount')
    await page.route('**/agriculturalMachineryOrders/edit', route => route.abort(), { times: 1 })

    await page.clock.install()
    await app.setLogin(who)
    await app.start(address + id)
    await expect(stateText(app)).toHaveText(state)
    await app.tap('取消订单')
    const confirm = app.top.getByRole('button', { name: '确认', exact: true })
    await confirm.dblclick()
    await page.clock.fastForward(10_000)
    await confirm.click()
    releaseRefund()
    await expect(app.toast).toHaveText('暂无网络连接')
    await expect(confirm).toBeHidden()
    const [refund] = refunds.map(one => one.postDataJSON())
    expect(refund).toMatchObject({ orderNo: id, trxAmount: totalOrderPrice, refundType: 'AgrMachine', createBy: people[who].id })
    expect(`${refund.orderDate} ${refund.orderTime}`).toMatch(/^\d{4}\/\d\d\/\d\d \d\d:\d\d:\d\d$/)

    await app.tap('取消订单')
    await confirm.click()
    await expectChange(app, '取消成功', '已取消')
    expect(refunds).toHaveLength(1)
    expect((await server.records('bills'))[0]).toMatchObject({ orderId: id, billStatus: 'refund', refundAmount: totalOrderPrice })
  })
}

test('a refunded hire order shows as cancelled after a restart, although the cancellation itself has failed', async ({ app, page, server }) => {
  const { id } = await orderIn(server, HireState.paid)
  await page.route('**/agriculturalMachineryOrders/edit', route => route.abort())
  await app.setLogin('farmer')
  await app.start(`${renterPage}?id=${id}`)
  await app.tap('取消订单')
  await app.tap('确认')
  await expect(app.toast).toHaveText('暂无网络连接')
  await page.reload()
  await expect(stateText(app)).toHaveText('已取消')
  await expect(app.top.getByText('取消订单')).toBeHidden()
})

test('a hire whose payment has just arrived is refunded once, without the coupon, although the app closes before the cancellation', async ({ app, page, server }) => {
  // The list still shows the order as unpaid, and its server cancels an order only when the app says so
  const { id } = await orderIn(server, HireState.unpaid)
  const answer = (result: unknown) => ({ json: { success: true, code: 200, result } })
  await page.route('**/queryOrderDetail?*', route => route.fulfill(answer({ id, orderStatus: HireState.paid, totalOrderPrice: 100, couponAmount: '30' })))
  await page.route('**/merchantRefundAmount', route => route.fulfill(answer('{"MSG":{"Message":{"TrxResponse":{"ReturnCode":"0000"}}}}')))
  await page.route('**/agriculturalMachineryOrders/edit', route => route.fulfill(answer(null)))
  await page.route('**/agriculturalMachineryOrders/edit', route => route.abort(), { times: 1 })
  const refunds = app.requests('/merchantRefundAmount')

  await app.setLogin('farmer')
  for (const toast of ['暂无网络连接', '取消成功']) {
    await app.start('/pages/order-details-list/order-details-list')
    await page.reload()
    await app.top.locator('.record-card').filter({ hasText: '打捆机' }).getByRole('button', { name: '取消' }).click()
    await app.tap('确认')
    await expect(app.toast).toHaveText(toast)
  }
  expect(refunds.map(one => one.postDataJSON())).toMatchObject([{ orderNo: id, trxAmount: 70 }])
})

test('a hire can no longer be cancelled once the machine is on the field, also if the page still offers it', async ({ app, server }) => {
  const { id } = await orderIn(server, HireState.paid)
  const refunds = app.requests('/merchantRefundAmount')
  await app.setLogin('farmer')
  await app.start(`${renterPage}?id=${id}`)
  await expect(stateText(app)).toHaveText('待完成 待对方到达')
  await server.requestAs('driver', 'agriculturalmachineryorders/agriculturalMachineryOrders/edit', { id, orderStatus: HireState.arrived })
  await app.tap('取消订单')
  await app.tap('确认')
  await expect(app.toast).toHaveText('订单刚有变动，现在不能取消')
  await expect(stateText(app)).toHaveText('待完成 对方已到达')
  expect(refunds).toEqual([])
})

test('who says no to the cancellation of a hire while a slow line still reads the order keeps it', async ({ app, server }) => {
  const { id } = await orderIn(server, HireState.paid)
  const changes = [...app.requests('/merchantRefundAmount'), ...app.requests('/agriculturalMachineryOrders/edit')]
  await app.setLogin('farmer')
  await app.start(`${renterPage}?id=${id}`)
  await expect(stateText(app)).toHaveText('待完成 待对方到达')
  const release = await app.holdRequests('**/queryOrderDetail?*')
  await app.tap('取消订单')
  await app.tap('确认')
  await app.tap('取消')
  const read = app.page.waitForResponse('**/queryOrderDetail?*')
  release()
  await read
  await app.page.waitForLoadState('networkidle')
  expect(changes).toEqual([])
  await expect(stateText(app)).toHaveText('待完成 待对方到达')
})

test('the renter reads the name of the crop, whether the server sends its code or its name', async ({ app, page, server }) => {
  const { id } = await orderIn(server, HireState.paid)
  await app.setLogin('farmer')
  for (const cropType of ['2', '玉米']) {
    await page.route('**/queryOrderDetail?*', route => route.fulfill({ json: { success: true, result: { id, orderStatus: HireState.paid, cropType } } }))
    await app.start(`${renterPage}?id=${id}`)
    await page.reload()
    await expect(app.top.getByText('当前作物：玉米')).toBeVisible()
  }
})

test('the strong button is the next step, and a slip of the finger moves no order on', async ({ app, server }) => {
  await app.setLogin('driver')
  const edits = app.requests('/agriculturalMachineryOrders/edit')
  const { paid, arrived, done, refundAsked } = HireState
  for (const [state, step] of [[paid, '确认到达'], [arrived, '工作完成'], [done, ''], [refundAsked, '确认退款']] as const) {
    const { id } = await orderIn(server, state)
    await app.start(`${ownerPage}?orderId=${id}`)
    await expect(app.top.getByText(id)).toBeVisible()
    await expect(app.top.locator('.van-button--primary')).toHaveText(step ? [step] : [])
    for (const button of state === paid ? [step, '工作完成'] : step ? [step] : []) {
      await app.tap(button)
      await app.tap('取消')
      await expect(app.top.getByText('取消', { exact: true })).toBeHidden()
    }
  }
  expect(edits).toEqual([])
})

test('an owner who confirms the arrival for a cancelled order sees that it was cancelled', async ({ app, server }) => {
  const { id } = await orderIn(server, HireState.paid)
  await app.setLogin('driver')
  await app.start(`${ownerPage}?orderId=${id}`)
  await expect(stateText(app)).toHaveText('付款成功，等待您和农机到达')
  await server.requestAs('farmer', 'nongBankPay/merchantRefundAmount', { orderNo: id, refundType: 'AgrMachine' })
  await app.tap('确认到达')
  await app.tap('确认')
  await expect(app.toast).toHaveText('订单刚有变动，请返回重新打开')
  await expect(stateText(app)).toHaveText('已取消')
})

test('a hire order stays paid if the bank refuses the refund, and the page shows the reason', async ({ app, server }) => {
  await app.setLogin('driver')
  await app.start(`${ownerPage}?orderId=${unrefundableOrder}`)
  await app.tap('取消订单')
  await app.tap('确认')
  await expect(app.toast).toContainText('商户账户余额不足')
  await expect(app.top.getByText('确认取消吗？')).toBeHidden()
  expect((await server.records('hireOrders')).find(one => one.id === unrefundableOrder).orderStatus).toBe(HireState.paid)
})

test('for finished work, an after-sales case of the renter brings no refund, and one of the owner brings the payment', async ({ app, openPhone, server }) => {
  const { id, machineryId, totalOrderPrice } = await orderIn(server, HireState.done)
  const openCase = async (phone: App, claim: string, reason: string) => {
    await phone.start(`/pages/appraise/applySales?type=4&id=${machineryId}&workId=${id}`)
    await expect(phone.top.getByText(`${claim}￥${totalOrderPrice}`)).toBeVisible()
    await phone.top.getByPlaceholder('请选择工作状态').click()
    await phone.tap('已完工')
    await phone.top.getByPlaceholder('请输入售后原因').fill(reason)
    await phone.tap('提交')
    await expect.poll(phone.address).toBe('/pages/mine/refundList')
    for (let step = 0; step < 2; step++) await server.command('hurry')
    await phone.page.reload()
    await phone.top.locator('article').first().getByText('售后详情').click()
  }
  const readNotice = async (phone: App, owner: string, text: string) => {
    await phone.start(`/pages/notice/orderNotice/orderNotice?id=${(await server.records('noticeLists')).find(one => one.owner === owner).id}`)
    await expect(phone.top.getByRole('article').first()).toContainText(text)
    await phone.top.getByRole('article').first().getByText('查看订单').click()
  }
  await app.setLogin('farmer')
  await openCase(app, '退款金额', '漏耕两垄')
  await expect(app.top.getByText('申请没有通过，订单照旧')).toBeVisible()

  const owner = await openPhone('driver')
  await readNotice(owner, driver.id, '对方的售后申请没有通过')
  await expect(stateText(owner)).toHaveText('已完成工作，待对方确认')
  await openCase(owner, '应得工钱', '一直不确认')

  await readNotice(app, farmer.id, `${totalOrderPrice}元已付给对方`)
  await expect(stateText(app)).toHaveText('工作已完成')
  // The owner is a company
  for (const [phone, side, way] of [[app, '个人', '支出'], [owner, '企业', '余额变动']] as const) {
    await phone.start('/pages/mine/bill/bill')
    await phone.tap(side)
    await expect(phone.top.locator('.group button').filter({ hasText: way }).filter({ hasText: String(totalOrderPrice) })).not.toHaveCount(0)
  }
})

test('an unpaid hire order leads to the payment, unless it was cancelled on another phone', async ({ app, openPhone, server }) => {
  const { id, totalOrderPrice, machine } = await orderIn(server, HireState.unpaid)
  const phones = [app, await openPhone('farmer')]
  await app.setLogin('farmer')
  for (const phone of phones) {
    await phone.start(`${renterPage}?id=${id}`)
    await expect(stateText(phone)).toHaveText('待付款')
  }
  await app.tap('立即付款')
  await expect.poll(app.address)
    .toBe(`/pages/pay/pay?id=${id}&price=${totalOrderPrice}&type=machine&orderId=${id}&couponAmount=null&shopUserId=${driver.id}&title=${machine.machineryName}`)
  await app.start(`${renterPage}?id=${id}`)
  await app.tap('取消订单')
  await app.tap('确认')
  await expect(app.toast).toHaveText('取消成功')
  await phones[1]!.tap('立即付款')
  await expect(stateText(phones[1]!)).toHaveText('已取消')
})

/** Returns to the covered page as if the user had chosen this on the page above. */
async function returnWith(app: App, chosen: object) {
  await app.page.evaluate(fields => {
    const { $pinia } = (document.querySelector('#app') as any).__vue_app__.config.globalProperties
    Object.assign($pinia.state.value.user, fields)
  }, chosen)
  await app.back()
}

test('the hire checkout adds up plot, supplies and coupon, and a double tap makes one order', async ({ app, page, server }) => {
  await page.clock.install()
  const plots = (await server.records('plots')).filter(one => one.createBy === farmer.id)
  await page.route('**/parcelInformation/list?*', route => route.fulfill({ json: { success: true, result: { records: plots } } }))
  const machine = (await server.records('machines')).find(one => one.carryingGoods && one.createBy === driver.id)
  const orders = app.requests('/addAgriculturalMachinery')
  const sum = app.top.locator('.van-submit-bar__text')
  const withCoupon = (total: number) => multiply(total, 0.8).toFixed(2)
  const supply = app.top.locator('.supplies .row').first()
  const releaseCoupons = await app.holdRequests('**/queryMaxCouponAmount?*')

  await app.setLogin('farmer')
  await app.start(`/pages/agricultural-machinery-details/agricultural-machinery-details?id=${machine.id}&type=2`)
  await app.tap('立即下单')
  await expect(sum).toHaveText(`合计:￥${machine.rentalUnitPrice.toFixed(2)}/亩`)
  await supply.click()
  await expect(app.toast).toHaveText('请选择地块')
  await page.clock.fastForward(3000)
  await expect(app.toast).toBeHidden()
  await app.tap('去支付')
  await expect(app.toast).toHaveText('请选择地块')
  releaseCoupons()

  const coupon = { id: '7', couponAmount: 5, suitCategory: 'material' }
  await app.tap('请选择')
  await expect.poll(app.address).toBe('/pages/identifyOrder/plotManagement/plotManagement?sysOrgCode=')
  await returnWith(app, { reqData: plots[1], checkRadio: coupon })
  await expect(sum).toHaveText(`合计:￥${withCoupon(plots[1].plotSize * machine.rentalUnitPrice)}`)

  await supply.click()
  const price = Number((await app.top.locator('.chosen strong').textContent())!.slice(1))
  await app.tap('确定下单')
  const total = plots[1].plotSize * machine.rentalUnitPrice + price
  await expect(sum).toHaveText(`合计:￥${withCoupon(total)}`)
  await app.top.getByPlaceholder('请输入姓名').fill('赵 春')

  const chooseNow = async () => {
    await app.top.getByLabel('选择时间').click()
    await app.tap('下一步')
    await app.tap('确认')
  }
  await chooseNow()
  await page.clock.fastForward('10:00:00')
  await app.tap('去支付')
  await expect(app.toast).toHaveText('作业时间已过，请重新选择')
  await app.top.getByLabel('清空').click()

  await page.clock.fastForward(3000)
  await page.context().setOffline(true)
  await app.tap('去支付')
  await expect(app.toast).toHaveText('暂无网络连接')
  await page.context().setOffline(false)
  await app.top.getByRole('button', { name: '去支付' }).dblclick()
  await expect(app.toast).toBeHidden()
  await page.clock.fastForward(200)
  await expect.poll(app.address).toContain(`&price=${withCoupon(total)}&couponAmount=${addUp(total, -withCoupon(total))}&type=machine`)
  expect(orders).toHaveLength(2)
  expect(orders[0]!.postDataJSON().startTime).toBeGreaterThan(Date.now() + 9 * 3_600_000)
  expect((await server.records('hireOrders'))[0]).toMatchObject({
    parcelId: plots[1].id, totalOrderPrice: total, orderContact: '赵春', couponAmount: addUp(total, -withCoupon(total)), orderStatus: HireState.unpaid,
    machineryCarryingAgriculturalOrders: [{ price }],
  })
})

test('the owner reads when to come and what to bring, unless the server shows the supplies only to the renter', async ({ app, page, server }) => {
  const { id } = await orderIn(server, HireState.paid)
  const answer = (reply: object) => page.route('**/queryOrderDetail?*', route => route.fulfill({ json: reply }))
  await answer({ success: true, result: {
    id, createTime: '2030-03-01 09:00:00', startTime: Date.parse('2030-03-02T08:30+08:00'),
    machineryCarryingAgriculturalOrdersList: [{ specId: '1', tradeName: '尿素', formName: '3袋装', price: 9 }],
  } })
  await app.setLogin('driver')
  await app.start(`${ownerPage}?orderId=${id}`)
  await expect(app.top.getByText('工作时间：2030-03-02 08:30')).toBeVisible()
  await expect(app.top.locator('.van-cell-group').filter({ hasText: '请带上农资/农药' })).toContainText('尿素规格：3袋装')

  await answer({ success: false, message: '没有权限' })
  const refused = page.waitForResponse('**/queryOrderDetail?*')
  await page.reload()
  await refused
  await expect(stateText(app)).toHaveText('付款成功，等待您和农机到达')
  await expect(app.toast).toBeHidden()
  await expect(app.top.getByText('请带上农资/农药')).toBeHidden()
})

test('sold-out supplies can\'t be chosen in the hire checkout', async ({ app, page, server }) => {
  const machine = (await server.records('machines')).find(one => one.carryingGoods && one.createBy === driver.id)
  const form = (id: string, currentInventory: number) => ({ id, formName: `规格${id}`, specificationUnitPrice: 9, currentInventory })
  await page.route('**/selectListByIds?*', route => route.fulfill({ json: { success: true, result: [
    { id: '1', agriculturalMaterialName: '尿素', agriculturalMaterialSpecificationsList: [form('a', 0), form('b', 2)] },
    { id: '2', agriculturalMaterialName: '麦种', agriculturalMaterialSpecificationsList: [form('c', 0)] },
  ] } }))
  await app.setLogin('farmer')
  await app.start(`/pages/identifyOrder/identifyOrder?id=${machine.id}`)
  await app.tap('请选择')
  await app.top.getByText('大小：12亩').click()
  await app.tap('麦种')
  await expect(app.toast).toHaveText('商品暂时无货!')
  await app.tap('尿素')
  await expect(app.top.getByText('已选：规格b')).toBeVisible()
  await app.top.getByRole('button', { name: '规格a' }).click()
  await expect(app.top.getByText('已选：规格b')).toBeVisible()
  await app.tap('确定下单')
  await expect(app.top.getByRole('checkbox', { checked: true })).toHaveCount(1)
})

test('every chosen coupon that is not for supplies counts in the hire checkout', async ({ app, server }) => {
  const machine = (await server.records('machines')).find(one => one.createBy === driver.id && one.onState === MachineState.open)
  const reqData = (await server.records('plots')).find(one => one.createBy === farmer.id)
  await app.setLogin('farmer')
  await app.start(`/pages/identifyOrder/identifyOrder?id=${machine.id}`)
  for (const [suitCategory, discount] of [['material', '8折'], ['drone', '-￥5']]) {
    await app.top.getByText('地块', { exact: true }).click()
    await expect.poll(app.address).toContain('plotManagement')
    await returnWith(app, { reqData, checkRadio: { id: '7', couponAmount: 5, suitCategory } })
    await expect(couponRow(app)).toContainText(discount!)
  }
})

test('the coupon that takes most off follows the plot until the user chooses one', async ({ app, server }) => {
  const machine = (await server.records('machines')).find(one => one.createBy === driver.id && one.onState === MachineState.open)
  const [large, small] = (await server.records('plots')).filter(one => one.createBy === farmer.id)
  await server.requestAs('farmer', 'parcelinformation/parcelInformation/edit', { ...small, plotSize: 1 })
  const choosePlot = async (size: number) => {
    await app.top.getByText('地块', { exact: true }).click()
    await app.top.getByText(`大小：${size}亩`, { exact: true }).click()
  }
  const chooseCoupon = async (name: string) => {
    await couponRow(app).click()
    await app.top.getByRole('article').filter({ hasText: name }).getByRole('radio').click()
    await app.tap('确定')
  }
  await app.setLogin('farmer')
  await app.start(`/pages/identifyOrder/identifyOrder?id=${machine.id}`)
  await choosePlot(1)
  await expect(couponRow(app)).toContainText('-￥30')
  await choosePlot(large.plotSize)
  await expect(couponRow(app)).toContainText(`8折 -￥${multiply(large.plotSize * machine.rentalUnitPrice, 0.2)}`)
  await chooseCoupon('立减30元')
  await choosePlot(1)
  await choosePlot(large.plotSize)
  await expect(couponRow(app)).toContainText('-￥30')
})

test('a hire whose answer got lost is not made twice, also if the user looks at another app before the next tap', async ({ app, page, server }) => {
  const machine = (await server.records('machines')).find(one => one.createBy === driver.id && one.onState === MachineState.open)
  const before = await server.records('hireOrders')
  await page.clock.install()
  await app.setLogin('farmer')
  await app.start(`/pages/identifyOrder/identifyOrder?id=${machine.id}`)
  await app.top.getByText('地块', { exact: true }).click()
  await app.top.getByText('大小：12亩').click()
  await expect(couponRow(app)).toContainText('8折')
  await page.clock.fastForward(500)
  await app.loseResponse('addAgriculturalMachinery')
  await app.tap('去支付')
  await expect(app.toast).toHaveText('暂无网络连接')
  const plotsLoaded = page.waitForResponse('**/parcelInformation/list?*')
  await app.pauseAndResume()
  await plotsLoaded
  await page.clock.fastForward(3000)
  await app.tap('去支付')
  await page.clock.fastForward(200)
  await expect.poll(app.address).toContain('/pages/pay/pay')
  expect(await server.records('hireOrders')).toHaveLength(before.length + 1)
})

test('users who leave the hire checkout before its answer read that they have ordered', async ({ app, page, server }) => {
  const machine = (await server.records('machines')).find(one => one.createBy === driver.id && one.onState === MachineState.open)
  await app.setLogin('farmer')
  await app.start(`/pages/identifyOrder/identifyOrder?id=${machine.id}`)
  await app.top.getByText('地块', { exact: true }).click()
  await app.top.getByText('大小：12亩').click()
  await expect(couponRow(app)).toContainText('8折')
  const answer = await app.holdRequests('**/addAgriculturalMachinery')
  const sent = page.waitForRequest('**/addAgriculturalMachinery')
  await app.top.getByRole('button', { name: '去支付' }).click()
  await sent
  await app.back()
  await expect.poll(app.address).not.toContain('/pages/identifyOrder')
  answer()
  await expect(app.toast).toHaveText('已下单，请到“订单”付款')
})

test('a coupon that was removed and chosen again stays in the hire checkout, also after a visit to the plots', async ({ app, server }) => {
  const machine = (await server.records('machines')).find(one => one.createBy === driver.id && one.onState === 1)
  const discount = app.top.getByText('-￥30')
  await app.setLogin('farmer')
  await app.start(`/pages/identifyOrder/identifyOrder?id=${machine.id}`)
  await discount.click()
  await app.top.getByRole('radio', { checked: true }).click()
  await app.top.getByRole('article').filter({ hasText: '立减30元' }).getByRole('radio').click()
  await app.tap('确定')
  await expect(discount).toBeVisible()
  await app.top.getByText('地块', { exact: true }).click()
  await expect.poll(app.address).toContain('plotManagement')
  await app.back()
  await expect(discount).toBeVisible()
  expect(await app.stored('raidoVal')).toBe('')
})

test('a coupon that was just used on another phone is replaced by the next one', async ({ app, openPhone, server }) => {
  const machine = (await server.records('machines')).find(one => one.createBy === driver.id && one.onState === MachineState.open)
  const phones = [app, await openPhone('farmer')] as const
  await app.setLogin('farmer')
  for (const phone of phones) {
    await phone.start(`/pages/identifyOrder/identifyOrder?id=${machine.id}`)
    await phone.top.getByText('地块', { exact: true }).click()
    await phone.top.getByText('大小：12亩').click()
    await expect(couponRow(phone)).toContainText('8折')
  }
  for (const phone of phones) await phone.tap('去支付')
  await expect.poll(app.address).toContain('/pages/pay/pay')
  await expect(phones[1].toast).toHaveText('优惠券现在不能使用，请重新选择')
  await expect(couponRow(phones[1])).toContainText('-￥30')
})

test('a changed price is shown beside the old one, the hire checkout keeps its input, and the next tap orders', async ({ app, page, server }) => {
  const machine = (await server.records('machines')).find(one => one.createBy === driver.id && one.onState === MachineState.open)
  const total = (price: number) => `￥${(12 * price).toFixed(2)}`
  await app.setLogin('farmer')
  await app.start(`/pages/identifyOrder/identifyOrder?id=${machine.id}`)
  await app.top.getByPlaceholder('请输入姓名').fill('赵春')
  await app.top.getByText('地块', { exact: true }).click()
  await app.top.getByText('大小：12亩').click()
  await expect(app.top.getByText(total(machine.rentalUnitPrice))).toBeVisible()

  const price = machine.rentalUnitPrice + 5
  for (const change of [{ onState: MachineState.paused }, { rentalUnitPrice: price }, { onState: MachineState.open }]) {
    await server.requestAs('driver', 'agriculturalmachineryinformation/agriculturalMachineryInformation/edit', { id: machine.id, ...change })
  }
  await app.tap('去支付')
  await expect(app.toast).toHaveText('价格已变化，请确认后重新下单')
  await expect(app.top.locator('.van-cell').filter({ has: page.getByText('总金额', { exact: true }) })).toHaveText(`总金额${total(machine.rentalUnitPrice)} ${total(price)}`)
  await app.tap('去支付')
  await expect.poll(app.address).toContain(`&price=${(12 * price * 0.8).toFixed(2)}&`)
  expect((await server.records('hireOrders'))[0]).toMatchObject({ orderContact: '赵春', unitPrice: price })
})

test('with a coupon, the renter and the owner see the same sum from the checkout to their bills', async ({ app, openPhone, server }) => {
  const plot = (await server.records('plots')).find(one => one.createBy === farmer.id)
  await server.requestAs('farmer', 'parcelinformation/parcelInformation/edit', { ...plot, plotSize: 2.5 })
  const machine = (await server.records('machines')).find(one => one.createBy === driver.id && one.onState === MachineState.open)
  const total = multiply(2.5, machine.rentalUnitPrice)
  const sum = multiply(total, 0.8)
  const discount = addUp(total, -sum)
  const row = (who: App, title: string) => who.top.locator('.van-cell').filter({ has: who.page.getByText(title, { exact: true }) })
  const wallet = async (who: App) => {
    await who.start('/pages/mine/bill/bill')
    const sums = who.top.locator('.sums')
    if (who === owner) {
      const privateSums = (await sums.textContent())!
      await who.tap('企业')
      await expect(sums).not.toHaveText(privateSums)
    }
    await expect(sums).toBeVisible()
    const [all] = await who.top.locator('.wallet dd').filter({ hasText: /\d/ }).allTextContents()
    return { all: Number(all), sums: (await sums.textContent())!.match(/[\d.]+/g)!.map(Number) }
  }
  const owner = await openPhone('driver')
  await app.setLogin('farmer')
  const [before, ownerBefore] = [await wallet(app), await wallet(owner)]

  await app.start(`/pages/identifyOrder/identifyOrder?id=${machine.id}`)
  await app.top.getByText('地块', { exact: true }).click()
  await app.top.getByText('大小：2.5亩').click()
  await row(app, '优惠券').click()
  await app.top.getByRole('article').filter({ hasText: '八折' }).getByRole('radio').click()
  await app.tap('确定')
  await expect(row(app, '总金额')).toContainText(`￥${total.toFixed(2)}`)
  await expect(row(app, '优惠券')).toContainText(`-￥${discount}`)
  await expect(row(app, '总计')).toContainText(`￥${sum.toFixed(2)}`)
  await app.tap('去支付')
  await expect.poll(app.address).toContain(`price=${sum.toFixed(2)}&`)
  await app.setOutcome('alipay', 'success')
  await app.tap('支付宝支付')
  await app.tap('确认')
  await expect.poll(app.address).toBe('/pages/order-details-list/order-details-list')

  const { id } = (await server.records('hireOrders'))[0]
  await owner.start(`${ownerPage}?orderId=${id}`)
  await expect(row(owner, '优惠券')).toContainText(`-${discount}元`)
  await expect(row(owner, '总计')).toContainText(`${sum}元`)
  await owner.tap('工作完成')
  await owner.tap('确认')
  await expect(stateText(owner)).toHaveText('已完成工作，待对方确认')
  await app.start(`${renterPage}?id=${id}`)
  await expect(row(app, '实付款')).toContainText(`￥${sum}`)
  await app.tap('确认完成')
  await expect(app.top.locator('dl')).toContainText(`优惠券-${discount}元实付款${sum}元`)
  await app.tap('确定')
  await expect(stateText(app)).toHaveText('工作已完成')

  const [after, ownerAfter] = [await wallet(app), await wallet(owner)]
  expect(after.sums).toEqual([before.sums[0], addUp(before.sums[1], sum)])
  expect(ownerAfter).toEqual({ all: addUp(ownerBefore.all, sum), sums: [addUp(ownerBefore.sums[0], sum), ownerBefore.sums[1]] })
})
