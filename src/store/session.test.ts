// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { storage } from '@/kit'
import { clearIfOtherUser, expireLogin } from './session'
import { forgetMe, lastPhone, me, updateMe } from './me'

it.each([
  ['is kept if the same user logs in again', '1', ['7']],
  ['is deleted if another user logs in', '2', ''],
])('the selection of a user whose login expires %s', (_, next, picked) => {
  setActivePinia(createPinia())
  updateMe({ id: '1', token: 'T', phone: '13800000001' })
  storage.set('checktedList', ['7'])
  expireLogin()
  // Open pages still know the user, but the storage doesn't
  expect([me.id, me.token, storage.get('userid'), storage.get('token'), lastPhone()]).toEqual(['1', '', '', '', ''])
  forgetMe()
  expect(clearIfOtherUser(next)).toBe(next === '2')
  expect([storage.get('checktedList'), storage.get('leftBy')]).toEqual([picked, ''])
})

it('logging out deletes the user\'s data except the phone number', () => {
  updateMe({ id: '1', token: 'T', phone: '13800000001', realname: '春生', auth: '1', recommended: true })
  forgetMe()
  expect([me.id, me.phone, me.recommended, storage.get('userid'), storage.get('realname'), lastPhone()]).toEqual(['', '', false, '', '', '13800000001'])
})
