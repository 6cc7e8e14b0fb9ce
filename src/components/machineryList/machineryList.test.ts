// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { createApp, defineComponent, h } from 'vue'
import { HireState } from '@/domain/hireOrder'
import { openPages, reLaunch } from '@/kit'
import { providePage } from '@/kit/page'
import machineryList from './machineryList.vue'

/**
 * Bodies of the requests sent so far, shared by the rows and emptied at the start of each.
 */
const sent: unknown[] = []
// Answers every request with success, so that a confirmed change of state goes through without a
// server.
vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
  sent.push(JSON.parse(body))
  return new Response('{"success":true}')
})

const { unpaid, paid, arrived, done, confirmed, cancelled, refundAsked } = HireState
// The third value is the state that the second button asks the server for; undefined where there
// is no such button.
test.each([
  [unpaid, ['联系客户'], undefined],
  [paid, ['联系客户', '确认到达'], arrived],
  [arrived, ['联系客户', '工作完成'], done],
  [done, [], undefined],
  [confirmed, ['联系客户'], undefined],
  [cancelled, [], undefined],
  [refundAsked, ['联系客户', '确认退款'], cancelled],
])('a hire order in state %s shows its owner the buttons %j', async (orderStatus, texts, next) => {
  reLaunch('/pages/order/order')
  // The page opens asynchronously, and the component below needs it as soon as it is set up.
  await vi.waitFor(() => expect(openPages.value).toHaveLength(1))
  sent.length = 0
  const changeStatus = vi.fn()
  document.body.innerHTML = '<div id="app"></div>'
  const app = createApp(defineComponent(() => {
    providePage(openPages.value[0]!)
    return () => h(machineryList, { items: { orderId: '7', orderStatus }, onChangeStatus: changeStatus })
  }))
  app.mount('#app')
  const buttons = [...document.querySelectorAll('button')]
  expect(buttons.map(button => button.textContent)).toEqual(texts)
  if (next) {
    buttons[1]!.click()
    await vi.waitFor(() => expect(document.querySelector('.ask .van-button--primary')).toBeTruthy())
    // The first tap only opens the question. Nothing may reach the server before the user
    // confirms.
    expect(sent).toEqual([])
    document.querySelector<HTMLElement>('.ask .van-button--primary')!.click()
    // Allows more than the default second of `waitFor`, since this file runs on real timers.
    await vi.waitFor(() => expect(changeStatus).toHaveBeenCalledOnce(), 3000)
    expect(sent).toEqual([{ id: '7', orderStatus: next }])
    // A tap on a button must not open the order's page, as a tap on the card does
    expect(openPages.value).toHaveLength(1)
  }
  app.unmount()
})
