/*
 * Types the requests and socket messages behind chat: message history, chat lists, window state,
 * the choice of products or orders to send, and notices pushed by the server. SOCKET keys sit in
 * the same map as the HTTP ones. The chatWebSocket entry carries ChatMessage in both directions,
 * while websocket declares only answers.
 */
import type { AskedItem, ChatListEntry, ChatMessage, ImConversationEntry, PickedItem, PickedOrder, ProductSource, PushedNotice } from '../chat'

declare module '../operation' {
  // An entry without `answers`, such as queryUnread or inWindows, gives callers no typed result,
  // and the bare `object` of resetWindows declares no input either. queryOrders may answer without
  // machineryOrder, so check for it before looping.
  interface Operations {
    'SOCKET chatWebSocket': { takes: ChatMessage; answers: ChatMessage }
    'SOCKET websocket': { answers: PushedNotice }
    'DELETE livechat/chatList/deleteById': { takes: { id: string } }
    'GET livechat/chatMessage/getChatRecords': { takes: { toUser: string } & PageAsked; answers: ChatMessage[] }
    'GET livechat/chatList/getList': { answers: ChatListEntry[] }
    'GET livechat/chatMessage/inWindows': { takes: { toUser: string } }
    'POST livechat/chatList/messageForwarding': { takes: { linkId: number | string | null; formUser: string } }
    'GET livechat/chatList/queryUnread': { takes: { fromUser: string } }
    'GET livechat/chatList/resetWindows': object
    'GET sys/userOrder/SearchProducts': { takes: { type: ProductSource; merchantId: string } & PageAsked; answers: PickedItem[] }
    'DELETE livechat/chatMessage/updateByIdAndUserId': { takes: { id: string } }
    'POST sys/sensitiveWordManagement/SensitiveWordVerification': { takes: { data: string } }
    'DELETE hierarchicalsystem/Tencent/DeleteSession': { takes: { id: string } }
    'GET hierarchicalsystem/Tencent/getSessionList': { answers: ImConversationEntry[] }
    'GET sys/userOrder/productDetails': { takes: { type: string; ProductId: string }; answers: AskedItem }
    'POST sys/userOrder/queryOrders': { takes: { merchantId: string; condition?: string }; answers: { machineryOrder?: PickedOrder[] } }
  }
}
