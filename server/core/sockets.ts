import type { Server } from 'node:http'
import { WebSocketServer, type WebSocket } from 'ws'
import { longestText } from '../../src/domain/limits'
import { withstand } from './faults'
import { db } from './village'

/** The three channels; the rest of the path is the user's id (for devices: the user's number). */
export type Channel = 'websocket' | 'chatWebSocket' | 'deviceSocket'

type Listener = (text: string, who: string) => void
/** `deafSince`: the phone had stopped answering, and may have heard nothing since */
type Goodbye = (who: string, deafSince?: number) => void

/** how often the server makes sure that a phone is still there */
const beat = 20_000

/** in bytes: a message with the one that it answers */
const longestFrame = 20 * longestText

const open = new Map<string, Set<WebSocket>>()
const listeners = new Map<Channel, Listener>()

/** Sends a frame to every socket that a person has open on a channel. */
export function send(channel: Channel, who: string, text: string) {
  for (const socket of open.get(`${channel}/${who}`) ?? []) socket.send(text)
}

/** Hears what people send on a channel. */
export function onFrame(channel: Channel, listener: Listener) {
  if (listeners.has(channel)) throw new Error(`Two listeners on ${channel}`)
  listeners.set(channel, listener)
}

const goodbyes = new Map<Channel, Goodbye>()

/** Hears when somebody's last connection on a channel has ended. */
export const onGone = (channel: Channel, listener: Goodbye) => void goodbyes.set(channel, listener)

const allowed = (channel: string, who: string, token: string) => {
  const user = db().users.find(one => one.id === db().tokens.get(token))
  if (!who) return channel === 'websocket'
  return who === (channel === 'deviceSocket' ? user?.userNum : user?.id)
}

/** A connection can die without a word: it is ended when the phone stops answering. Tells since when it has not. */
function watch(socket: WebSocket, channel: string) {
  let answered = Date.now()
  const isDead = () => Date.now() - answered > 1.5 * beat
  const timer = setInterval(() => {
    if (isDead()) return socket.terminate()
    socket.ping()
    // The page does not see a ping, and has to notice a dead connection too
    if (channel === 'chatWebSocket') socket.send('#q*l*m#')
  }, beat)
  socket.on('pong', () => (answered = Date.now()))
  socket.on('close', () => clearInterval(timer))
  return () => (isDead() ? answered : undefined)
}

export function serveSockets(server: Server) {
  // Whoever sends a thousand frames at once lets others have their turn in between
  const sockets = new WebSocketServer({ noServer: true, maxPayload: longestFrame, allowSynchronousEvents: false })
  server.on('upgrade', (request, stream, head) => withstand('A channel opens', () => {
    const [, channel = '', who = ''] = /^\/(websocket|chatWebSocket|deviceSocket)\/([^/?]*)/.exec(request.url ?? '') ?? []
    const token = request.headers['sec-websocket-protocol'] ?? ''
    // The hot reload of the development server has a listener of its own
    if (token.startsWith('vite-') && server.listenerCount('upgrade') > 1) return
    if (!channel || !allowed(channel, who, token)) {
      // Whoever was refused may have hung up already
      stream.on('error', () => stream.destroy())
      stream.end(`HTTP/1.1 ${channel ? '401 Unauthorized' : '404 Not Found'}\r\nConnection: close\r\n\r\n`)
      return
    }
    sockets.handleUpgrade(request, stream, head, socket => {
      const key = `${channel}/${who}`
      const mine = open.get(key) ?? new Set()
      open.set(key, mine.add(socket))
      socket.on('message', data => withstand(key, () => listeners.get(channel as Channel)?.(String(data), who)))
      const deafSince = watch(socket, channel)
      socket.on('close', () => {
        mine.delete(socket)
        if (!mine.size) withstand(key, () => goodbyes.get(channel as Channel)?.(who, deafSince()))
      })
      socket.on('error', () => socket.terminate())
    })
  }))
}

/** Cuts every connection, as a lost network does, or all that one login has opened. */
export function dropSockets(token?: string) {
  for (const sockets of open.values()) {
    for (const socket of sockets) if (token === undefined || socket.protocol === token) socket.terminate()
  }
}
