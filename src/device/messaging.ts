import { showToast } from '@/kit'
import { record } from './phone'

interface Account {
  SDKAppID: number
  userID: string
  /** signature from the server, which has the key for it */
  userSig: string
}

/** Logs in to the external instant-messaging service. */
export function signInToMessaging(account: Account) {
  record('im', { ...account, uploadPlugin: true, profanityFilterPlugin: false })
}

/** Opens a conversation on the page of the messaging service, outside of this app. */
export function openMessagingChat(account: string) {
  const conversationID = `C2C${account}`
  record('im', { switchConversation: conversationID, page: `/TUIKit/components/TUIChat/index?conversationID=${encodeURIComponent(conversationID)}` })
  showToast('模拟手机：打开即时通讯的聊天页面')
}
