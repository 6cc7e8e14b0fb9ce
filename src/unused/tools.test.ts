import { describe, expect, it } from 'vitest'
import { globalData } from '@/store/globalData'
import { fn, getDistance, getSimpleText, maskPhoneNumber } from './tools'

describe('getDistance', () => {
  const degree = (6371000 * Math.PI) / 180
  const north = (metres: number) => getDistance(globalData.location.longitude, globalData.location.latitude + metres / degree)

  it.each([[999.9, '999米'], [1000.1, '1.0公里'], [1234, '1.2公里']])('writes %s m', (metres, text) => {
    expect(north(metres)).toBe(text)
  })

  it('returns false if the position of the user is unknown', () => {
    const { latitude } = globalData.location
    globalData.location.latitude = 0
    expect(getDistance(115, 35)).toBe(false)
    globalData.location.latitude = latitude
  })
})

describe('HTML texts', () => {
  it.each([
    ['<p>麦子 &amp; 玉米</p>\n<b>&ldquo;好&rdquo;</b>', '麦子&玉米好'],
    ['&#39;&yen;5&#39; &amp;lt;', "'￥5'<"],
    ['&#99999999;', '&#99999999;'],
    ['', ''],
  ])('turns %s into plain text', (html, text) => expect(getSimpleText(html)).toBe(text))

  it('finds the addresses of pictures', () => {
    expect(fn(`<img src="/a.jpg"><p>x</p><img alt='b' src='/b.png' data-src="/c">`)).toEqual(['/a.jpg', '/b.png'])
  })
})

it.each([['13812345678', '138****5678'], ['123456789', '12345****'], ['1234567890123', '12345****0123']])('masks the phone number %s', (phone, masked) => {
  expect(maskPhoneNumber(phone)).toBe(masked)
})
