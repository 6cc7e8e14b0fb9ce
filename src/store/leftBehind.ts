import { storage } from '@/kit/storage'
import { forgetMe, me, updateMe } from './me'
import { useUserStore } from './user'

/** What pages leave for one another, and what has been written and not sent: it belongs to whoever is signed in. */
const keys = ['driving', 'checktedList', 'storage_key', 'raidoVal', 'orderActive', 'location', 'machineryId', 'unsentMessages', 'unsettledPayments']

function forgetLeftBehind() {
  storage.remove(...keys)
  useUserStore().$patch({ reqData: '', checkRadio: '', isShareUrl: '', orderTab: 0, farmproduceid: '0', farmtitle: '', searchValue: '' })
}

/** Whoever signs out takes along what is theirs. What is everybody's stays: dictionaries, the city, where the assistant's ball floats. */
export function signOut() {
  forgetMe()
  forgetLeftBehind()
}

/** The login has run out: it clears the phone, but for what its person was at. They go on with it once they have signed in again. */
export function loseLogin() {
  const left = keys.flatMap(key => (storage.get(key) ? [[key, storage.get(key)] as const] : []))
  const owner = me.id || storage.get('leftBy')
  storage.clear()
  updateMe({ token: '' })
  if (owner) storage.set('leftBy', owner)
  for (const [key, value] of left) storage.set(key, value)
}

/** Somebody has signed in: what somebody else was at is not theirs. Tells whether it was somebody else. */
export function claimLeftBehind(userId: string) {
  const owner = me.id || storage.get('leftBy')
  storage.remove('leftBy')
  if (!owner || owner === userId) return false
  forgetLeftBehind()
  return true
}
