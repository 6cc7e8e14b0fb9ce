import { protocol } from '../core/protocol'

const article = `id informationName informationalTitle informationalContent promotionalImage vozPath sourceInformation sourceAvatar
  sourceRegion informationLabels releaseTime updateTime createBy`
const comment = 'id informationNumber commentContent createBy createTime realName avatar province'

protocol('GET news_information/newsInformation/getList', { takes: 'ids workerNumber', answers: article })
protocol('POST news_information/newsInformation/queryById', { takes: 'associationNumber browseType createBy', answers: article })
protocol('GET news_information/newsInformation/getListByType', { takes: 'knowLedgeId dateType informationName', answers: article })
protocol('GET news_information/newsInformation/queryUpToDate', { takes: 'knowLedgeId informationLabels searchContent', answers: article })
protocol('GET news_information/newsInformation/queryMaximumReplies', { takes: 'knowLedgeId searchContent', answers: article })
protocol('GET news_information/newsInformation/queryCommentInfo', { takes: 'newsId', answers: `${comment} countComment` })
protocol('GET news_information/newsInformation/queryCommentLikeSonInfo', {
  takes: 'newsId parentId', answers: `${comment} parentId respondent reviewee`,
})
protocol('POST informationcomments/informationComments/add%20', {
  takes: 'informationNumber commentContent createBy reviewerLatitude reviewerLongitude parentId respondent',
})
protocol('DELETE informationcomments/informationComments/delete', { takes: 'id' })
protocol('GET userCommentReporting/dictionaryValues', { answers: 'reportReason value text' })
protocol('POST userCommentReporting/add', { takes: 'commentId contactInformation createBy fileAddress newId particulars reason' })
