import { storage } from '@/kit'
import { connectUnread } from '@/unreadChannel'
import { useUserStore } from './user'

/**
 * Whoever signs out takes along what is theirs, so that the next one starts as if nobody had been here. The phone keeps their number,
 * which the login page offers again, and what is everybody's: dictionaries, the city, where the assistant's ball floats.
 */
export function forgetPerson() {
  storage.remove(
    'realname', 'username', 'userid', 'token', 'alipay', 'zhi', 'recommended', 'avatar', 'auth', 'unsentMessages',
    // What pages leave for one another
    'driving', 'checktedList', 'storage_key', 'raidoVal', 'orderActive', 'location', 'machineryId',
  )
  useUserStore().$patch({ reqData: '', checkRadio: '', isShareUrl: '', orderTab: 0, farmproduceid: '0', farmtitle: '', searchValue: '' })
  // The channel and the unread count are a visitor's from now on
  connectUnread()
}
