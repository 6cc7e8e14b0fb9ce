// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { storage } from '@/kit'
import { draftKey, drafts } from './drafts'
import { clearIfOtherUser, expireLogin, logOut } from './session'
import { forgetMe, lastPhone, me, updateMe } from './me'

it.each([
  ['are kept if the same user logs in again', '1', '赵庄', 1],
  ['are deleted if another user logs in', '2', '', 0],
])('the selection and the drafts of a user whose login expires %s', (_, next, place, draftCount) => {
  setActivePinia(createPinia())
  updateMe({ id: '1', token: 'T', phone: '13800000001' })
  storage.set('location', '赵庄')
  drafts.clear()
  drafts.set(draftKey('feedback'), '收割机太慢')
  expireLogin()
  // Open pages still know the user, but the storage doesn't
  expect([me.id, me.token, storage.get('userid'), storage.get('token'), lastPhone()]).toEqual(['1', '', '', '', ''])
  forgetMe()
  expect(clearIfOtherUser(next)).toBe(next === '2')
  expect([storage.get('location'), storage.get('leftBy'), drafts.size]).toEqual([place, '', draftCount])
})

it('logging out deletes the user\'s data and all drafts, except the phone number', () => {
  setActivePinia(createPinia())
  updateMe({ id: '1', token: 'T', phone: '13800000001', realname: '春生', auth: '1', recommended: true })
  drafts.set(draftKey('feedback'), '收割机太慢')
  logOut()
  expect([drafts.size, me.id, me.phone, me.recommended, storage.get('userid'), storage.get('realname'), lastPhone()]).toEqual([0, '', '', false, '', '', '13800000001'])
})
