// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { copy } from './system'

it.each([
  ['is missing', undefined],
  ['refuses', { writeText: () => Promise.reject(new DOMException('', 'NotAllowedError')) }],
])('a text is copied the old way if the clipboard %s', async (_, clipboard) => {
  let selected = ''
  vi.stubGlobal('navigator', { ...navigator, userAgent: '', clipboard })
  document.execCommand = () => {
    selected = document.querySelector('textarea')!.value
    return true
  }
  expect(await copy('SF7355')).toBe(true)
  expect(selected).toBe('SF7355')
  expect(document.querySelector('textarea')).toBeNull()
})
