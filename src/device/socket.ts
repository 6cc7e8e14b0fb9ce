import { timeOut } from '@/utils/request'

/** Opens a WebSocket. Returns undefined without a network. */
export function connectSocket(url: string, token: string): WebSocket | undefined {
  if (!navigator.onLine) return undefined
  try {
    // The token is sent as the protocol name, which must not be empty
    const socket = new WebSocket(url, token ? [token] : [])
    setTimeout(() => {
      if (socket.readyState === WebSocket.CONNECTING) socket.close()
    }, timeOut)
    return socket
  } catch {
    return undefined
  }
}
