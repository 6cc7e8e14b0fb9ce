import { onScopeDispose } from 'vue'
import { connectSocket } from '@/device/socket'
import type { ChatMessage } from '@/domain/chat'
import { recordIn } from '@/domain/fields'
import { onHide, onShow, storage, usePage } from '@/kit'
import { socketAddress } from '@/unreadChannel'

/** the wait before a connection that was lost under the person's eyes is made again */
const patience = 3000

interface Hears {
  /** also each time after a connection was lost */
  open?: () => void
  message?: (message: ChatMessage) => void
  /** a new official notice */
  notice?: () => void
}

/** A page's own connection for conversations. Every show makes a new one; a covered page keeps its last, unless it says otherwise. */
export function useChatChannel(hears: Hears, { closesOnHide = false } = {}) {
  const page = usePage()
  let socket: WebSocket | undefined

  function close() {
    const gone = socket
    socket = undefined
    gone?.close()
  }

  function connect() {
    close()
    if (!storage.get('userid')) return
    const own = connectSocket(socketAddress('chatWebSocket', storage.get('userid')), storage.get('token'))
    const again = () => page.later(patience, () => socket === own && page.inSight() && connect())
    socket = own
    if (!own) return void again()
    own.addEventListener('open', () => hears.open?.())
    own.addEventListener('close', again)
    own.addEventListener('message', ({ data }) => {
      if (socket !== own) return
      if (data === '通知') return hears.notice?.()
      // The server's heartbeat is none
      const message = recordIn<ChatMessage>(data)
      if (message) hears.message?.(message as ChatMessage)
    })
  }

  onShow(connect)
  if (closesOnHide) onHide(close)
  onScopeDispose(close)

  return {
    /** False when there is no connection: nothing waits for the next one. */
    send(message: ChatMessage) {
      if (!navigator.onLine || socket?.readyState !== WebSocket.OPEN) return false
      socket.send(JSON.stringify(message))
      return true
    },
  }
}
