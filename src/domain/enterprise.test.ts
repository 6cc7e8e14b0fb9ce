import { expect, test } from 'vitest'
import { enterpriseKind, registrationState } from './enterprise'

test.each([
  [1, '在业', '农忙、农活发布人'], ['2', '存续', '农资供应商'], [3, '吊销', '农机供应商'], [7, '停业', '农机供应商'],
  [8, '清算', '农机供应商'], ['', '清算', '农机供应商'], [undefined, '清算', '农机供应商'],
])('the codes %s of an enterprise', (code, state, kind) => {
  expect([registrationState(code), enterpriseKind(code)]).toEqual([state, kind])
})
