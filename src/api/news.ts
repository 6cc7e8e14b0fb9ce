import type { NewsArticle } from '@/domain/news'
import type { Variety } from '@/domain/variety'
import { del, get, post } from '@/utils/operation'
import type { PageResult } from '@/utils/request'

export const LibraryqueryById = get('knowledge/technicalLibrary/queryById')
// The server's path ends in a blank
export const addComments = post('informationcomments/informationComments/add%20')
export const altogether = get('news_information/newsInformation/queryShareLikeCommentCollect')
export const article = post('news_information/newsInformation/queryById')
export const classify = get('varietydetail/varietyDetail/CropCarietyClassification')
export const delComment = del('informationcomments/informationComments/delete')
export const dictionaryValues = get('userCommentReporting/dictionaryValues')
export const getList = get('varietydetail/varietyDetail/getList')
export const getListByType = get('news_information/newsInformation/getListByType')
export const getStatus = post('newsinformationfollow/newsInformationFollow/add')
export const getTypeList = get('knowledgeinformationclassification/knowledgeInformationClassification/list')
export const getTypes = get('varietydetail/varietyDetail/getTypes')
export const libraryList = get('knowledge/technicalLibrary/list')
export const newsList = get<NewsArticle[], { ids?: string | string[]; workerNumber: string }>('news_information/newsInformation/getList')
export const part = get('varietydetail/varietyDetail/selectApprovedNameList')
export const queryCommentInfo = get('news_information/newsInformation/queryCommentInfo')
export const queryCommentLikeSonInfo = get('news_information/newsInformation/queryCommentLikeSonInfo')
export const queryFollowData = get('news_information/newsInformation/queryFollowData')
export const queryMaximumReplies = get('news_information/newsInformation/queryMaximumReplies')
export const queryUpToDate = get('news_information/newsInformation/queryUpToDate')
export const related = get('news_information/newsInformation/queryRelatedRecommend')
export const reportingAdd = post('userCommentReporting/add')
export const repository = get('knowledgeinformationclassification/knowledgeInformationClassification/list')
export const variety = get<PageResult<Variety>>('varietydetail/varietyDetail/list')
export const varietyGetList = get('varietydetail/varietyDetail/getList')
export const varietyqueryById = get('varietydetail/varietyDetail/queryById')

// No page calls these
export const add = post('newsinformationfollow/newsInformationFollow/add')
export const chatBotReading = get('chatBot/reading')
export const getFollow = del('newsinformationfollow/newsInformationFollow/CancelFollowing')
export const getFollowStatus = get('newsinformationfollow/newsInformationFollow/getFollowStatus')
export const particulars = get('varietydetail/varietyDetail/queryById')
export const varietyList = get('varietydetail/varietyDetail/list')
export const varietyList1 = get('knowledgeBase/animalHusbandryVarieties/list')
export const varietyList2 = get('knowledgeBase/soilFertilizerStorage/list')
