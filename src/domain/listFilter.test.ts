import { expect, test } from 'vitest'
import { emptyFilter, joinCodes, splitCodes } from './listFilter'

test('opened and closed without a change, a filter is what it was', () => {
  const filter = { ...emptyFilter(), industryRequired: '1,4', priceRangeDown: '100' }
  splitCodes(filter)
  expect([filter.industryRequired, filter.role]).toEqual([['1', '4'], []])
  joinCodes(filter)
  expect(filter).toEqual({ ...emptyFilter(), industryRequired: '1,4', priceRangeDown: '100' })
})
