import { watch } from 'vue'
import { queryUnreade } from '@/api/chat'
import { config } from '@/config'
import { connectSocket } from '@/device/socket'
import { inFront } from '@/kit/front'
import { useStore } from '@/store'
import { me } from '@/store/me'
import { loadStartDictionaries } from '@/utils/dictionary'
import { newestOnly } from '@/utils/newest'
import { loadAuth } from '@/utils/realNameGate'
import { isAnswered } from '@/utils/request'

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

/** How long the server may be silent while the app is in front, in ms. There is no heartbeat, so a dead connection is as silent as one without news. */
const longestSilence = 120_000
let reconnecting: ReturnType<typeof setTimeout> | undefined

function reconnectAfter(milliseconds: number, connect: () => void) {
  clearTimeout(reconnecting)
  reconnecting = setTimeout(connect, milliseconds)
}
const replaceIfSilent = () => reconnectAfter(longestSilence, () => inFront.value && connectUnread())

let replacing: ReturnType<typeof setTimeout> | undefined
let replacedAt = 0

/** The connection may have died with a lost answer. But a part of the server may also fail for hours while others answer, so this replaces it only twice a minute. */
function replaceAfterLoss() {
  clearTimeout(replacing)
  replacing = setTimeout(() => {
    if (!inFront.value) return
    replacedAt = Date.now()
    connectUnread()
  }, Math.max(0, replacedAt + 30_000 - Date.now()))
}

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
  clearTimeout(replacing)
  if (!socket) {
    reconnectWebSocket()
    return
  }
  unreadChannel.reconnectAttempts = 0
  socket.addEventListener('open', () => {
    replaceIfSilent()
    void countUnread()
    for (const listener of unreadChannel.listeners) listener.open?.()
  })
  socket.addEventListener('message', event => {
    // The user has logged out, or another one has logged in
    if (who !== (me.token && me.id)) {
      socket.close()
      return
    }
    replaceIfSilent()
    void countUnread()
    for (const listener of unreadChannel.listeners) listener.message?.(event)
  })
  socket.addEventListener('close', () => socket === unreadChannel.chatWebSocket && reconnectWebSocket())
}

/** From now on the connection is replaced when it belongs to another user, or may be dead: after a lost network, and when the user comes back to the app. */
export function keepConnected() {
  watch(() => me.token, connectUnread)
  watch(inFront, isBack => isBack && connectUnread())
  watch(isAnswered, isBack => isBack && replaceAfterLoss())
  addEventListener('online', webSocketConfig)
}

function reconnectWebSocket() {
  if (++unreadChannel.reconnectAttempts > unreadChannel.maxReconnectAttempts) {
    console.info('已达到最大重连次数')
    return
  }
  reconnectAfter(unreadChannel.reconnectInterval, webSocketConfig)
  unreadChannel.reconnectInterval = Math.min(unreadChannel.reconnectInterval * 2, 60_000)
}
