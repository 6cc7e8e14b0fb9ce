import { protocol } from '../core/protocol'

const card = 'businessId businessType orderStatus orderName orderImage workerId price'

/** A quoted message is sent whole, so that phones also send the fields that the server has added to it. */
const message = `id linkId toUser fromUser content type referenceId referenceMessage voiceDuration ${card}
  sendTime avatar enterpriseLogo interpriseId realname toDelete fromDelete`

const item = 'id name image price orderStatus workerId'

protocol({
  'SOCKET chatWebSocket': { takes: message, answers: message },
  'SOCKET websocket': { answers: 'id title content' },
  'GET livechat/chatList/queryUnread': { takes: 'fromUser' },
  'POST sys/sensitiveWordManagement/SensitiveWordVerification': { takes: 'data' },

  'GET livechat/chatMessage/getChatRecords': { takes: 'toUser', answers: message },
  'DELETE livechat/chatMessage/updateByIdAndUserId': { takes: 'id' },
  'GET livechat/chatMessage/inWindows': { takes: 'toUser' },
  'GET livechat/chatList/resetWindows': {},
  'POST livechat/chatList/messageForwarding': { takes: 'linkId formUser' },

  'GET livechat/chatList/getList': { answers: 'id toUser linkId operatingName realname enterpriseLogo avatar sendTime type content unread' },
  'DELETE livechat/chatList/deleteById': { takes: 'id' },
  'GET hierarchicalsystem/Tencent/getSessionList': { answers: 'to_Account nikeName msgTime avatarImage unreadMessage' },
  'DELETE hierarchicalsystem/Tencent/DeleteSession': { takes: 'id' },

  'GET sys/userOrder/productDetails': { takes: 'type ProductId', answers: `${item} inquiryFrequency` },
  'GET sys/userOrder/SearchProducts': { takes: 'type merchantId', answers: item },
  'POST sys/userOrder/queryOrders': {
    takes: 'merchantId condition',
    answers: `machineryOrder ${item} orderType orderStatusText orderQuantity petName businessLicenseName createTime`,
  },
})
