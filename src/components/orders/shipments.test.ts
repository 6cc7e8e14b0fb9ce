// @vitest-environment happy-dom
import { afterEach, expect, it } from 'vitest'
import { type App, createApp, h, reactive } from 'vue'
import { SupplyOrderState } from '@/domain/supplyOrder'
import { toast } from '@/kit/toast'
import shipments from './shipments.vue'

let app: App
afterEach(() => app.unmount())

it.each([
  ['发货', '确认发货', SupplyOrderState.paid],
  ['修改包裹', '确认', SupplyOrderState.shipped],
])('%s: the form is only sent with a tracking number and a courier', async (title, button, agriculturalOrderStatus) => {
  const formData = reactive({ number: '', company: '' })
  let sent = 0
  document.body.innerHTML = '<div id="app"></div>'
  app = createApp(() => h(shipments, { byIdData: { agriculturalOrderStatus }, formData, companyList: [], queryBuyerInformation: {}, onSubmit: () => sent++ }))
  app.mount('#app')
  toast.value = undefined

  const press = async () => {
    const confirm = document.querySelector<HTMLElement>('.van-button')!
    expect([document.querySelector('header')!.textContent, confirm.textContent]).toEqual([title, button])
    document.querySelector('form')!.dispatchEvent(new Event('submit'))
    await new Promise(resolve => setTimeout(resolve, 10))
    return [sent, toast.value?.text]
  }
  expect(await press()).toEqual([0, undefined])
  formData.number = '7355'
  expect(await press()).toEqual([0, '请选择物流公司'])
  formData.company = 'zhongtong'
  expect((await press())[0]).toBe(1)
})
