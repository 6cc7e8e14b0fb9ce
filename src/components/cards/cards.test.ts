// @vitest-environment happy-dom
import { createPinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, defineComponent, h, type App } from 'vue'
import { updateMe } from '@/store/me'
import commonVer from './commonVer.vue'
import { openPages, reLaunch } from '@/kit'
import { providePage } from '@/kit/page'

vi.stubGlobal('IntersectionObserver', class { observe() {} unobserve() {} })

let app: App
function draw(recomendArr: object[], isShowCascades = true) {
  document.body.innerHTML = '<div id="app"></div>'
  app = createApp(defineComponent(() => {
    providePage(openPages.value[0]!)
    return () => h(commonVer, { recomendArr, isShowCascades })
  }))
  app.use(createPinia()).mount('#app')
  return [...document.querySelectorAll('.record-card')].map(card => card.textContent!.replace(/\s+/g, ''))
}
const currentPage = () => openPages.value.at(-1)!
const pageOpened = () => new Promise(resolve => setTimeout(resolve, 10))

beforeEach(async () => {
  reLaunch('/pages/order/order')
  await pageOpened()
})
afterEach(() => app.unmount())

const work = { different: 2, workTitle: '摘苹果', lowestPrice: 100, workQuotation: 150, workloadUnit: 2, industryRequired: '1,4', chineseAddress: 'null' }
const worker = { different: '1', realName: '钱秀兰', receiveOrderPrice: 150, sex: '2', industryName: '种植业,渔业' }
const product = {
  different: 4, agriculturalMaterialName: '尿素', labelName: '热卖,直供,新', agriculturalMaterialPrice: 9, itemText: '袋',
  yearEmployment: 3.7, businessLicenseName: '农资店',
}

test.each([
  ['a farm work with a price range', work, true, '摘苹果￥150/亩种植业畜牧业'],
  ['the same farm work in a column', work, false, '摘苹果￥100-150/亩种植业畜牧业'],
  ['a farm work without a price', { ...work, workQuotation: 0 }, false, '摘苹果种植业畜牧业'],
  ['a worker without an age', worker, true, '钱秀兰￥150/天女·0岁种植业渔业执行0次任务'],
  ['the same worker in a column', worker, false, '钱秀兰种植业渔业￥150/天执行0次任务浏览量0'],
  ['a product with three labels', product, true, '热卖直供尿素￥9/袋3年老店农资店'],
  ['a product of a seller without a shop', { ...product, labelName: '', yearEmployment: undefined, businessLicenseName: '赵春生' }, true, '尿素￥9/袋赵春生'],
  ['a machine without any data', { different: 3 }, true, '执行0次任务'],
  ['a shop without products', { different: 7, operatingName: '农资店' }, true, '农资店进店暂无商品展示'],
])('the card of %s shows its texts', (_, record, inRows, text) => {
  expect(draw([record], inRows)).toEqual([text])
})

test('a trailing comma in the labels makes no empty badge', () => {
  draw([{ ...product, labelName: '热卖,' }])
  expect([...document.querySelectorAll('h3 b')].map(badge => badge.textContent)).toEqual(['热卖'])
})

test('records alternate between the two columns, and records without a card count too', () => {
  const machine = (machineryName: string) => ({ different: 3, machineryName })
  draw([machine('甲'), { different: 7 }, machine('乙'), { different: 5 }, machine('丙'), machine('丁')], false)
  const [left, right] = [...document.querySelectorAll('.columns > div')].map(column => [...column.querySelectorAll('h3')].map(one => one.textContent).join(''))
  expect([left, right]).toEqual(['甲乙丙', '丁'])
})

test('a tap on a card opens the record, or the login page for visitors', async () => {
  updateMe({ id: '' })
  draw([{ different: 3, id: '7' }])
  document.querySelector<HTMLElement>('.record-card')!.click()
  await pageOpened()
  expect(currentPage().path).toBe('pages/login/login')
  app.unmount()

  updateMe({ id: '1' })
  reLaunch('/pages/order/order')
  await pageOpened()
  draw([{ different: 3, id: '7' }])
  document.querySelector<HTMLElement>('.record-card')!.click()
  await pageOpened()
  expect(currentPage()).toMatchObject({ path: 'pages/agricultural-machinery-details/agricultural-machinery-details', query: { id: '7', type: '2' } })
})
