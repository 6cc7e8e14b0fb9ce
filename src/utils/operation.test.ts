// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { getMany, postText } from './operation'

const reply = vi.fn()
vi.stubGlobal('fetch', async () => new Response(JSON.stringify({ success: true, message: '', ...reply() })))

it.each([
  [[{ id: '1' }, null], [{ id: '1' }]],
  [{ records: [{ id: '1' }], pages: 1 }, [{ id: '1' }]],
  [null, []],
  [{ wrong: 1 }, []],
  ['文字', []],
  [7, []],
])('an operation for a list turns %j into a list', async (result, list) => {
  reply.mockReturnValue({ result })
  expect(await getMany('aftersalesorder/afterSalesOrders/exchangeReason')()).toEqual(list)
})

it.each([
  [{ result: '编辑成功' }, '编辑成功'],
  [{ message: '编辑成功', result: null }, '编辑成功'],
  [{ result: null }, '操作成功'],
])('the text for the user is found in %j', async (answer, text) => {
  reply.mockReturnValue(answer)
  expect(await postText('nmhzorderevaluation/zidiOrderEvaluation/add')({} as never)).toBe(text)
})
