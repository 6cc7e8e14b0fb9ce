import { type AppStorage, storage } from '@/kit/storage'
import { drafts } from './drafts'
import { forgetMe, me, updateMe } from './me'
import { useUserStore } from './user'

/** Storage keys of what the user is working on: choices that one page has left for another, and unsent messages. */
const unfinishedKeys: (keyof AppStorage)[] = ['driving', 'checktedList', 'storage_key', 'raidoVal', 'orderActive', 'location', 'machineryId', 'unsentMessages']

/** Storage keys of open payments and refunds. They belong to a user or an order, and stay on the phone whoever logs in. */
const moneyKeys: (keyof AppStorage)[] = ['openPayments', 'refunds']

function clearUnfinished() {
  storage.remove(...unfinishedKeys)
  drafts.clear()
  useUserStore().$patch({ reqData: '', checkRadio: '', isShareUrl: '', orderTab: 0, farmproduceid: '0', farmtitle: '', searchValue: '' })
}

/** Deletes all data of the user from the phone, except open payments. Dictionaries, the chosen city and the like stay. */
export function logOut() {
  forgetMe()
  clearUnfinished()
}

/** Called when the server no longer accepts the token. Clears the storage, but keeps unfinished work in case the same user logs in again. */
export function expireLogin() {
  const userId = me.id || storage.get('leftBy')
  const unfinished = [...unfinishedKeys, ...moneyKeys].map(key => [key, storage.get(key)] as const).filter(([, value]) => value)
  storage.clear()
  updateMe({ token: '' })
  if (userId) storage.set('leftBy', userId)
  for (const [key, value] of unfinished) storage.set(key, value)
}

/** Called at a login: deletes the unfinished work of the previous user if that was somebody else. Returns whether it was. */
export function clearIfOtherUser(userId: string) {
  const previous = me.id || storage.get('leftBy')
  storage.remove('leftBy')
  if (!previous || previous === userId) return false
  clearUnfinished()
  return true
}
