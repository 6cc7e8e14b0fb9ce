/*
 * Runs server values through `readRecord` and `recordIn` and compares the converted results. What
 * is expected of a value depends on which list in `fields` holds its name.
 */
import { expect, test } from 'vitest'
import { readRecord, recordIn } from './fields'

test.each([
  ['a code or a state', 'orderStatus', [2, '2', true, false], [2, 2, 1, 0]],
  ['a missing number', 'orderStatus', [null, ''], [undefined, undefined]],
  ['a text in place of a code', 'workingCondition', ['待确认'], ['待确认']],
  ['a coordinate', 'longitude', ['115.48', '-0.5'], [115.48, -0.5]],
  ['a flag', 'permission', [true, 1, '1', 'true', false, 0, '0', 'false', ''], [true, true, true, true, false, false, false, false, false]],
  ['an id, a phone number, a card', 'cardNum', [13800000001, '0102'], ['13800000001', '0102']],
])('%s has the same value however the server writes it', (_, name, written, read) => {
  // A null field loses its key, while '' in a number field keeps its key with undefined; reading
  // by name gives undefined for both.
  expect(written.map(value => (readRecord({ [name]: value }) as Record<string, unknown>)[name])).toEqual(read)
})

test('an amount keeps its text', () => expect(readRecord({ totalOrderPrice: '90.50', price: 90.5 })).toEqual({ totalOrderPrice: '90.50', price: 90.5 }))

test('nested records are converted, and null fields are removed', () => {
  // Entries of a list are converted under the list's own name, so "1" becomes 1 here, while `id`
  // is in no list and 7 becomes "7".
  const page = { total: '2', records: [{ id: 7, orderStatus: '1', remark: null, agriculturalMaterialsLabel: ['1', 2] }, null] }
  expect(readRecord(page)).toEqual({ total: 2, records: [{ id: '7', orderStatus: 1, agriculturalMaterialsLabel: [1, 2] }] })
})

// `#q*l*m#` makes JSON.parse throw, which is caught; `["a"]` and `null` do parse, but aren't
// records.
test.each([
  ['{"orderStatus":"2"}', { orderStatus: 2 }], [{ orderStatus: '2' }, { orderStatus: 2 }],
  ['#q*l*m#', undefined], ['["a"]', undefined], ['null', undefined], [undefined, undefined],
])('reading a record from %j', (text, record) => expect(recordIn(text)).toEqual(record))
