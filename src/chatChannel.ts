import { onScopeDispose } from 'vue'
import { connectSocket } from '@/device/socket'
import { ChatKind, type ChatMessage } from '@/domain/chat'
import { recordIn } from '@/domain/fields'
import { onHide, onShow, showToast, usePage } from '@/kit'
import { me } from '@/store/me'
import { addUnsent, filesToUpload, forgetRefusals, markRefused, onWay, readyToSend, removeUnsent, type Unsent } from '@/store/unsentMessages'
import { socketAddress } from '@/unreadChannel'
import { Failed, Refused } from '@/utils/outcome'
import { uploadRequest } from '@/utils/request'

/*
 * All pages share one connection. It can die without a word, so a message counts as sent when the server has said that it has it:
 * until then it goes out anew with each connection, and the server takes it once, by its id.
 */

/** the wait for the server's word on a new message, and before a lost connection is made again */
const patience = 4000
/** The server's heartbeat comes more often; what has not arrived by then is tried again. */
const longPatience = 45_000

interface Hears {
  /** also each time after a connection was lost */
  open?: () => void
  /** one for the person, or one of their own that the server has now */
  message?: (message: ChatMessage) => void
  /** a new official notice */
  notice?: () => void
}

const pages = new Set<Hears & { inSight: () => boolean }>()
let socket: WebSocket | undefined
/** whose connection it is; somebody else may sign in over an open page */
let speaker = ''
let timer: ReturnType<typeof setTimeout> | undefined

function connect() {
  close()
  speaker = me.id
  const mine = me.token ? connectSocket(socketAddress('chatWebSocket', speaker), me.token) : undefined
  socket = mine
  if (!mine) return connectAfter(patience)
  mine.addEventListener('open', () => {
    sendUnsent()
    for (const page of pages) page.open?.()
  })
  mine.addEventListener('message', ({ data }) => hear(data))
  mine.addEventListener('close', () => {
    if (socket !== mine) return
    close()
    connectAfter(patience)
  })
}

function close() {
  clearTimeout(timer)
  const former = socket
  socket = undefined
  former?.close()
  for (const { id } of readyToSend()) onWay.delete(id)
}

/** Makes a new connection after a while, unless the server is heard before, or nobody needs one by then. */
function connectAfter(wait: number) {
  clearTimeout(timer)
  timer = setTimeout(() => {
    if (readyToSend().length || [...pages].some(one => one.inSight())) connect()
  }, wait)
}

function hear(data: unknown) {
  if (speaker !== me.id) return close()
  // The server's heartbeat is neither a notice nor a message
  const message = recordIn<ChatMessage>(data) as ChatMessage | undefined
  if (data === '通知') {
    for (const page of pages) page.notice?.()
  } else if (message?.refusal) {
    // It may have been written on another phone of the same person
    if (markRefused(message.id, message.refusal)) showToast(message.refusal)
  } else if (message) {
    for (const page of pages) page.message?.(message)
    removeUnsent(message.id)
  }
  rest()
}

/** With nothing left to send, the connection is there for the pages. */
function rest() {
  if (readyToSend().length) return
  if (pages.size) connectAfter(longPatience)
  else close()
}

/** Sends what is ready, in its order; without a connection it sees to one. */
function send(wait: number) {
  const messages = readyToSend().filter(one => !onWay.has(one.id))
  if (!messages.length) return
  if (speaker !== me.id || !socket || socket.readyState > WebSocket.OPEN) return connect()
  if (socket.readyState === WebSocket.CONNECTING) return
  for (const message of messages) {
    // What the server knows by itself does not travel
    socket.send(JSON.stringify({ ...message, sendTime: undefined, fromUser: undefined, avatar: undefined, realname: undefined }))
    onWay.add(message.id)
  }
  connectAfter(wait)
}

/** the uploads so far, by kind */
const lines = new Map<ChatKind, Promise<unknown>>()

/** Uploads the message's file; then it is as new, behind those that were written meanwhile. */
async function upload(message: Unsent) {
  const { id, type } = message
  if (onWay.has(id)) return
  onWay.add(id)
  try {
    const arrives = uploadRequest(message.content, message.upload!)
    const before = lines.get(type)
    lines.set(type, Promise.allSettled([before, arrives]))
    const content = await arrives
    // What was said first arrives first
    await before
    // The server still draws a video's cover
    if (type === ChatKind.video) await new Promise(done => setTimeout(done, 800))
    if (removeUnsent(id)) addUnsent({ ...message, content, upload: undefined })
  } catch (error) {
    if (error instanceof Refused) removeUnsent(id)
    else setTimeout(sendUnsent, longPatience)
    throw error
  } finally {
    onWay.delete(id)
  }
  send(patience)
}

const uploadAll = () => Promise.all(filesToUpload().map(upload))

/** Sends what waits, once there may be a way again. */
export function sendUnsent() {
  send(longPatience)
  uploadAll().catch(() => {})
}

/** The same for a person who does not want to wait any longer, also with what was refused; they hear that there is no network. */
export async function retryUnsent() {
  forgetRefusals()
  connect()
  if (!socket) throw new Failed('No connection')
  await uploadAll()
}

/** Takes a message that has left its input: from here on it arrives, whatever becomes of the page. Tells when its file does not get through at once. */
export async function post(message: Unsent) {
  addUnsent(message)
  if (message.upload) await upload(message)
  else send(patience)
}

/** Lets a page hear what comes for the person. Every show makes a new connection; a covered page goes on hearing, unless it says otherwise. */
export function useChatChannel(hears: Hears, { closesOnHide = false } = {}) {
  const page = { ...hears, inSight: usePage().inSight }
  function leave() {
    pages.delete(page)
    rest()
  }

  onShow(() => {
    pages.add(page)
    connect()
  })
  if (closesOnHide) onHide(leave)
  onScopeDispose(leave)
}
