// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { storage } from '@/kit'
import { claimLeftBehind, clearForLogin } from './leftBehind'

it.each([
  ['is there again for the person who was at it', '1', ['7']],
  ['is not there for the next one', '2', ''],
])('what was picked when the login ran out %s', (_, next, picked) => {
  setActivePinia(createPinia())
  storage.set('userid', '1')
  storage.set('phone', '13800000001')
  storage.set('checktedList', ['7'])
  clearForLogin()
  expect([storage.get('userid'), storage.get('phone')]).toEqual(['', ''])
  claimLeftBehind(next)
  expect([storage.get('checktedList'), storage.get('leftBy')]).toEqual([picked, ''])
})
