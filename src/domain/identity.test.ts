import { expect, test } from 'vitest'
import { dashedDate } from './identity'

test.each([['19680110', '1968-01-10'], ['长期', '长期'], ['', ''], [undefined, '']])('the date %s of an identity card becomes "%s"', (digits, date) => {
  expect(dashedDate(digits)).toBe(date)
})
