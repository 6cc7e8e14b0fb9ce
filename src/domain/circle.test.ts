/*
 * Checks the wording of ages against a fixed `now`, then the edits to the joined names of those
 * who like a post, including lists already cut to end with "...".
 */
import { describe, expect, it } from 'vitest'
import { addName, commentTime, releaseTime, removeName, sharedCommentTime, truncateStringByCommas } from './circle'
import { chinaTime } from './time'

const now = chinaTime('2026-08-15 15:30:00')

describe('the age of a post', () => {
  // Days are counted back from the end of today, so a later hour of today is still "今天". 364 days
  // give 364 / 30, rounded down to 12 months; 365 give a year.
  it.each([
    ['2026-08-15 00:00:00', '今天'],
    ['2026-08-15 23:00:00', '今天'],
    ['2026-08-14 23:59:59', '昨天'],
    ['2026-08-13 08:00:00', '前天'],
    ['2026-07-17 08:00:00', '29天前'],
    ['2026-07-16 08:00:00', '1月前'],
    ['2025-08-16 08:00:00', '12月前'],
    ['2025-08-15 08:00:00', '1年前'],
  ])('%s is %s', (time, text) => expect(releaseTime(time, now)).toBe(text))
})

describe('the age of a comment', () => {
  // At 60 minutes the started second hour counts, so the text jumps from 59 minutes to "2小时前".
  // From 23 full hours on, days are used.
  it.each([
    ['2026-08-15 15:31:00', '刚刚', '1小时前'],
    ['2026-08-15 15:29:01', '刚刚', '1小时前'],
    ['2026-08-15 15:29:00', '1分钟前', '1小时前'],
    ['2026-08-15 14:30:01', '59分钟前', '1小时前'],
    ['2026-08-15 14:30:00', '2小时前', '2小时前'],
    ['2026-08-14 16:31:00', '23小时前', '23小时前'],
    ['2026-08-14 16:30:00', '1天前', '1天前'],
    ['2026-06-01 16:30:00', '2月前', '2月前'],
  ])('%s is %s, and %s outside the app', (time, inApp, outside) => {
    expect(commentTime(time, now)).toBe(inApp)
    expect(sharedCommentTime(time, now)).toBe(outside)
  })

  it('is still counted in hours at the end of the day', () => expect(commentTime('2026-08-15 00:01:00', chinaTime('2026-08-15 23:50:00'))).toBe('24小时前'))
})

describe('the names of those who like a post', () => {
  it.each([
    ['甲、乙、丙、丁、戊', '甲、乙、丙、丁、戊'],
    ['甲、乙、丙、丁、戊、己、庚', '甲、乙、丙、丁、戊...'],
    ['', ''],
    [null, null],
  ])('cuts %s to %s', (names, short) => expect(truncateStringByCommas(names)).toBe(short))

  // Whole names are compared, so 赵春生 survives. If the removed name carried the "...", the name
  // before it takes that over.
  it.each([
    ['赵春生、赵春、孙大力', '赵春生、孙大力'],
    ['赵春、孙大力', '孙大力'],
    ['孙大力、赵春', '孙大力'],
    ['赵春', ''],
    ['赵春生', '赵春生'],
    ['甲、乙、丙、丁、赵春...', '甲、乙、丙、丁...'],
    ['甲、乙、丙、丁、戊...、赵春', '甲、乙、丙、丁、戊...'],
    [null, null],
  ])('removes 赵春 from %s', (names, rest) => expect(removeName(names, '赵春')).toBe(rest))

  it('adds a new name at the end', () => {
    expect(addName(null, '赵春')).toBe('赵春')
    expect(addName('甲、乙、丙、丁、戊...', '赵春')).toBe('甲、乙、丙、丁、戊...、赵春')
  })
})
