import { reactive, shallowRef } from 'vue'
import type { ChatMessage } from '@/domain/chat'
import { storage } from '@/kit/storage'
import type { FileKey } from '@/utils/request'
import { me } from './me'

/** A chat message that the server has not confirmed yet, or has refused (`refusal` says why). */
export interface Unsent extends ChatMessage {
  /** what kind of file it is; while this is set, `content` is a file of this phone that has to be uploaded first */
  upload?: FileKey
}

/** Oldest first. Messages without a file also survive a restart of the app. */
export const unsent = shallowRef<Unsent[]>(storage.get('unsentMessages') || [])
/** ids of the messages that are being uploaded, or have been sent and wait for their confirmation */
export const inFlight = reactive(new Set<string>())

/** Only messages of the current user are sent, because another user may have written on this phone before. */
const own = () => unsent.value.filter(message => message.fromUser === me.id)
export const filesToUpload = () => own().filter(message => message.upload)

export const readyToSend = () => own().filter(message => !message.upload && !message.refusal)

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

/** Returns whether there was such a message. */
export function markRefused(id: string, refusal: string) {
  inFlight.delete(id)
  const isThere = unsent.value.some(message => message.id === id)
  if (isThere) keep(unsent.value.map(message => (message.id === id ? { ...message, refusal } : message)))
  return isThere
}

export const forgetRefusals = () => keep(unsent.value.map(message => ({ ...message, refusal: undefined })))
