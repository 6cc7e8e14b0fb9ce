import { timeOut } from '@/utils/request'

/** Returns undefined without a network. */
export function connectSocket(url: string, token: string): WebSocket | undefined {
  if (!navigator.onLine) return undefined
  try {
    // Browsers throw on an empty protocol name
    const socket = new WebSocket(url, token ? [token] : [])
    setTimeout(() => {
      if (socket.readyState === WebSocket.CONNECTING) socket.close()
    }, timeOut)
    return socket
  } catch {
    return undefined
  }
}
