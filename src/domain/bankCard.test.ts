import { expect, test } from 'vitest'
import { cardValidDate, maskCardNumber } from './bankCard'

test.each([['07/28', '28-7'], ['7 / 2028', '2028-7'], ['长期', ''], [undefined, '']])('the printed date %s of a bank card is stored as "%s"', (printed, date) => {
  expect(cardValidDate(printed)).toBe(date)
})

test.each([['6299802742232250', '6299********50'], ['6299 8027 4223 2250', '6299******** 2250']])('the card number %s is shown as %s', (number, shown) => {
  expect(maskCardNumber(number)).toBe(shown)
})
