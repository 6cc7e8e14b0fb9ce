import { timeOut } from '@/utils/request'

/** Asks the phone for a connection; without a network it refuses at once. */
export function connectSocket(url: string, token: string): WebSocket | undefined {
  if (!navigator.onLine) return undefined
  try {
    // A browser takes no empty protocol
    const socket = new WebSocket(url, token ? [token] : [])
    setTimeout(() => {
      if (socket.readyState === WebSocket.CONNECTING) socket.close()
    }, timeOut)
    return socket
  } catch {
    return undefined
  }
}
