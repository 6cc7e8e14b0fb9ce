import { protocol } from '../core/protocol'

const article = `id informationName informationalTitle informationalContent promotionalImage vozPath sourceInformation sourceAvatar
  sourceRegion informationLabels releaseTime updateTime createBy`
const comment = 'id informationNumber commentContent createBy createTime realName avatar province'

protocol({
  'GET news_information/newsInformation/getList': { takes: 'ids workerNumber', answers: article },
  'POST news_information/newsInformation/queryById': { takes: 'associationNumber browseType createBy', answers: article },
  'GET news_information/newsInformation/getListByType': { takes: 'knowLedgeId dateType informationName', answers: article },
  'GET news_information/newsInformation/queryUpToDate': { takes: 'knowLedgeId informationLabels searchContent', answers: article },
  'GET news_information/newsInformation/queryMaximumReplies': { takes: 'knowLedgeId searchContent', answers: article },
  'GET news_information/newsInformation/queryCommentInfo': { takes: 'newsId', answers: `${comment} countComment` },
  'GET news_information/newsInformation/queryCommentLikeSonInfo': {
    takes: 'newsId parentId', answers: `${comment} parentId respondent reviewee`,
  },
  'POST informationcomments/informationComments/add': {
    takes: 'informationNumber commentContent createBy reviewerLatitude reviewerLongitude parentId respondent',
  },
  'DELETE informationcomments/informationComments/delete': { takes: 'id' },
  'GET userCommentReporting/dictionaryValues': { answers: 'reportReason value text' },
  'POST userCommentReporting/add': { takes: 'commentId contactInformation createBy fileAddress newId particulars reason' },
})
