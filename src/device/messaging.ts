import { record } from './phone'

interface Account {
  SDKAppID: number
  userID: string
  /** made by the server, which alone holds the key for it */
  userSig: string
}

/** Signs in to the instant-messaging service, whose own pages show its conversations. */
export function signInToMessaging(account: Account) {
  record('im', { ...account, uploadPlugin: true, profanityFilterPlugin: false })
}
