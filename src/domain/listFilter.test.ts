import { expect, test } from 'vitest'
import { emptyFilter, hasCode, joinCodes, splitCodes, toggleCode } from './listFilter'

test('opened and closed without a change, a filter is what it was', () => {
  const filter = { ...emptyFilter(), industryRequired: '1,4', priceRangeDown: '100' }
  splitCodes(filter)
  expect([filter.industryRequired, filter.role]).toEqual([['1', '4'], []])
  joinCodes(filter)
  expect(filter).toEqual({ ...emptyFilter(), industryRequired: '1,4', priceRangeDown: '100' })
})

test('codes are taken in and out, before the filter is opened as well', () => {
  const filter = { ...emptyFilter(), machineType: '7' }
  toggleCode(filter, 'machineType', '9')
  expect(hasCode(filter, 'machineType', '9')).toBe(true)
  toggleCode(filter, 'machineType', '7')
  toggleCode(filter, 'machineType', '9')
  toggleCode(filter, 'settlementMethod', '1')
  toggleCode(filter, 'settlementMethod', '2')
  joinCodes(filter)
  expect([filter.machineType, filter.settlementMethod]).toEqual(['', '2'])
})
