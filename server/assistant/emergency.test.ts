import { expect, test } from 'vitest'
import '../core/app'
import { db } from '../core/database'
import { answerQuestion } from './answerQuestion'

const isHelp = (text: string) => /^请马上拨打120/.test(answerQuestion({ text, db: db(), page: 1 }).cont)

test.each([
  '俺娘喝药了', '误食老鼠药', '孩子喝了百草枯', '把百草枯当水喝了', '老鼠药被孩子吃了', '吃土豆中毒了', '农药溅眼里了', '打完药头晕想吐', '收玉米的时候晕倒了',
  '手被收割机绞了', '割麦子割着手了', '从树上摔下来了', '孩子掉井里了', '让毒蛇咬了一口', '拖拉机翻了压着人了', '牛踢着人了',
])('"%s" gets the advice to call an ambulance', text => {
  expect(isHelp(text)).toBe(true)
})

test.each([
  '百草枯多少钱', '有没有老鼠药', '羊喝了农药', '玉米除草剂中毒了', '牛腿受伤了', '老鼠不吃老鼠药', '把手断了', '手工割麦子多少钱', '水泵掉井里了', '叶子被虫咬了', '打药后几天能收',
])('"%s" is no emergency', text => {
  expect(isHelp(text)).toBe(false)
})
