import { storage } from '@/kit'
import { connectUnread } from '@/unreadChannel'
import { forgetLeftBehind } from './leftBehind'

/**
 * Whoever signs out takes along what is theirs, so that the next one starts as if nobody had been here. The phone keeps their number,
 * which the login page offers again, and what is everybody's: dictionaries, the city, where the assistant's ball floats.
 */
export function forgetPerson() {
  storage.remove('realname', 'username', 'userid', 'token', 'alipay', 'zhi', 'recommended', 'avatar', 'auth')
  forgetLeftBehind()
  // The channel and the unread count are a visitor's from now on
  connectUnread()
}
