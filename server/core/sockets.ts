import type { Server } from 'node:http'
import { WebSocketServer, type WebSocket } from 'ws'
import { recordIn } from '../../src/domain/fields'
import { longestText } from '../../src/domain/limits'
import { logErrors } from './logErrors'
import { withAnsweredFields, withTakenFields } from './protocol'
import { db } from './database'

/** First part of a socket's path. The second part is the user's id (for `deviceSocket`: the user's number). */
export type Channel = 'websocket' | 'chatWebSocket' | 'deviceSocket'

type MessageListener = (message: object, who: string) => void
/** `unresponsiveSince`: since when the phone no longer answered pings, so later messages may be lost */
type DisconnectListener = (who: string, unresponsiveSince?: number) => void

const pingInterval = 20_000

/** in bytes: room for a chat message that quotes another one */
const maxFrameSize = 20 * longestText

const openSockets = new Map<string, Set<WebSocket>>()
const messageListeners = new Map<Channel, MessageListener>()

/** Sends a text, or a record as JSON, to every socket that a user has open on a channel. */
export function send(channel: Channel, who: string, message: string | object) {
  const text = typeof message === 'string' ? message : JSON.stringify(withAnsweredFields(`SOCKET ${channel}`, message))
  for (const socket of openSockets.get(`${channel}/${who}`) ?? []) socket.send(text)
}

/** Calls the listener for every record that a user sends on a channel. */
export function onMessage(channel: Channel, listener: MessageListener) {
  if (messageListeners.has(channel)) throw new Error(`Two listeners on ${channel}`)
  messageListeners.set(channel, listener)
}

function receive(channel: Channel, text: string, who: string) {
  const message = recordIn(text)
  if (message) messageListeners.get(channel)?.(withTakenFields(`SOCKET ${channel}`, message), who)
}

const disconnectListeners = new Map<Channel, DisconnectListener>()

/** Calls the listener when a user's last socket on a channel has closed. */
export const onLastDisconnect = (channel: Channel, listener: DisconnectListener) => void disconnectListeners.set(channel, listener)

const allowed = (channel: string, who: string, token: string) => {
  const user = db().users.find(one => one.id === db().tokens.get(token))
  if (!who) return channel === 'websocket'
  return who === (channel === 'deviceSocket' ? user?.userNum : user?.id)
}

/**
 * Closes the socket once the phone stops answering pings, as a lost connection gives no other sign.
 * Returns a function that tells since when the phone hasn't answered.
 */
function pingRegularly(socket: WebSocket, channel: string) {
  let answered = Date.now()
  const isDead = () => Date.now() - answered > 1.5 * pingInterval
  const timer = setInterval(() => {
    if (isDead()) return socket.terminate()
    socket.ping()
    // A page can't see pings, so the chat gets a text by which it notices a lost connection
    if (channel === 'chatWebSocket') socket.send('#q*l*m#')
  }, pingInterval)
  socket.on('pong', () => (answered = Date.now()))
  socket.on('close', () => clearInterval(timer))
  return () => (isDead() ? answered : undefined)
}

export function serveSockets(server: Server) {
  // Synchronous events are off so that a client that sends a thousand messages doesn't block the others
  const sockets = new WebSocketServer({ noServer: true, maxPayload: maxFrameSize, allowSynchronousEvents: false })
  server.on('upgrade', (request, stream, head) => logErrors('Opening a socket', () => {
    const [, channel = '', who = ''] = /^\/(websocket|chatWebSocket|deviceSocket)\/([^/?]*)/.exec(request.url ?? '') ?? []
    const token = request.headers['sec-websocket-protocol'] ?? ''
    // Vite's hot reload has its own upgrade listener
    if (token.startsWith('vite-') && server.listenerCount('upgrade') > 1) return
    if (!channel || !allowed(channel, who, token)) {
      // The client may have closed the connection already
      stream.on('error', () => stream.destroy())
      stream.end(`HTTP/1.1 ${channel ? '401 Unauthorized' : '404 Not Found'}\r\nConnection: close\r\n\r\n`)
      return
    }
    sockets.handleUpgrade(request, stream, head, socket => {
      const key = `${channel}/${who}`
      const userSockets = openSockets.get(key) ?? new Set()
      openSockets.set(key, userSockets.add(socket))
      socket.on('message', data => logErrors(key, () => receive(channel as Channel, String(data), who)))
      const unresponsiveSince = pingRegularly(socket, channel)
      socket.on('close', () => {
        userSockets.delete(socket)
        if (!userSockets.size) logErrors(key, () => disconnectListeners.get(channel as Channel)?.(who, unresponsiveSince()))
      })
      socket.on('error', () => socket.terminate())
    })
  }))
}

/** Closes the sockets of one login, or all sockets, as a lost network does. */
export function dropSockets(token?: string) {
  for (const sockets of openSockets.values()) {
    for (const socket of sockets) if (token === undefined || socket.protocol === token) socket.terminate()
  }
}
