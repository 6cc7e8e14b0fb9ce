import { onScopeDispose, watch } from 'vue'
import { connectSocket } from '@/device/socket'
import { ChatKind, type ChatMessage } from '@/domain/chat'
import { recordIn } from '@/domain/fields'
import { onHide, onShow, showToast, usePage } from '@/kit'
import { me } from '@/store/me'
import { addUnsent, filesToUpload, forgetRefusals, markRefused, inFlight, readyToSend, removeUnsent, type Unsent } from '@/store/unsentMessages'
import { socketAddress } from '@/unreadChannel'
import { Failed, Refused } from '@/utils/outcome'
import { uploadRequest } from '@/utils/request'

/*
 * The chat's WebSocket, which all pages share.
 *
 * A message stays in `store/unsentMessages` until the server confirms it by sending it back. Every new connection sends all
 * unconfirmed messages again; the server ignores the ids that it knows. A dead connection gives no error, so a timer replaces a
 * connection on which nothing has arrived for a while.
 */

/** How long a new message may stay unconfirmed, and how long a closed connection stays closed, in ms. */
const confirmTime = 4000
/** How long the server may be silent, in ms. Its heartbeat comes more often. */
const silenceTime = 45_000

interface Listener {
  /** the connection is open, for the first time or again after it was lost */
  open?: () => void
  /** a message to the user, or one of their own that the server has confirmed */
  message?: (message: ChatMessage) => void
  /** there is a new official notice */
  notice?: () => void
}

const pages = new Set<Listener & { isVisible: () => boolean }>()
let socket: WebSocket | undefined
let reconnectTimer: ReturnType<typeof setTimeout> | undefined

function connect() {
  disconnect()
  const opened = me.token ? connectSocket(socketAddress('chatWebSocket', me.id), me.token) : undefined
  socket = opened
  if (!opened) return reconnectAfter(confirmTime)
  opened.addEventListener('open', () => {
    if (socket !== opened) return
    sendUnsent()
    for (const page of pages) page.open?.()
  })
  opened.addEventListener('message', ({ data }) => socket === opened && receive(data))
  opened.addEventListener('close', () => {
    if (socket !== opened) return
    disconnect()
    reconnectAfter(confirmTime)
  })
}

function disconnect() {
  clearTimeout(reconnectTimer)
  const old = socket
  socket = undefined
  old?.close()
  // Unconfirmed messages will be sent again over the next connection
  for (const { id } of readyToSend()) inFlight.delete(id)
}

// A connection belongs to one user. The next message or page opens a new one
watch(() => me.id, disconnect, { flush: 'sync' })

/** Restarts the timer that replaces the connection. The new connection is only opened for unsent messages or a visible chat page. */
function reconnectAfter(milliseconds: number) {
  clearTimeout(reconnectTimer)
  reconnectTimer = setTimeout(() => {
    if (readyToSend().length || [...pages].some(page => page.isVisible())) connect()
  }, milliseconds)
}

function receive(data: unknown) {
  // Undefined for the heartbeat and other texts that are no JSON
  const message = recordIn<ChatMessage>(data) as ChatMessage | undefined
  if (data === '通知') {
    for (const page of pages) page.notice?.()
  } else if (message?.refusal) {
    // Refusals also arrive for messages that the user wrote on another phone
    if (markRefused(message.id, message.refusal)) showToast(message.refusal)
  } else if (message) {
    for (const page of pages) page.message?.(message)
    removeUnsent(message.id)
  }
  closeIfUnused()
}

function closeIfUnused() {
  if (readyToSend().length) return
  if (pages.size) reconnectAfter(silenceTime)
  else disconnect()
}

/** Sends all messages that are ready, in their order. If there is no connection, opens one, which then sends them. */
function send(timeToConfirm: number) {
  const messages = readyToSend().filter(message => !inFlight.has(message.id))
  if (!messages.length) return
  if (!socket || socket.readyState > WebSocket.OPEN) return connect()
  if (socket.readyState === WebSocket.CONNECTING) return
  for (const message of messages) {
    // The server adds these fields itself
    socket.send(JSON.stringify({ ...message, sendTime: undefined, fromUser: undefined, avatar: undefined, realname: undefined }))
    inFlight.add(message.id)
  }
  reconnectAfter(timeToConfirm)
}

/** The last upload for each kind of message. The next message of this kind waits for it, so that files arrive in their order. */
const uploads = new Map<ChatKind, Promise<unknown>>()

/** Uploads the message's file, then sends the message with the path of the stored file. */
async function upload(message: Unsent) {
  const { id, type, content, upload: key } = message
  if (inFlight.has(id)) return
  inFlight.add(id)
  const earlier = uploads.get(type)
  let end = () => {}
  uploads.set(type, Promise.all([earlier, new Promise<void>(resolve => (end = resolve))]))
  try {
    const path = await uploadRequest(content, key!)
    await earlier
    // The server needs a moment to make the cover of a new video
    if (type === ChatKind.video) await new Promise(done => setTimeout(done, 800))
    if (removeUnsent(id)) addUnsent({ ...message, content: path, upload: undefined })
  } catch (error) {
    if (error instanceof Refused) removeUnsent(id)
    else setTimeout(sendUnsent, silenceTime)
    throw error
  } finally {
    inFlight.delete(id)
    end()
  }
  send(confirmTime)
}

const uploadAll = () => Promise.all(filesToUpload().map(upload))

/** Sends all unsent messages, for when the network may be back. Errors are ignored. */
export function sendUnsent() {
  send(silenceTime)
  uploadAll().catch(() => {})
}

/** Sends all unsent and refused messages again, because the user has asked for it. Throws if there is no network. */
export async function retryUnsent() {
  forgetRefusals()
  connect()
  if (!socket) throw new Failed('No connection')
  await uploadAll()
}

/** Sends a new message, and repeats that until it arrives, also after its page has closed. Throws if its file can't be uploaded now. */
export async function sendMessage(message: Unsent) {
  addUnsent(message)
  if (message.upload) await upload(message)
  else send(confirmTime)
}

/** Calls the listener for everything that the server sends in the chat. With `closesOnHide` it pauses while another page covers this one. */
export function useChatChannel(listener: Listener, { closesOnHide = false } = {}) {
  const page = { ...listener, isVisible: usePage().isVisible }
  function leave() {
    pages.delete(page)
    closeIfUnused()
  }

  onShow(() => {
    pages.add(page)
    connect()
  })
  if (closesOnHide) onHide(leave)
  onScopeDispose(leave)
}
