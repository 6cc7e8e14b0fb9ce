import { showToast } from '@/kit'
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

/** Opens the conversation with an account on the service's own chat page, which lies outside this app. */
export function openMessagingChat(account: string) {
  const conversationID = `C2C${account}`
  record('im', { switchConversation: conversationID, page: `/TUIKit/components/TUIChat/index?conversationID=${encodeURIComponent(conversationID)}` })
  showToast('模拟手机：打开即时通讯的聊天页面')
}
