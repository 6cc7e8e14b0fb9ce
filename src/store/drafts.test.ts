// @vitest-environment happy-dom
import { beforeEach, expect, it } from 'vitest'
import { nextTick } from 'vue'
import { storage } from '@/kit/storage'
import { draftKey, drafts } from './drafts'
import { updateMe } from './me'

beforeEach(async () => {
  updateMe({ id: '1' })
  drafts.clear()
  await nextTick()
})

/** What another window of the browser does with the stored drafts. */
function changeElsewhere(change: (all: Map<string, string>) => void) {
  const all = new Map(storage.get('drafts') || [])
  change(all)
  storage.set('drafts', [...all])
  window.dispatchEvent(new StorageEvent('storage', { key: 'drafts' }))
}

it('drafts are stored, except numbers of papers and what a visitor has written', async () => {
  drafts.set(draftKey('post'), '下雨了')
  drafts.set(draftKey('papers: bank card'), '6222')
  drafts.set(draftKey('land', ''), '出租旱地')
  await nextTick()
  expect(storage.get('drafts')).toEqual([['1 post', '下雨了']])
  expect(drafts.size).toBe(3)
})

it('what one window has sent, the others neither offer nor store again, and each keeps what it has written itself', async () => {
  drafts.set(draftKey('post'), '下雨了')
  drafts.set(draftKey('papers: bank card'), '6222')
  await nextTick()
  changeElsewhere(all => {
    all.delete('1 post')
    all.set('1 land', '出租旱地')
  })
  expect([...drafts.keys()]).toEqual(['1 papers: bank card', '1 land'])

  // Not yet stored here while the other window sends its form
  drafts.set(draftKey('feedback'), '收割机太慢')
  changeElsewhere(all => all.delete('1 land'))
  await nextTick()
  expect(storage.get('drafts')).toEqual([['1 feedback', '收割机太慢']])
})
