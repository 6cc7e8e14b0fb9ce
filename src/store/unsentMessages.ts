import { reactive, shallowRef } from 'vue'
import type { Unsent } from '@/domain/chat'
import { storage } from '@/kit/storage'
import { me } from './me'

/** Oldest first. Messages without a file also survive a restart of the app. */
export const unsent = shallowRef<Unsent[]>(storage.get('unsentMessages') || [])
/** The messages that are being uploaded or sent, by id. True: the user should see that, because it takes long. */
export const inFlight = reactive(new Map<string, boolean>())

/** Only messages of the current user are sent, because another user may have written on this phone before. */
const own = () => unsent.value.filter(message => message.fromUser === me.id)
export const filesToUpload = () => own().filter(message => message.upload)

export const readyToSend = () => own().filter(message => !message.upload && !message.failed)

function keep(messages: Unsent[]) {
  unsent.value = messages
  storage.set('unsentMessages', own().filter(message => !message.upload))
}

export const addUnsent = (message: Unsent) => keep([...unsent.value, message])

/** Returns whether there was such a message. */
export function removeUnsent(id: string) {
  inFlight.delete(id)
  const others = unsent.value.filter(message => message.id !== id)
  const isThere = others.length < unsent.value.length
  if (isThere) keep(others)
  return isThere
}

const change = (ids: string[], changes: (message: Unsent) => Partial<Unsent>) =>
  keep(unsent.value.map(message => (ids.includes(message.id) ? { ...message, ...changes(message) } : message)))

export const countTry = (ids: string[]) => change(ids, ({ tries = 0 }) => ({ tries: tries + 1 }))

export function markFailed(ids: string[]) {
  ids.forEach(id => inFlight.delete(id))
  change(ids, () => ({ failed: true }))
}

/** A message that was sent before still counts as sent once, so that the records are read before it is sent again. */
export const forgetFailures = () => change(own().map(one => one.id), ({ tries }) => ({ failed: undefined, tries: tries && 1 }))
