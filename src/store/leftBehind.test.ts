// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { storage } from '@/kit'
import { claimLeftBehind, loseLogin } from './leftBehind'
import { forgetMe, lastPhone, me, updateMe } from './me'

it.each([
  ['is there again for the person who was at it', '1', ['7']],
  ['is not there for the next one', '2', ''],
])('what was picked when the login ran out %s', (_, next, picked) => {
  setActivePinia(createPinia())
  updateMe({ id: '1', token: 'T', phone: '13800000001' })
  storage.set('checktedList', ['7'])
  loseLogin()
  // Pages go on as this person's, though the phone has forgotten them
  expect([me.id, me.token, storage.get('userid'), storage.get('token'), lastPhone()]).toEqual(['1', '', '', '', ''])
  forgetMe()
  expect(claimLeftBehind(next)).toBe(next === '2')
  expect([storage.get('checktedList'), storage.get('leftBy')]).toEqual([picked, ''])
})

it('who signs out takes along who they are, and leaves their number', () => {
  updateMe({ id: '1', token: 'T', phone: '13800000001', realname: '春生', auth: '1', recommended: true })
  forgetMe()
  expect([me.id, me.phone, me.recommended, storage.get('userid'), storage.get('realname'), lastPhone()]).toEqual(['', '', false, '', '', '13800000001'])
})
