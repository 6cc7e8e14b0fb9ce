import { expect, test } from 'vitest'
import { addUp, multiply } from './money'

test.each([
  [100, 2, 200],
  [0.1, 3, 0.3],
  ['0.67', '1.5', 1.01],
  [12.5, 1, 12.5],
  [null, 3, 0],
])('%s times %s is %s yuan', (price, amount, sum) => expect(multiply(price, amount)).toBe(sum))

test('sums are added without floating-point errors', () => expect(addUp(0.1, '0.2', 37.5, null, '')).toBe(37.8))
