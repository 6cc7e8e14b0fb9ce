import { LoginRequired } from '@/kit/outcome'
import { closeAllButTopPage } from '@/kit/overlay'
import type { PageAddress } from '@/kit/pageTable'
import { reLaunch } from '@/kit/stack'
import { type AppStorage, storage } from '@/kit/storage'
import { drafts, forgetUserDrafts } from './drafts'
import { forgetMe, me, storedMe, updateMe } from './me'
import { useUserStore } from './user'

/** Storage keys of what the user is working on: choices that one page has left for another, and unsent messages. */
const unfinishedKeys: (keyof AppStorage)[] = ['driving', 'checktedList', 'storage_key', 'raidoVal', 'orderActive', 'location', 'machineryId', 'unsentMessages']

/** Storage keys of open payments and refunds. They belong to a user or an order, and stay on the phone whoever logs in. */
const moneyKeys: (keyof AppStorage)[] = ['openPayments', 'refunds']

/** The taps that log somebody in or out are numbered. */
let lastTap = 0
/** the newest tap that has changed who is logged in */
let lastChange = 0

/**
 * Call this when the user taps to log in or out, and the returned function once the server has answered. On a weak signal the answers may come in
 * another order than the taps, but the last tap says who is logged in: for an earlier one, the returned function throws then.
 */
export function startLoginChange() {
  const tap = ++lastTap
  return () => {
    if (tap < lastChange) throw new LoginRequired()
    lastChange = tap
  }
}

/** The last user whose login has expired in this window of the browser. Unlike the stored `leftBy`, other windows can't delete it. */
let leftHere = ''
/** The user whose work the pages and drafts of this window hold. */
const owner = () => me.id || leftHere || storage.get('leftBy')

/** Deletes the unfinished work of this window that doesn't belong to the `next` user. */
function clearWindow(next?: string) {
  leftHere = ''
  forgetUserDrafts(next)
  useUserStore().$patch({ reqData: '', checkRadio: '', isShareUrl: '', orderTab: 0, farmproduceid: '0', farmtitle: '', searchValue: '' })
}

function clearUnfinished(next?: string) {
  storage.remove(...unfinishedKeys, 'leftBy')
  clearWindow(next)
}

/** Closes whatever shows data of the previous user, also open questions, whose answers would act in the name of the next one. */
export function restartAt(address: PageAddress) {
  closeAllButTopPage()
  reLaunch(address)
}

/** Somebody else has logged in in another window. All windows share the storage. */
const isStoredByOther = () => !!storedMe().id && !!owner() && storedMe().id !== owner()

/** Goes on with the login that another window has stored since, instead of deleting it. Returns whether there is one. */
export function takeOverLogin() {
  const newest = storedMe()
  if (!newest.token || newest.token === me.token) return false
  // Answers to earlier logins in this window no longer count
  startLoginChange()()
  if (isStoredByOther()) {
    clearWindow(newest.id)
    restartAt('/pages/kbot/pop')
  }
  updateMe(newest)
  return true
}

/**
 * Deletes all data of the user from the phone, except open payments. Dictionaries, the chosen city and the like stay. The app starts again, also if
 * the user has opened other pages before the server has answered.
 */
export function logOut() {
  if (isStoredByOther() && takeOverLogin()) return
  forgetMe()
  clearUnfinished()
  drafts.clear()
  restartAt('/pages/index/index')
}

/** Called when the server no longer accepts the token. Clears the storage, but keeps unfinished work in case the same user logs in again. */
export function expireLogin() {
  leftHere = owner()
  storage.clear(...unfinishedKeys, ...moneyKeys, 'drafts')
  updateMe({ token: '' })
  if (leftHere) storage.set('leftBy', leftHere)
}

/** Called at a login: deletes the unfinished work of the previous user if that was somebody else. Returns whether it was. */
export function clearIfOtherUser(userId: string) {
  const previous = owner()
  storage.remove('leftBy')
  if (!previous || previous === userId) return false
  clearUnfinished(userId)
  return true
}
