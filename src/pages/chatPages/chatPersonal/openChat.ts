import { onScopeDispose, type Ref } from 'vue'
import { inWindows, resetWindows } from '@/api/chat'
import { onShow, usePage } from '@/kit'
import { me } from '@/store/me'
import { countUnread } from '@/unreadChannel'

/** The last request. The next one waits for it: if it overtook it, the server would take a closed chat for open, and count nothing in it as unread. */
let last: Promise<unknown> = Promise.resolve()
const inTurn = (tell: () => Promise<unknown>) => void (last = last.then(tell).catch(() => {}))

/** Tells the server that the user is reading this chat, or else it counts new messages as unread. The returned function says so again, for a new connection or partner. */
export function useOpenChat(toUser: Ref<string>) {
  const { isVisible, later } = usePage()

  function markAsOpen() {
    if (!isVisible()) return
    const partner = toUser.value
    inTurn(async () => {
      await inWindows({ toUser: partner })
      // The user may be back on a page that has loaded the old count
      if (!isVisible()) void countUnread()
    })
  }

  // Later, because a chat that was on top of this one first has to say that it has closed
  onShow(() => void later(0, markAsOpen))
  onScopeDispose(() => inTurn(async () => me.id && resetWindows()))
  return markAsOpen
}
