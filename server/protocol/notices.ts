import { protocol } from '../core/protocol'

protocol('GET notice/notificationList/queryByUserId', { answers: 'id type title subtitle createTime unread' })
protocol('DELETE notice/notificationList/clearUnread', { takes: 'id' })
protocol('DELETE notice/notificationList/deleteById', { takes: 'id' })
protocol('GET notice/notificationMessage/queryByListId', { takes: 'id', answers: 'title content picture dateTime orderType dataId mainOrderId placeOrderId' })
protocol('GET notice/notificationMessage/queryByIdAndType', {
  takes: 'id type',
  answers: 'reason particulars fileAddress contactInformation reportContentType reportInfo reportPic contactInfo',
})
