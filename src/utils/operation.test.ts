// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { getMany } from './operation'

const reply = vi.fn()
vi.stubGlobal('fetch', async () => new Response(JSON.stringify({ success: true, result: reply() })))

it.each([
  [[{ id: '1' }, null], [{ id: '1' }]],
  [{ records: [{ id: '1' }], pages: 1 }, [{ id: '1' }]],
  [null, []],
  [{ wrong: 1 }, []],
  ['文字', []],
  [7, []],
])('an operation for a list turns %j into a list', async (result, list) => {
  reply.mockReturnValue(result)
  expect(await getMany('list')()).toEqual(list)
})
