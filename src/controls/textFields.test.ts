// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { Field } from 'vant'
import { createApp, h, ref } from 'vue'
import { cleanNumber } from './textFields'

it.each([
  ['139 0000 0009', { type: 'tel', maxlength: 11 }, '13900000009'],
  ['\u202d+86 139-0000-0009\u202c', { type: 'tel', maxlength: 11 }, '13900000009'],
  ['123 456', { type: 'digit', maxlength: 6 }, '123456'],
  ['861 234', { type: 'digit', maxlength: 6 }, '861234'],
  ['6228 4804 0256 4890 018', { inputmode: 'numeric', maxlength: 30 }, '6228480402564890018'],
  ['１３９　００００　０００９', { type: 'tel', maxlength: 11 }, '13900000009'],
  ['１２', { type: 'digit', maxlength: 2 }, '12'],
  ['１２。５', { type: 'number', maxlength: 4 }, '12.5'],
  ['5-8', { type: 'number' }, '5'],
  ['李村 3-12', { maxlength: 11 }, '李村 3-12'],
  ['１２。５', {}, '１２。５'],
] as const)('takes "%s" into a field with %o as "%s"', (pasted, props, expected) => {
  document.body.innerHTML = '<div id="app"></div>'
  document.addEventListener('input', cleanNumber, { capture: true })
  const text = ref('')
  createApp(() => h(Field, { ...props, modelValue: text.value, 'onUpdate:modelValue': (value: string) => (text.value = value) })).mount('#app')
  const input = document.querySelector('input')!
  input.value = pasted
  input.dispatchEvent(new Event('input', { bubbles: true }))
  expect([text.value, input.value]).toEqual([expected, expected])
})
