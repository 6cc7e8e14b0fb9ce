import { expect, test } from 'vitest'
import { pieceForms, piecesOf } from './pieces'
import { mealForms, readWork } from './work'

test.each(pieceForms.flatMap(([, kind, unit, ...examples]) => examples.map(said => [said, kind, unit] as const)))('"%s" is a piece of kind %s %s', (said, kind, unit) => {
  expect(piecesOf(`找5个人${said}井`)).toContainEqual(kind === 'words' ? { kind, said: `${said}井` } : { kind, said, unit })
})

test.each<[text: string, meals: number]>([
  ...mealForms.flatMap(([, ...examples]) => examples.map((text): [string, number] => [text, 1])),
  ['不管饭', 0], ['没有饭', 0], ['收包菜', 0], ['管接送，自己带饭', 0],
])('"%s": meals %i', (text, meals) => {
  expect(readWork(text).provideMeals).toBe(meals)
})
