// @vitest-environment happy-dom
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { config } from '@/config'
import { connectProcessTheFile, passProcessTheFile } from '@/config/api'
import { onAppEvent } from '@/kit'
import { globalData } from '@/store/globalData'
import { changeImageValue, destroyVoice, formatDateTime, listenToUser, playVoice } from './tools'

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

describe('stored paths', () => {
  const base = config.baseURL1
  it('are turned into full addresses and back', () => {
    expect(changeImageValue([{ url: `${base}/a.jpg` }, { url: 'https://elsewhere/b.jpg' }])).toBe('/a.jpg,https://elsewhere/b.jpg')
    expect(changeImageValue()).toBe('')
    expect(passProcessTheFile([`${base}/a.jpg`, 'https://elsewhere/b.jpg'])).toBe('/a.jpg,')
    expect(connectProcessTheFile('/a.jpg, ,/b.jpg ,blob:c', 'B')).toEqual(['B/a.jpg', 'B/b.jpg', 'blob:c'])
    expect(connectProcessTheFile(null, 'B')).toEqual([])
  })
})

describe('the voice player', () => {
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

  it('pauses and resumes a recording, and replaces it by another one', () => {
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

  it('is silent while the user speaks', () => {
    playVoice('/a.mp3')
    listenToUser(true)
    playVoice('/b.mp3')
    expect([globalData.voicePath, HTMLMediaElement.prototype.paused]).toEqual(['', true])
    listenToUser(false)
    playVoice('/b.mp3')
    expect(HTMLMediaElement.prototype.paused).toBe(false)
  })
})
