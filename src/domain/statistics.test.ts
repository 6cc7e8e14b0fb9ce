/*
 * Runs `rangeFault` on a table of ranges, pairing the longest accepted span of each dimension with
 * one a unit longer.
 */
import { expect, it } from 'vitest'
import { Dimension, rangeFault } from './statistics'

// An empty start year parses to NaN, which fails both comparisons and gives ''.
it.each([
  [Dimension.day, '2025-05-01', '2025-05-11', undefined],
  [Dimension.day, '2025-05-01', '2025-05-12', '选择的日期范围不能超过10天'],
  [Dimension.day, '', '2025-05-12', undefined],
  [Dimension.day, '2025-05-12', '2025-05-01', undefined],
  [Dimension.month, '2025-01', '2025-08', undefined],
  [Dimension.month, '2025-01', '2025-09', '选择的月份范围不能超过7个月'],
  [Dimension.year, '2018', '2025', undefined],
  [Dimension.year, '2017', '2025', '输入的年份差距不能超过7年'],
  [Dimension.year, '2025', '2020', '输入的年份不正确'],
  [Dimension.year, '2025', '2025', ''],
  [Dimension.year, '', '2025', ''],
])('the range by dimension %s from "%s" to "%s" gives the error %s', (groupByDimension, startTime, endTime, fault) => {
  // `toBe` keeps '' (invalid, no text) distinct from undefined (valid).
  expect(rangeFault({ startTime, endTime, groupByDimension })).toBe(fault)
})
