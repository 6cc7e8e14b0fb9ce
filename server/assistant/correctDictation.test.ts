/*
 * Checks both sides of the correction: misheard farming words are replaced, and ordinary sentences
 * that merely sound similar stay untouched.
 */
import { expect, test } from 'vitest'
import { correctDictation } from './correctDictation'

// The emoji case guards the indexes: it takes two positions in the string, so its sounds must too.
test.each([
  ['农要', '农药'], ['花声多少钱一斤', '花生多少钱一斤'], ['问问专价', '问问专家'], ['尿数', '尿素'], ['想组地', '想租地'], ['扫马浇地', '扫码浇地'], ['农油圈', '农友圈'],
  ['蜜码忘了', '密码忘了'], ['粮食补铁发了没', '粮食补贴发了没'], ['话费多少钱一袋', '化肥多少钱一袋'], ['插央机', '插秧机'], ['😀花声', '😀花生'],
])('"%s" is corrected to "%s"', (said, meant) => {
  expect(correctDictation(said)).toBe(meant)
})

test.each(['再加个人', '麦收后种什么', '想找块地养鸡', '收割机进地了没', '我要卖麦子', '有会修水泵的吗', '农技员'])('"%s" stays as it is', said => {
  expect(correctDictation(said)).toBe(said)
})
