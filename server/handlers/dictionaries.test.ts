/*
 * Checks the dictionary operations by sending requests straight to the app, without a user. The
 * cases cover the different field names of each operation, the translation of several values at
 * once, and unknown codes.
 */
import { expect, test } from 'vitest'
import { operations } from '../core/app'

/**
 * Puts the data into the query string and returns only the result field of the JSON reply.
 */
const ask = async (path: string, data: Record<string, string> = {}) =>
  (await (await operations.request(`/${path}?${new URLSearchParams(data)}`)).json()).result

test('each operation returns a dictionary with its own field names', async () => {
  const { industry, job_type } = await ask('nmhzfarmpeople/zidiFarmPeople/dictionaryValues')
  expect(industry[0]).toEqual({ value: '1', text: '种植业' })
  expect(job_type.at(-1)).toEqual({ value: '0015', text: '建筑' })
  expect((await ask('sys/common/getDictItems', { key: 'machine_sort' }))[1]).toEqual({ value: '2', text: '无人机', label: '无人机' })
  const couriers = await ask('sys/dict/getDictByCode', { dictCode: 'express_company' })
  expect(couriers[0]).toMatchObject({ itemValue: 'shunfeng', itemText: '顺丰速运' })
})

test.each([
  ['information_labels', '1,2,3,4,5', '原创,官方发布,最新,热门,头条'],
  ['information_labels', '4,9,1', '热门,,原创'],
  ['promised_delivery_time', '', ''],
  ['nothing', '1', ''],
])('%s turns "%s" into "%s"', async (code, codeText, texts) => {
  // In '4,9,1' the unknown 9 leaves an empty text between two commas, so each text keeps the
  // position of its value.
  expect(await ask('sys/common/getDictValueByCodeAndText', { code, codeText })).toBe(texts)
})

// 'constructor' is a name that plain objects inherit, so it would be found if the lookup didn't
// insist on own keys.
test.each(['nothing', 'constructor', ''])('the unknown code "%s" answers an empty list', async code => {
  expect(await ask('sys/common/getDictItems', { key: code })).toEqual([])
  expect(await ask('sys/dict/getDictByCode', { dictCode: code })).toEqual([])
})
