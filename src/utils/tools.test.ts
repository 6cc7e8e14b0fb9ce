// @vitest-environment happy-dom
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { config } from '@/config'
import { connectProcessTheFile, passProcessTheFile } from '@/config/api'
import { onAppEvent } from '@/kit'
import { globalData } from '@/store/globalData'
import { maskPhoneNumber } from './mask'
import { changeImageValue, destroyVoice, fn, formatDateTime, getDistance, getSimpleText, playVoice } from './tools'

describe('times', () => {
  const morning = '2024-03-05 09:07:02'
  it.each([
    [morning, 'yyyy-MM-dd', '2024-03-05'],
    [morning, 'yy-MM', '24-03'],
    [morning, 'MM-dd HH:mm', '03-05 09:07'],
    [morning, 'M月d日 ah:mm', '3月5日 上午9:07'],
    ['2024-12-31 00:30:00', 'h:m A q', '12:30 AM 4'],
    [Date.parse('2024-01-02T13:00:00+08:00'), 'yyyy/M/d h a', '2024/1/2 1 下午'],
  ])('writes %s as %s', (date, pattern, text) => {
    expect(formatDateTime(date, pattern)).toBe(text)
  })
})

describe('distances', () => {
  const degree = (6371000 * Math.PI) / 180
  const north = (metres: number) => getDistance(globalData.location.longitude, globalData.location.latitude + metres / degree)

  it.each([[999.9, '999米'], [1000.1, '1.0公里'], [1234, '1.2公里']])('says %s m', (metres, text) => {
    expect(north(metres)).toBe(text)
  })

  it('says nothing while nobody knows where the person is', () => {
    const { latitude } = globalData.location
    globalData.location.latitude = 0
    expect(getDistance(115, 35)).toBe(false)
    globalData.location.latitude = latitude
  })
})

describe('texts from HTML', () => {
  it.each([
    ['<p>麦子 &amp; 玉米</p>\n<b>&ldquo;好&rdquo;</b>', '麦子&玉米好'],
    ['&#39;&yen;5&#39; &amp;lt;', "'￥5'<"],
    ['&#99999999;', '&#99999999;'],
    ['', ''],
  ])('reads %s', (html, text) => expect(getSimpleText(html)).toBe(text))

  it('finds its pictures', () => {
    expect(fn(`<img src="/a.jpg"><p>x</p><img alt='b' src='/b.png' data-src="/c">`)).toEqual(['/a.jpg', '/b.png'])
  })
})

describe('stored paths', () => {
  const base = config.baseURL1
  it('lose the base of the bucket and get it back', () => {
    expect(changeImageValue([{ url: `${base}/a.jpg` }, { url: `${base}/b.jpg` }])).toBe('/a.jpg,/b.jpg')
    expect(changeImageValue()).toBe('')
    expect(passProcessTheFile([`${base}/a.jpg`, 'https://elsewhere/b.jpg'])).toBe('/a.jpg,')
    expect(connectProcessTheFile('/a.jpg, ,/b.jpg ', 'B')).toEqual(['B/a.jpg', 'B/b.jpg'])
    expect(connectProcessTheFile(null, 'B')).toEqual([])
  })
})

it.each([['13812345678', '138****5678'], ['123456789', '12345****'], ['1234567890123', '12345****0123']])('hides the middle of %s', (phone, masked) => {
  expect(maskPhoneNumber(phone)).toBe(masked)
})

describe('the one voice player', () => {
  const heard: boolean[] = []
  effectScope(true).run(() => onAppEvent('playingStatus', playing => heard.push(playing)))

  beforeEach(() => {
    heard.length = 0
    let paused = true
    vi.spyOn(HTMLMediaElement.prototype, 'paused', 'get').mockImplementation(() => paused)
    vi.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(async function (this: HTMLMediaElement) {
      paused = false
      this.dispatchEvent(new Event('play'))
    })
    vi.spyOn(HTMLMediaElement.prototype, 'pause').mockImplementation(() => void (paused = true))
  })

  it('pauses and resumes the same recording, and gives way to another', () => {
    playVoice('/a.mp3')
    playVoice('/a.mp3')
    expect(heard).toEqual([true])
    playVoice('/a.mp3')
    playVoice('/b.mp3')
    expect(heard).toEqual([true, true, true])
    expect(globalData.voicePath).toBe('/b.mp3')
    destroyVoice()
    expect([globalData.voicePath, globalData.isPlayingVoice]).toEqual(['', false])
  })
})
