import { expect, test } from 'vitest'
import { emptyFilter, joinCodes, splitCodes } from './listFilter'

test('a filter that is opened and closed without a change stays the same', () => {
  const filter = { ...emptyFilter(), industryRequired: '1,4', priceRangeDown: '100' }
  splitCodes(filter)
  expect([filter.industryRequired, filter.role]).toEqual([['1', '4'], []])
  joinCodes(filter)
  expect(filter).toEqual({ ...emptyFilter(), industryRequired: '1,4', priceRangeDown: '100' })
})
