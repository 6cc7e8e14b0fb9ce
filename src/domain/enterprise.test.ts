/*
 * Checks the texts for an enterprise's codes; 8 is the last state but no kind, so its kind falls
 * back.
 */
import { expect, test } from 'vitest'
import { enterpriseKind, registrationState } from './enterprise'

test.each([
  [1, '在业', '农忙、农活发布人'], [2, '存续', '农资供应商'], [3, '吊销', '农机供应商'], [8, '清算', '未登记'], [undefined, '未登记', '未登记'],
])('the codes %s of an enterprise are shown as "%s" and "%s"', (code, state, kind) => {
  expect([registrationState(code), enterpriseKind(code)]).toEqual([state, kind])
})
