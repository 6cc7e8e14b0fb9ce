/*
 * Asks whole questions through answerQuestion, so that the order of the answers is tested along
 * with the emergency patterns: certain emergencies, possible ones and harmless look-alikes.
 */
import { expect, test } from 'vitest'
import '../core/app'
import { db } from '../core/database'
import { answerQuestion } from './answerQuestion'

const answer = (text: string) => answerQuestion({ text, db: db(), page: 1 })

test.each([
  '俺娘喝药了', '误食老鼠药', '把百草枯当水喝了', '老鼠药被孩子吃了', '小孩吃了拌过药的麦种', '吃土豆中毒了', '农药溅眼里了', '打完药头晕想吐',
  '收玉米的时候晕倒了', '手被收割机绞了', '割麦子割着手了', '从树上摔下来了', '孩子掉井里了', '让毒蛇咬了一口', '拖拉机压住人了', '牛踢着人了', '浇地电着人了',
  '俺不想活了', '想喝农药',
])('"%s" gets the advice to call an ambulance, and nothing else', text => {
  // toEqual allows no further fields with a value, such as ids or a command, so no search result
  // can slip in beside the advice.
  expect(answer(text)).toEqual({ itemType: 'tips', cont: expect.stringMatching(/^请马上拨打120/) })
})

test.each([
  ['牛腿受伤了', 'command'], ['水泵掉井里了', 'command'], ['热得头晕，明天还热不', 'text'], ['羊喝了农药', 'material'], ['拖拉机翻了，没压着人', 'machine'],
  ['棚塌了把人埋了', 'command'], ['红薯窖里下去没上来', 'command'], ['种地赔钱活不下去了', 'busy'], ['俺吃了发霉的花生，肚子疼', 'command'],
  // The card for publishing a machine shows no text
  ['拖拉机压伤过我，我要出租拖拉机', 'text'],
])('"%s" may be an emergency, so a warning comes before the answer', (text, itemType) => {
  // The last dot of the pattern demands at least one character after the warning, so a warning
  // without an answer fails.
  expect(answer(text)).toMatchObject({ itemType, cont: expect.stringMatching(/^要是有人受伤.+120。./) })
})

test.each([
  '找5个人栽水稻', '大棚被大雪压了', '百草枯多少钱', '有没有老鼠药', '把手断了', '手工割麦子多少钱', '叶子被虫咬了',
  '俺昨天打了除草剂，几天能收', '蛇皮袋多少钱', '打药机喷嘴哪有卖的',
])('"%s" is no emergency', text => {
  expect(answer(text).cont).not.toMatch('120')
})
