import { onClosing } from '../core/closing'
import { send } from '../core/sockets'
import { db, seed } from '../core/village'

declare module '../core/village' {
  interface Village {
    /** user id → unread chat messages */
    unread: Map<string, number>
  }
}

seed('unread', () => new Map())
onClosing(({ user, db }) => void db.unread.delete(user.id))

/** Changes a person's count and tells every phone on which they are signed in. */
export function setUnread(userId: string, count: number) {
  db().unread.set(userId, count)
  send('websocket', userId, 'unread')
}
