import { reactive, shallowRef } from 'vue'
import type { ChatMessage } from '@/domain/chat'
import { storage } from '@/kit/storage'
import type { FileKey } from '@/utils/request'
import { me } from './me'

/** A message that the server does not have yet; with a `refusal` it does not want it. */
export interface Unsent extends ChatMessage {
  /** the content is still a file of this phone: what it is to the server */
  upload?: FileKey
}

/** The oldest first. They outlive the page on which they were written; all but files outlive the run, too. */
export const unsent = shallowRef<Unsent[]>(storage.get('unsentMessages') || [])
/** ids of those that are on their way to the server, or whose files are */
export const onWay = reactive(new Set<string>())

/** What one person has written does not go out in the name of the next. */
const own = () => unsent.value.filter(one => one.fromUser === me.id)
export const filesToUpload = () => own().filter(one => one.upload)
export const readyToSend = () => own().filter(one => !one.upload && !one.refusal)

function keep(messages: Unsent[]) {
  unsent.value = messages
  storage.set('unsentMessages', own().filter(one => !one.upload))
}

export const addUnsent = (message: Unsent) => keep([...unsent.value, message])

/** Says whether it was there. */
export function removeUnsent(id: string) {
  onWay.delete(id)
  const others = unsent.value.filter(one => one.id !== id)
  const isThere = others.length < unsent.value.length
  if (isThere) keep(others)
  return isThere
}

/** The server does not take a message; says whether it was there. */
export function markRefused(id: string, refusal: string) {
  onWay.delete(id)
  const isThere = unsent.value.some(one => one.id === id)
  if (isThere) keep(unsent.value.map(one => (one.id === id ? { ...one, refusal } : one)))
  return isThere
}

export const forgetRefusals = () => keep(unsent.value.map(one => ({ ...one, refusal: undefined })))
