// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { config } from '@/config'
import { withServerName } from './stored'

it.each([
  ['the path of a sound', '/voices/a.wav', 'https://b.cn/voices/a.wav'],
  [
    'paths in HTML',
    '<p>水/肥</p><img src="/files/a.svg"><video src="/files/b.mp4"></video>',
    '<p>水/肥</p><img src="https://b.cn/files/a.svg"><video src="https://b.cn/files/b.mp4"></video>',
  ],
  ['only paths', '<img src="https://c.cn/a.svg"><img src="//c.cn/a.svg">', '<img src="https://c.cn/a.svg"><img src="//c.cn/a.svg">'],
  ['nothing if there is no text', null, ''],
])('the name of the app server completes %s', (_, text, full) => {
  config.baseURL = 'https://b.cn/'
  expect(withServerName(text)).toBe(full)
})
