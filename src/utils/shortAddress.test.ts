import { expect, test } from 'vitest'
import { shortAddress } from './shortAddress'

test('a long address is cut at its beginning, others are left as they are', () => {
  expect(shortAddress('山东省菏泽市牡丹区沙土镇李庄村委会西北300米东头3号地')).toBe('…市牡丹区沙土镇李庄村委会西北300米东头3号地')
  expect(shortAddress('山东省菏泽市牡丹区𡎚头村3号地', 7)).toBe('…𡎚头村3号地')
  expect(shortAddress('沙土镇李庄村', 6)).toBe('沙土镇李庄村')
  expect(shortAddress(null)).toBe('')
})
