import { onScopeDispose } from 'vue'
import { connectSocket } from '@/device/socket'
import { usePage } from '@/kit'
import { me } from '@/store/me'
import { socketAddress } from '@/unreadChannel'

const mostAttempts = 10

/** Keeps the channel of the person's devices open as long as the page lives. */
export function useDeviceChannel() {
  const page = usePage()
  let socket: WebSocket | undefined
  /** connections asked for again since one has opened */
  let attempts = 0

  function connect() {
    socket = connectSocket(socketAddress('deviceSocket', me.userNum), me.token)
    if (!socket) return connectLater()
    socket.addEventListener('open', () => (attempts = 0))
    // An error is always followed by a close
    socket.addEventListener('close', connectLater)
  }
  function connectLater() {
    if (attempts < mostAttempts) page.later(3000 * 2 ** attempts++, connect)
  }

  connect()
  onScopeDispose(() => socket?.close())
}
