// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it } from 'vitest'
import { storage } from '@/kit'
import { draftKey, drafts } from './drafts'
import { clearIfOtherUser, expireLogin, logOut, takeOverLogin } from './session'
import { forgetMe, lastPhone, me, updateMe } from './me'

it.each([
  ['are kept if the same user logs in again', '1', '赵庄', ['1 feedback', '1 post']],
  ['are deleted if another user logs in, who keeps what they have written as a visitor', '2', '', ['2 post']],
])('the selection and the drafts of a user whose login expires %s', (_, next, place, places) => {
  setActivePinia(createPinia())
  updateMe({ id: '1', token: 'T', phone: '13800000001' })
  storage.set('location', '赵庄')
  drafts.clear()
  drafts.set(draftKey('feedback'), '收割机太慢')
  expireLogin()
  // Open pages still know the user, but the storage doesn't
  expect([me.id, me.token, storage.get('userid'), storage.get('token'), lastPhone()]).toEqual(['1', '', '', '', ''])
  forgetMe()
  drafts.set(draftKey('post'), '下雨了')
  expect(clearIfOtherUser(next)).toBe(next === '2')
  updateMe({ id: next })
  expect([storage.get('location'), storage.get('leftBy'), [...drafts.keys()]]).toEqual([place, '', places])
})

it('logging out deletes the user\'s data and all drafts, except the phone number', () => {
  setActivePinia(createPinia())
  updateMe({ id: '1', token: 'T', phone: '13800000001', realname: '春生', auth: '1', recommended: true })
  drafts.set(draftKey('feedback'), '收割机太慢')
  logOut()
  expect([drafts.size, me.id, me.phone, me.recommended, storage.get('userid'), storage.get('realname'), lastPhone()]).toEqual([0, '', '', false, '', '', '13800000001'])
})

describe('when somebody has logged in in another window of the browser', () => {
  const logInElsewhere = (id: string) => {
    storage.set('userid', id)
    storage.set('token', 'new')
    storage.set('location', '赵庄')
  }
  beforeEach(() => {
    setActivePinia(createPinia())
    storage.clear()
    drafts.clear()
    updateMe({ id: '1', token: 'T' })
    expect(takeOverLogin()).toBe(false)
  })

  it.each([
    ['the same user goes on', '1', ['1 feedback', '1 post']],
    ['another user sees nothing of the former one', '2', ['2 post']],
  ])('%s, also if the former login has expired and the login page was closed', (_, id, places) => {
    drafts.set(draftKey('feedback'), '收割机太慢')
    expireLogin()
    forgetMe()
    drafts.set(draftKey('post'), '下雨了')
    logInElsewhere(id)
    expect(takeOverLogin()).toBe(true)
    expect([me.id, me.token, [...drafts.keys()]]).toEqual([id, 'new', places])
  })

  it.each([
    ['logs the same user out', '1', '', ''],
    ['keeps the login of another user', '2', '2', '赵庄'],
  ])('a logout in this window %s', (_, id, left, place) => {
    logInElsewhere(id)
    logOut()
    expect([me.id, storage.get('userid'), storage.get('location')]).toEqual([left, left, place])
  })
})
