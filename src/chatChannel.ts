import { onScopeDispose, reactive, shallowRef } from 'vue'
import { connectSocket } from '@/device/socket'
import { ChatKind, type ChatMessage } from '@/domain/chat'
import { recordIn } from '@/domain/fields'
import { onHide, onShow, storage, usePage } from '@/kit'
import { me } from '@/store/me'
import { socketAddress } from '@/unreadChannel'
import { Failed, Refused } from '@/utils/outcome'
import { type FileKey, timeOut, uploadRequest } from '@/utils/request'

/** the waits before a lost connection is made again, and before a file goes up again that has not arrived */
const patience = 3000
const filePatience = 30_000

interface Hears {
  /** also each time after a connection was lost */
  open?: () => void
  message?: (message: ChatMessage) => void
  /** a new official notice */
  notice?: () => void
  /** a message of the person's own has left the phone */
  sent?: (message: ChatMessage) => void
}

/** A message that has left its input and not yet the phone. */
export interface Unsent extends ChatMessage {
  /** the content is still a file of this phone: what it is to the server */
  upload?: FileKey
}

/** The oldest first. They outlive the page on which they were written; all but files outlive the run, too. */
export const unsent = shallowRef<Unsent[]>(storage.get('unsentMessages') || [])
/** ids of those whose files are on their way to the server */
export const uploading = reactive(new Set<string>())

const own = () => unsent.value.filter(one => one.fromUser === me.id)
const ready = () => own().filter(one => !one.upload)

function keep(messages: Unsent[]) {
  unsent.value = messages
  storage.set('unsentMessages', ready())
}

const pages = new Set<Hears & { inSight: () => boolean }>()
let socket: WebSocket | undefined
/** whose connection it is; somebody else may sign in over an open page */
let speaker = ''
let retry: ReturnType<typeof setTimeout> | undefined
/** what has gone out last, and may be lost with its connection */
let onWay: { message: ChatMessage; by: WebSocket; at: number }[] = []

function close() {
  const gone = socket
  socket = undefined
  gone?.close()
}

/** All pages share one connection. */
function connect() {
  clearTimeout(retry)
  const former = socket
  const who = me.id
  const mine = who ? connectSocket(socketAddress('chatWebSocket', who), me.token) : undefined
  socket = mine
  speaker = who
  if (!mine) {
    former?.close()
    if (who) connectLater()
    return
  }
  mine.addEventListener('open', () => {
    // Not before: whom the server does not see sits in no talk
    former?.close()
    sendUnsent()
    for (const page of pages) page.open?.()
  })
  mine.addEventListener('close', ({ wasClean }) => {
    former?.close()
    // The server takes a message only once, by its id
    const lost = wasClean ? [] : onWay.filter(one => one.by === mine && Date.now() - one.at < timeOut).map(one => one.message)
    if (lost.length) keep([...lost, ...unsent.value])
    if (socket === mine) connectLater()
    else if (lost.length) sendReady()
  })
  mine.addEventListener('message', ({ data }) => {
    if (who !== me.id) return mine.close()
    // The server's heartbeat is neither
    const message = data === '通知' ? undefined : recordIn<ChatMessage>(data)
    for (const page of pages) {
      if (data === '通知') page.notice?.()
      else if (message) page.message?.(message as ChatMessage)
    }
  })
}

function connectLater() {
  clearTimeout(retry)
  retry = setTimeout(() => {
    if (ready().length || [...pages].some(one => one.inSight())) connect()
  }, patience)
}

/** Sends what is ready, in its order; without a connection it sees to one. */
function sendReady() {
  const messages = ready()
  const isMine = speaker === me.id
  if (!messages.length || (isMine && socket?.readyState === WebSocket.CONNECTING)) return
  if (!isMine || !navigator.onLine || socket?.readyState !== WebSocket.OPEN) return connect()
  onWay = onWay.filter(one => Date.now() - one.at < timeOut)
  for (const message of messages) {
    // What the server knows by itself does not travel
    socket.send(JSON.stringify({ ...message, sendTime: undefined, fromUser: undefined, avatar: undefined, realname: undefined }))
    onWay.push({ message, by: socket, at: Date.now() })
  }
  keep(unsent.value.filter(one => !messages.includes(one)))
  for (const page of pages) for (const message of messages) page.sent?.(message)
  if (!pages.size) close()
}

/** the uploads so far, by kind */
const lines = new Map<ChatKind, Promise<unknown>>()

/** Uploads the message's file; then it is as new, behind those that went out meanwhile. */
async function upload(message: Unsent) {
  const { id, type } = message
  if (uploading.has(id)) return
  uploading.add(id)
  try {
    const arrives = uploadRequest(message.content, message.upload!)
    const before = lines.get(type)
    lines.set(type, Promise.allSettled([before, arrives]))
    const content = await arrives
    // What was said first arrives first
    await before
    // The server still draws a video's cover
    if (type === ChatKind.video) await new Promise(done => setTimeout(done, 800))
    if (withdraw(id)) keep([...unsent.value, { ...message, content, upload: undefined }])
  } catch (error) {
    if (error instanceof Refused) withdraw(id)
    else setTimeout(sendUnsent, filePatience)
    throw error
  } finally {
    uploading.delete(id)
  }
  sendReady()
}

const uploadAll = () => Promise.all(own().filter(one => one.upload).map(upload))

/** Sends what waits, once there may be a way again. */
export function sendUnsent() {
  sendReady()
  uploadAll().catch(() => {})
}

/** The same for a person who does not want to wait any longer; they hear that there is no network. */
export async function retryUnsent() {
  connect()
  if (!socket) throw new Failed('No connection')
  await uploadAll()
}

/** Takes a message that has left its input: from here on it arrives, whatever becomes of the page. Tells when its file does not get through at once. */
export async function post(message: Unsent) {
  keep([...unsent.value, message])
  if (message.upload) await upload(message)
  else sendReady()
}

/** Takes a message back that has not left yet; says whether it was still there. */
export function withdraw(id: string) {
  const rest = unsent.value.filter(one => one.id !== id)
  const isThere = rest.length < unsent.value.length
  keep(rest)
  return isThere
}

/** Lets a page hear what comes for the person. Every show makes a new connection; a covered page goes on hearing, unless it says otherwise. */
export function useChatChannel(hears: Hears, { closesOnHide = false } = {}) {
  const page = { ...hears, inSight: usePage().inSight }
  function leave() {
    pages.delete(page)
    if (!pages.size && !ready().length) close()
  }

  onShow(() => {
    pages.add(page)
    connect()
  })
  if (closesOnHide) onHide(leave)
  onScopeDispose(leave)
}
