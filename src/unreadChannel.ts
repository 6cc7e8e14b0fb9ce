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

/** The channel on which the server says that something unread has come; it connects again by itself. */
export const unreadChannel = {
  chatWebSocket: undefined as WebSocket | undefined,
  /** the wait before the next connection; it doubles each time up to a minute, and never goes back */
  reconnectInterval: 3000,
  /** connections asked for since the phone last agreed to one */
  reconnectAttempts: 0,
  maxReconnectAttempts: 10,
  /** who listens here hears every later connection too */
  listeners: new Set<Listener>(),
}

export const socketAddress = (channel: string, who: string) =>
  `${config.baseURL.replace('https://', 'wss://').replace('http://', 'ws://')}${channel}/${who}`

const newest = newestOnly()
export async function countUnread() {
  useStore().setUnreadMessages(Number(await newest(queryUnreade({ fromUser: me.id }))) || 0)
}

/** Whether the person has proved who they are. */
export async function loadAuth() {
  const userId = me.id
  if (!userId) return
  const profile = await getUserProfile({ userId })
  updateMe({ auth: profile.sysUser?.identity === '已认证' ? '1' : '0' })
}

let reconnecting: ReturnType<typeof setTimeout> | undefined

/** Opens the channel, and loads what every page counts on. */
export function webSocketConfig() {
  connectUnread()
  void loadStartDictionaries()
  void loadAuth()
}

/** Opens the channel for whoever is signed in now, in place of the one before. */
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
    // Nobody reads the messages of a person who has signed out
    if (who !== (me.token && me.id)) {
      socket.close()
      return
    }
    void countUnread()
    for (const listener of unreadChannel.listeners) listener.message?.(event)
  })
  // An error is always followed by a close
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
