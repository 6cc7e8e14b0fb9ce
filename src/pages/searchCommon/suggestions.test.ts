/*
 * Checks how typed text picks suggestions from mixed records, and how a text is split around its
 * matches.
 */
import { expect, test } from 'vitest'
import { markMatches, suggestionsFrom } from './suggestions'

test('suggests each matching name once, in the order of the records', () => {
  const records = [
    { machineryName: '玉米收割机' }, { workTitle: '掰玉米', machineryName: '拖拉机' }, { agriculturalMaterialName: '玉米收割机' }, { workTitle: '摘苹果' },
  ]
  // 拖拉机 lacks the typed text, and the second 玉米收割机 is a repetition.
  expect(suggestionsFrom(records, '玉米')).toEqual(['玉米收割机', '掰玉米'])
})

test.each([
  ['T40无人机t40', 't40', ['[T40]', '无人机', '[t40]']],
  ['化肥(15-15-15)*', '(15', ['化肥', '[(15]', '-15-15)*']],
  ['<b>苹果</b>', '苹果', ['<b>', '[苹果]', '</b>']],
  ['玉米', '', ['玉米']],
])('in "%s", marks the parts that match "%s"', (text, word, parts) => {
  // Brackets stand for `match`, so each row shows text and marking together.
  expect(markMatches(text, word).map(one => (one.match ? `[${one.text}]` : one.text))).toEqual(parts)
})
