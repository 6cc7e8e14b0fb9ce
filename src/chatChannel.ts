import { onScopeDispose, watch } from 'vue'
import { getChatRecords } from '@/api/chat'
import { connectSocket } from '@/device/socket'
import { ChatKind, type ChatMessage, type Unsent } from '@/domain/chat'
import { recordIn } from '@/domain/fields'
import { onHide, onShow, usePage } from '@/kit'
import { Failed, ignoreRefusal, LoginRequired, Refused } from '@/kit/outcome'
import { me } from '@/store/me'
import { addUnsent, countTry, filesToUpload, forgetFailures, inFlight, markFailed, readyToSend, removeUnsent, unsent } from '@/store/unsentMessages'
import { socketAddress } from '@/unreadChannel'
import { uploadRequest } from '@/utils/request'

/*
 * The chat's WebSocket, which all pages share.
 *
 * The server doesn't confirm messages. A message has arrived when the records of its chat contain it. They are read a moment after
 * it was sent; until then it stays in `store/unsentMessages`. If it is missing, a new connection is opened, because a dead one gives no error.
 * That connection first reads the records once more, for what was still on its way, and then sends what they lack, in its order.
 * So nothing is lost, and nobody gets a message twice.
 */

/** How long after the last message the records are read for the first time, in ms. Nearly every message has arrived by then. */
const firstCheckTime = 500
/** How long a message may be missing in the records, and how long a lost connection stays closed, in ms. */
const confirmTime = 3000
const recordsPerPage = 30
const mostTries = 3
/** How long after a failed upload the next one starts, in ms. */
const uploadPause = 45_000
/** How long the server may be silent, in ms. Nothing says how often its heartbeat comes, so this grows if a silent connection was alive. */
let silenceTime = 45_000
const longestSilence = 300_000

interface Listener {
  /** the connection is open, for the first time or again after it was lost */
  open?: () => void
  /** a message to the user, or one of their own that has arrived */
  message?: (message: ChatMessage) => void
  /** there is a new official notice */
  notice?: () => void
}

const pages = new Set<Listener & { isVisible: () => boolean }>()
let socket: WebSocket | undefined
/** The connection is open, and has sent what earlier ones have left. */
let isReady = false
let reconnectTimer: ReturnType<typeof setTimeout> | undefined
let confirmTimer: ReturnType<typeof setTimeout> | undefined

function connect() {
  disconnect()
  const opened = me.token ? connectSocket(socketAddress('chatWebSocket', me.id), me.token) : undefined
  socket = opened
  if (!opened) return waitForNetwork()
  replaceIfSilent(opened)
  opened.addEventListener('open', () => {
    if (socket !== opened) return
    for (const page of pages) page.open?.()
    void sendLeftovers()
  })
  opened.addEventListener('message', ({ data }) => socket === opened && receive(opened, data))
  opened.addEventListener('close', () => socket === opened && waitForNetwork())
}

function disconnect() {
  clearTimeout(reconnectTimer)
  clearTimeout(confirmTimer)
  const old = socket
  socket = undefined
  isReady = false
  old?.close()
}

// A connection belongs to one user. The next message or page opens a new one
watch(() => me.id, disconnect, { flush: 'sync' })

const isNeeded = () => readyToSend().length > 0 || [...pages].some(page => page.isVisible())

function reconnectAfter(milliseconds: number, before = () => {}) {
  clearTimeout(reconnectTimer)
  reconnectTimer = setTimeout(() => {
    if (!isNeeded()) return
    before()
    connect()
  }, milliseconds)
}

function replaceIfSilent(current: WebSocket) {
  reconnectAfter(silenceTime, () => {
    if (current.readyState === WebSocket.CONNECTING) markUnsent()
    current.addEventListener('close', ({ wasClean }) => {
      // The server has answered the closing, so the connection was alive
      if (wasClean) silenceTime = Math.min(2 * silenceTime, longestSilence)
    })
  })
}

// The phone may have another network now, in which the old connection is dead without an error
addEventListener('online', () => isNeeded() && connect())

/** There is no connection, so the user should know that the messages are still here. */
function markUnsent() {
  for (const { id } of readyToSend()) inFlight.delete(id)
}

function waitForNetwork() {
  disconnect()
  markUnsent()
  reconnectAfter(confirmTime)
}

function receive(from: WebSocket, data: unknown) {
  // Undefined for the heartbeat and other texts that are no JSON
  const message = recordIn<ChatMessage>(data) as ChatMessage | undefined
  if (data === '通知') {
    for (const page of pages) page.notice?.()
  } else if (message) {
    settle(message)
  }
  replaceIfSilent(from)
  closeIfUnused()
}

/** For messages to the user, and for own ones that have arrived. */
function settle(message: ChatMessage) {
  for (const page of pages) page.message?.(message)
  removeUnsent(message.id)
}

function closeIfUnused() {
  if (!readyToSend().length && !pages.size) disconnect()
}

/** Reads one chat back to the first of these messages, and removes those that have arrived from the unsent ones. */
async function findIn(toUser: string, ids: string[]) {
  const missing = new Set(ids)
  for (let pageNo = 1; missing.size; pageNo++) {
    const records = await getChatRecords({ toUser, pageNo, pageSize: recordsPerPage })
    for (const record of records) if (missing.delete(record.id)) settle(record)
    // An id begins with the time at which it was made
    if (records.length < recordsPerPage || records[0]!.id < ids[0]!) return
  }
}

/** Finds out which messages have arrived. Returns false without a network. */
async function findArrived(messages: Unsent[]) {
  for (const toUser of new Set(messages.map(one => one.toUser))) {
    const ids = messages.filter(one => one.toUser === toUser).map(one => one.id)
    try {
      await findIn(toUser, ids)
    } catch (error) {
      if (error instanceof Failed) return false
      if (!(error instanceof Refused)) throw error
      markFailed(ids)
    }
  }
  return true
}

/** Sends what earlier connections have not delivered, and what was written meanwhile. */
async function sendLeftovers() {
  const current = socket
  const isOnline = await findArrived(readyToSend().filter(one => one.tries))
  if (socket !== current) return
  if (!isOnline) return waitForNetwork()
  const hopeless = readyToSend().filter(({ tries = 0 }) => tries >= mostTries)
  if (hopeless.length) markFailed(hopeless.map(one => one.id))
  isReady = true
  send(readyToSend())
  closeIfUnused()
}

/** These notes of the phone are not sent, also not in a quoted message. */
const isOwnNote = (name: string) => ['upload', 'tries', 'failed'].includes(name)
/** The server adds the sender and the time itself. */
const frameOf = (message: Unsent) => JSON.stringify(
  { ...message, sendTime: undefined, fromUser: undefined, avatar: undefined, realname: undefined },
  (name, value: unknown) => (isOwnNote(name) ? undefined : value),
)

function send(messages: Unsent[]) {
  if (!messages.length) return
  const ids = messages.map(one => one.id)
  // Counted first, so that the records are also read if the app ends right now
  countTry(ids)
  for (const message of messages) {
    socket!.send(frameOf(message))
    // Nearly every message arrives at once, unless it has waited already
    inFlight.set(message.id, inFlight.has(message.id) || Boolean(message.tries))
  }
  checkAfter(firstCheckTime)
}

function checkAfter(milliseconds: number, isLast = false) {
  clearTimeout(confirmTimer)
  confirmTimer = setTimeout(checkArrival, milliseconds, isLast)
}

/** Reads the records, and once more if a message is missing. If it still is, opens a new connection. */
async function checkArrival(isLast: boolean) {
  const current = socket
  const sent = readyToSend()
  for (const { id } of sent) inFlight.set(id, true)
  const isOnline = await findArrived(sent)
  if (socket !== current) return
  const isMissing = readyToSend().some(one => sent.some(({ id }) => id === one.id))
  if (isMissing && isOnline && !isLast) checkAfter(confirmTime - firstCheckTime, true)
  else if (!isOnline || isMissing) connect()
  else closeIfUnused()
}

/** Sends a new message now, or as soon as the connection is ready. */
function sendNext(message: Unsent) {
  if (isReady) return send([message])
  if (!socket) connect()
  if (socket) inFlight.set(message.id, true)
}

/** The uploads that are running, by id of their message. */
const uploads = new Map<string, Promise<void>>()

/** Uploads the message's file, then sends the message with the path of the stored file. */
function upload(message: Unsent) {
  const { id } = message
  const running = uploads.get(id) ?? uploadInTurn(message).finally(() => uploads.delete(id))
  uploads.set(id, running)
  return running
}

/** Photos arrive in the order in which they were chosen, and so do videos and voice messages: each waits for the one before it, also if that has to be repeated. */
async function uploadInTurn(message: Unsent) {
  const { id, toUser, type, content, upload: key } = message
  inFlight.set(id, true)
  try {
    const files = filesToUpload().filter(one => one.type === type && one.toUser === toUser)
    const former = files[files.findIndex(one => one.id === id) - 1]
    if (former) await upload(former).catch(ignoreRefusal)
    const path = await uploadRequest(content, key!)
    // The server needs a moment to make the cover of a new video
    if (type === ChatKind.video) await new Promise(done => setTimeout(done, 800))
    // The user may have deleted it meanwhile
    if (!removeUnsent(id)) return
    const uploaded = { ...message, content: path, upload: undefined }
    addUnsent(uploaded)
    sendNext(uploaded)
  } catch (error) {
    inFlight.delete(id)
    if (error instanceof Refused && !(error instanceof LoginRequired)) removeUnsent(id)
    else setTimeout(sendUnsent, uploadPause)
    throw error
  }
}

const uploadAll = () => Promise.all(filesToUpload().filter(one => !uploads.has(one.id)).map(upload))

/** Sends all unsent messages, for when the network may be back. Errors are ignored. */
export function sendUnsent() {
  if (!isReady && readyToSend().length) connect()
  uploadAll().catch(() => {})
}

/** Sends all unsent messages again, because the user has asked for it. Throws if there is no network. */
export async function retryUnsent() {
  forgetFailures()
  connect()
  if (!socket) throw new Failed('No connection')
  await uploadAll()
}

/** Sends a new message, and repeats that until it arrives, also after its page has closed. Throws if its file can't be uploaded now. */
export async function sendMessage(message: Unsent) {
  addUnsent(message)
  if (message.upload) await upload(message)
  else sendNext(message)
}

/** Stops sending a message. Returns whether the server already has it. */
export async function withdraw(id: string) {
  const message = unsent.value.find(one => one.id === id)
  if (message?.tries && !await findArrived([message])) throw new Failed('No connection')
  return !removeUnsent(id)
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
