import { del, get, getMany, post, repeats } from '@/utils/operation'

export const LibraryqueryById = get('knowledge/technicalLibrary/queryById')
// The server's path really ends with a space
export const addComments = post('informationcomments/informationComments/add%20')
/** How often an article was shared, liked and added to favourites. */
export const altogether = get('news_information/newsInformation/queryShareLikeCommentCollect')
export const article = post('news_information/newsInformation/queryById', repeats)
export const classify = getMany('varietydetail/varietyDetail/CropCarietyClassification')
export const delComment = del('informationcomments/informationComments/delete')
export const dictionaryValues = get('userCommentReporting/dictionaryValues')
export const getListByType = getMany('news_information/newsInformation/getListByType')
export const getTypeList = getMany('knowledgeinformationclassification/knowledgeInformationClassification/list')
export const getTypes = getMany('varietydetail/varietyDetail/getTypes')
export const libraryList = getMany('knowledge/technicalLibrary/list')
export const newsList = getMany('news_information/newsInformation/getList')
/** The names of the varieties in a category of the library, or only of one crop. */
export const part = getMany('varietydetail/varietyDetail/selectApprovedNameList')
export const queryCommentInfo = getMany('news_information/newsInformation/queryCommentInfo')
export const queryCommentLikeSonInfo = getMany('news_information/newsInformation/queryCommentLikeSonInfo')
export const queryMaximumReplies = getMany('news_information/newsInformation/queryMaximumReplies')
export const queryUpToDate = getMany('news_information/newsInformation/queryUpToDate')
export const reportingAdd = post('userCommentReporting/add')
/** Categories of the news or of the technical library. */
export const repository = getTypeList
export const variety = getMany('varietydetail/varietyDetail/list')
export const varietyGetList = getMany('varietydetail/varietyDetail/getList')
export const varietyqueryById = get('varietydetail/varietyDetail/queryById')
