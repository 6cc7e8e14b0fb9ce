import { closeAllButTopPage } from '@/kit/overlay'
import { reLaunch } from '@/kit/stack'
import { type AppStorage, storage } from '@/kit/storage'
import { drafts } from './drafts'
import { forgetMe, me, storedMe, updateMe } from './me'
import { useUserStore } from './user'

/** Storage keys of what the user is working on: choices that one page has left for another, and unsent messages. */
const unfinishedKeys: (keyof AppStorage)[] = ['driving', 'checktedList', 'storage_key', 'raidoVal', 'orderActive', 'location', 'machineryId', 'unsentMessages']

/** Storage keys of open payments and refunds. They belong to a user or an order, and stay on the phone whoever logs in. */
const moneyKeys: (keyof AppStorage)[] = ['openPayments', 'refunds']

/** The last user whose login has expired in this window of the browser. Unlike the stored `leftBy`, other windows can't delete it. */
let leftHere = ''
/** The user whose work the pages and drafts of this window hold. */
const owner = () => me.id || leftHere || storage.get('leftBy')

/** Deletes the unfinished work that only this window knows. */
function clearWindow() {
  leftHere = ''
  drafts.clear()
  useUserStore().$patch({ reqData: '', checkRadio: '', isShareUrl: '', orderTab: 0, farmproduceid: '0', farmtitle: '', searchValue: '' })
}

function clearUnfinished() {
  storage.remove(...unfinishedKeys)
  clearWindow()
}

/** Somebody else has logged in in another window. All windows share the storage. */
const isStoredByOther = () => !!storedMe().id && !!owner() && storedMe().id !== owner()

/** Goes on with the login that another window has stored since, instead of deleting it. Returns whether there is one. */
export function takeOverLogin() {
  const newest = storedMe()
  if (!newest.token || newest.token === me.token) return false
  if (isStoredByOther()) {
    clearWindow()
    // Also closes open questions, whose answers would act in the name of the new user
    closeAllButTopPage()
    reLaunch('/pages/kbot/pop')
  }
  updateMe(newest)
  return true
}

/** Deletes all data of the user from the phone, except open payments. Dictionaries, the chosen city and the like stay. */
export function logOut() {
  if (isStoredByOther() && takeOverLogin()) return
  forgetMe()
  clearUnfinished()
}

/** Called when the server no longer accepts the token. Clears the storage, but keeps unfinished work in case the same user logs in again. */
export function expireLogin() {
  leftHere = owner()
  const unfinished = [...unfinishedKeys, ...moneyKeys].map(key => [key, storage.get(key)] as const).filter(([, value]) => value)
  storage.clear()
  updateMe({ token: '' })
  if (leftHere) storage.set('leftBy', leftHere)
  for (const [key, value] of unfinished) storage.set(key, value)
}

/** Called at a login: deletes the unfinished work of the previous user if that was somebody else. Returns whether it was. */
export function clearIfOtherUser(userId: string) {
  const previous = owner()
  storage.remove('leftBy')
  if (!previous || previous === userId) return false
  // What was written after that user had left the login page belongs to the new one, as after a logout
  const ofVisitor = [...drafts].filter(([key]) => key.startsWith(' '))
  clearUnfinished()
  for (const [key, text] of ofVisitor) drafts.set(key, text)
  return true
}
