import { record } from './phone'
import { fromShell, shell } from './shell'

/** Logs in to the external instant-messaging service, with a signature from the app server. */
export function signInToMessaging(account: { SDKAppID: number; userID: string; userSig: string }) {
  const options = { ...account, uploadPlugin: true, profanityFilterPlugin: false }
  record('im', options)
  shell.signInToMessaging?.(options)
}

/** Opens a conversation on the page of the messaging service, outside of this app. */
export const openMessagingChat = (account: string) => fromShell('openMessagingChat')(`C2C${account}`)
