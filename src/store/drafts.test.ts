// @vitest-environment happy-dom
import { beforeEach, expect, it } from 'vitest'
import { storage } from '@/kit/storage'
import { draftKey, drafts, setDraft } from './drafts'
import { forgetMe, updateMe } from './me'

const stored = () => storage.get('drafts')

beforeEach(() => {
  storage.clear()
  drafts.clear()
  updateMe({ id: '1' })
})

it('drafts are stored, except numbers of papers and what a visitor has written, until the visitor logs in', () => {
  setDraft(draftKey('post'), '下雨了')
  setDraft(draftKey('papers: bank card'), '6222')
  forgetMe()
  setDraft(draftKey('land'), '出租旱地')
  expect([...drafts.keys()]).toEqual(['1 post', '1 papers: bank card', ' land'])
  expect(stored()).toEqual([['1 post', '下雨了']])
  updateMe({ id: '1' })
  expect(stored()).toEqual([['1 post', '下雨了'], ['1 land', '出租旱地']])
})

it('what one window has sent or written, the others know', () => {
  setDraft(draftKey('post'), '下雨了')
  setDraft(draftKey('papers: bank card'), '6222')
  storage.set('drafts', [['1 land', '出租旱地']])
  window.dispatchEvent(new StorageEvent('storage', { key: 'drafts' }))
  expect([...drafts]).toEqual([['1 papers: bank card', '6222'], ['1 land', '出租旱地']])
})

it('after a logout in another window, nothing that its user still types here is stored', () => {
  storage.remove('userid')
  setDraft(draftKey('post'), '下雨了')
  expect(stored()).toEqual([])
})
