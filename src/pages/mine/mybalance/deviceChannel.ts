import { onScopeDispose } from 'vue'
import { connectSocket } from '@/device/socket'
import { usePage } from '@/kit'
import { me } from '@/store/me'
import { socketAddress } from '@/unreadChannel'

const maxRetries = 10

/** Keeps the WebSocket for the user's irrigation devices open until the page closes. Nothing reads its messages. */
export function useDeviceChannel() {
  const page = usePage()
  let socket: WebSocket | undefined
  /** number of retries since the last connection opened */
  let retries = 0

  function connect() {
    socket = connectSocket(socketAddress('deviceSocket', me.userNum), me.token)
    if (!socket) return connectLater()
    socket.addEventListener('open', () => (retries = 0))
    // Every error is followed by a close event
    socket.addEventListener('close', connectLater)
  }
  function connectLater() {
    if (retries < maxRetries) page.later(3000 * 2 ** retries++, connect)
  }

  connect()
  onScopeDispose(() => socket?.close())
}
