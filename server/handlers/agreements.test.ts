import { expect, test } from 'vitest'
import { operations } from '../core/app'

const ask = async (path: string, data: Record<string, string> = {}) =>
  (await (await operations.request(`/${path}?${new URLSearchParams(data)}`)).json()).result

test('an agreement is found by its category', async () => {
  const { records } = await ask('system_settings/systemSettings/list', { category: 'privacy_policy' })
  expect(records).toHaveLength(1)
  expect(records[0].content).toMatch(/^<p>.+<h3>一、我们收集的信息<\/h3><p>/)
  for (const data of [{}, { category: 'nothing' }]) {
    expect(await ask('system_settings/systemSettings/list', data as Record<string, string>)).toMatchObject({ records: [], total: 0 })
  }
})
