import { people } from '../server/seed/users'
import { type App, expect, test } from './journey'

const { farmer, shopkeeper, neighbour } = people

const line = (agriculturalMaterialName: string, more: object) => ({
  amId: `${agriculturalMaterialName} id`, specificationNo: `${agriculturalMaterialName} form`, agriculturalMaterialName, agriculturalMaterialsPhoto: '',
  formName: '袋', specificationUnitPrice: 12.5, purchaseQuantity: 1, wxpay: 1, aliPay: 1, ...more,
})
const lines = [
  line('尿素', { businessLicenseName: '桂芳农资店', yearEmployment: 11, templateId: '1', userId: shopkeeper.id }),
  line('大蒜', { templateId: '2', userId: neighbour.id, wxpay: null }),
]
const home = { id: '7', cargoReceiver: '赵春生', contactInformation: farmer.phone, area: '山东省-菏泽市-牡丹区', detailedAddress: '青禾村' }
const away = { ...home, id: '8', cargoReceiver: '赵小满', area: '河南省-商丘市-民权县' }
const coupon = { id: '1', couRecId: '11', activityId: '5', couponType: '满减券', couponAmount: 5, suitCategory: 'material', writeOffStart: '2020-01-01' }

type Answers = Record<string, unknown>

/** Opens the checkout as the cart does, while the server answers this. */
async function open(app: App, answers: Answers = {}) {
  const all: Answers = { getDefaultAddress: home, getShippingFee: 4, queryMaxCouponAmount: [coupon], ...answers }
  for (const [operation, result] of Object.entries(all)) {
    await app.page.route(`**/${operation}?*`, route => route.fulfill({ json: { success: true, result } }))
  }
  await app.signIn('farmer')
  await app.store({ checktedList: lines })
  await app.start(`/pages/amachinery/amachinery?count=2&price=25.00&userId=${shopkeeper.id}`)
}
const row = (app: App, title: string) => app.top.locator('.van-cell').filter({ hasText: title })
const sum = (app: App) => app.top.locator('.van-submit-bar b')
const pay = (app: App) => app.top.getByRole('button', { name: '去支付' })

test('an order waits for slow postage and asks again for a lost one; two taps order once, and nobody comes back to order twice', async ({ app, page }) => {
  await open(app)
  let answer = () => {}
  const slow = new Promise<void>(resolve => (answer = resolve))
  const asked: string[] = []
  await page.route('**/getShippingFee?*', async route => {
    const template = new URL(route.request().url()).searchParams.get('templateId')!
    asked.push(template)
    if (template === '1') await slow
    else if (asked.filter(one => one === '2').length === 1) return route.abort()
    return route.fulfill({ json: { success: true, result: template === '1' ? 8 : '2.5' } })
  })
  const orders: any[] = []
  await page.route('**/addAgriculturalMaterialOrder', route => {
    orders.push(route.request().postDataJSON())
    return route.fulfill({ json: { success: true, result: { MainOrderId: '90', OrderId: ['91', '92'] } } })
  })
  await page.reload()
  await expect(row(app, '赵春生')).toContainText('山东省-菏泽市-牡丹区青禾村')
  await expect(row(app, '运费')).toContainText('该地区不配送')
  await app.top.getByPlaceholder('请输入留言').fill('放门口')
  await pay(app).dblclick()
  expect(orders).toEqual([])
  answer()

  await expect.poll(app.address).toBe(
    `/pages/pay/pay?flag=4&id=90&orderId=91,92&price=30.5&type=goods&couponAmount=5&userId=${shopkeeper.id}&shopUserId=${neighbour.id}`)
  expect(asked).toEqual(['1', '2', '2'])
  expect(orders).toMatchObject([[
    { createBy: farmer.id, mainOrderPrice: 25, freight: 8, addressNumber: '7', couponRecId: '11', orderNotes: '放门口', sellerId: shopkeeper.id },
    { mainOrderPrice: 25, freight: '2.5', sellerId: neighbour.id },
  ]])
  await app.back()
  await expect.poll(app.address).not.toMatch(/pay|amachinery/)
})

test('an order that is refused or lost on the way costs nothing that was typed, and the next tap orders', async ({ app, page }) => {
  await open(app)
  const replies = [{ success: false, message: '商品已下架' }, undefined, { success: true, result: { MainOrderId: '90', OrderId: ['91', '92'] } }]
  await page.route('**/addAgriculturalMaterialOrder', route => {
    const json = replies.shift()
    return json ? route.fulfill({ json }) : route.abort()
  })
  const note = app.top.getByPlaceholder('请输入留言')
  await expect(sum(app)).toHaveText('￥28')
  await note.fill('放门口')
  for (const toast of ['商品已下架', '暂无网络连接']) {
    await pay(app).click()
    await expect(app.toast).toHaveText(toast)
    await expect(note).toHaveValue('放门口')
  }
  await pay(app).click()
  await expect.poll(app.address).toContain('/pages/pay/pay?flag=4&id=90')
})

for (const [name, answers, toast] of [
  ['without an address', { getDefaultAddress: null, 'receivingAddress/list': { records: [] } }, '请先选择收货地址'],
  ['to where a seller sends nothing', { getShippingFee: 'false' }, '该区域不配送'],
] as const) {
  test(`nothing is ordered ${name}`, async ({ app, page }) => {
    const orders: unknown[] = []
    page.on('request', request => request.method() === 'POST' && orders.push(request.url()))
    await open(app, answers)
    await expect(sum(app)).toHaveText(name.startsWith('to') ? '￥20.00' : '￥28')
    await pay(app).click()
    await expect(app.toast).toHaveText(toast)
    expect(orders.filter(url => String(url).includes('Order'))).toEqual([])
  })
}

test('a picked address and a coupon that was given up hold on the way through other pages', async ({ app, page }) => {
  await open(app, { 'receivingAddress/queryById': { ...away, detailedAddress: '城关镇' }, getDefaultAddress: null, 'receivingAddress/list': { records: [home] } })
  await expect(sum(app)).toHaveText('￥28')
  await row(app, '赵春生').click()
  await expect.poll(app.address).toBe('/pages/amachinery/management?edit=1')
  await page.evaluate(picked => localStorage.setItem('storage_key', JSON.stringify(picked)), away)
  await app.back()
  await expect(row(app, '赵小满')).toContainText('河南省-商丘市-民权县')

  await row(app, '优惠券').click()
  await app.top.getByRole('radio').click()
  await app.tap('确定')
  await expect(row(app, '优惠券')).toContainText('请选择优惠券')
  await expect(sum(app)).toHaveText('￥33')
  // The address was changed in the address book meanwhile
  await expect(row(app, '赵小满')).toContainText('城关镇')

  await row(app, '赵小满').click()
  await app.back()
  await expect(row(app, '优惠券')).toContainText('-￥5')
})
