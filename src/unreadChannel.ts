import { queryUnreade } from '@/api/chat'
import { getUserProfile } from '@/api/user'
import { config } from '@/config'
import { connectSocket } from '@/device/socket'
import { useStore } from '@/store'
import { me, updateMe } from '@/store/me'
import { loadStartDictionaries } from '@/utils/dictionary'
import { newestOnly } from '@/utils/newest'

interface Listener {
  open?: () => void
  message?: (event: MessageEvent) => void
}

/** WebSocket on which the server reports unread messages. It reconnects by itself. */
export const unreadChannel = {
  chatWebSocket: undefined as WebSocket | undefined,
  /** time before the next attempt; it doubles with each attempt, up to a minute, and is never reset */
  reconnectInterval: 3000,
  /** attempts in a row in which not even a socket could be created, for example offline */
  reconnectAttempts: 0,
  maxReconnectAttempts: 10,
  /** called for every connection, also later ones */
  listeners: new Set<Listener>(),
}

export const socketAddress = (channel: string, who: string) =>
  `${config.baseURL.replace('https://', 'wss://').replace('http://', 'ws://')}${channel}/${who}`

const newest = newestOnly()
export async function countUnread() {
  // A visitor has no messages, and the server might answer that a login is needed
  const count = me.id ? queryUnreade({ fromUser: me.id }) : Promise.resolve(0)
  useStore().setUnreadMessages(Number(await newest<unknown>(count)) || 0)
}

/** Loads whether the user's real name is verified. */
export async function loadAuth() {
  const userId = me.id
  if (!userId) return
  const profile = await getUserProfile({ userId })
  updateMe({ auth: profile.sysUser?.identity === '已认证' ? '1' : '0' })
}

let reconnecting: ReturnType<typeof setTimeout> | undefined

/** Opens the connection, and loads data that all pages need. */
export function webSocketConfig() {
  connectUnread()
  void loadStartDictionaries()
  void loadAuth()
}

/** Replaces the connection with one for the current user. */
export function connectUnread() {
  const former = unreadChannel.chatWebSocket
  const who = me.token && me.id
  const socket = connectSocket(socketAddress('websocket', who), me.token)
  unreadChannel.chatWebSocket = socket
  former?.close()
  clearTimeout(reconnecting)
  if (!socket) {
    reconnectWebSocket()
    return
  }
  unreadChannel.reconnectAttempts = 0
  socket.addEventListener('open', () => {
    void countUnread()
    for (const listener of unreadChannel.listeners) listener.open?.()
  })
  socket.addEventListener('message', event => {
    // The user has logged out, or another one has logged in
    if (who !== (me.token && me.id)) {
      socket.close()
      return
    }
    void countUnread()
    for (const listener of unreadChannel.listeners) listener.message?.(event)
  })
  socket.addEventListener('close', () => socket === unreadChannel.chatWebSocket && reconnectWebSocket())
}

function reconnectWebSocket() {
  if (++unreadChannel.reconnectAttempts > unreadChannel.maxReconnectAttempts) {
    console.info('已达到最大重连次数')
    return
  }
  reconnecting = setTimeout(webSocketConfig, unreadChannel.reconnectInterval)
  unreadChannel.reconnectInterval = Math.min(unreadChannel.reconnectInterval * 2, 60_000)
}
