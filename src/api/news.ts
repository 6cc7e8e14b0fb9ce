import type { DictionaryItem } from '@/domain/dictionary'
import type { LibraryEntry } from '@/domain/library'
import type { FootprintKind } from '@/domain/mark'
import type { CategoryKind, CommentForm, CommentReport, InformationComment, KnowledgeCategory, NewsArticle, NewsCounts, NewsLabel } from '@/domain/news'
import type { Variety } from '@/domain/variety'
import { del, get, getMany, post, repeats } from '@/utils/operation'

interface Paged { pageNo: number | ''; pageSize: number | '' }

export const LibraryqueryById = get<LibraryEntry, { id: string }>('knowledge/technicalLibrary/queryById')
// The server's path really ends with a space
export const addComments = post<unknown, CommentForm>('informationcomments/informationComments/add%20')
export const altogether = get<NewsCounts, { newsId: string }>('news_information/newsInformation/queryShareLikeCommentCollect')
export const article = post<NewsArticle, { associationNumber: string; browseType: FootprintKind.news; createBy: string }>('news_information/newsInformation/queryById', repeats)
export const classify = getMany<{ cropVariety: string; num: number }, { knowledgeClassify: string }>('varietydetail/varietyDetail/CropCarietyClassification')
export const delComment = del<unknown, { id: string }>('informationcomments/informationComments/delete')
export const dictionaryValues = get<{ reportReason: DictionaryItem[] }, never>('userCommentReporting/dictionaryValues')
export const getListByType = getMany<NewsArticle, { knowLedgeId: string; dateType: number; informationName: string } & Paged>('news_information/newsInformation/getListByType')
export const getTypeList = getMany<KnowledgeCategory, { knowledgeInformationType: CategoryKind.knowledge } & Paged>('knowledgeinformationclassification/knowledgeInformationClassification/list')
export const getTypes = getMany<string, never>('varietydetail/varietyDetail/getTypes')
export const libraryList = getMany<LibraryEntry, { classification: string; name: string; status: 'Y' } & Paged>('knowledge/technicalLibrary/list')
export const newsList = getMany<NewsArticle, { ids?: string | string[]; workerNumber: string }>('news_information/newsInformation/getList')
export const part = getMany<{ id: string; approvedName: string }, { knowLedqeld: string; cropVariety?: string }>('varietydetail/varietyDetail/selectApprovedNameList')
export const queryCommentInfo = getMany<InformationComment, { newsId: string }>('news_information/newsInformation/queryCommentInfo')
export const queryCommentLikeSonInfo = getMany<InformationComment, { newsId: string; parentId: string }>('news_information/newsInformation/queryCommentLikeSonInfo')
export const queryMaximumReplies = getMany<NewsArticle, { knowLedgeId: string; searchContent: string }>('news_information/newsInformation/queryMaximumReplies')
export const queryUpToDate = getMany<NewsArticle, { knowLedgeId: string; informationLabels: NewsLabel; searchContent: string }>('news_information/newsInformation/queryUpToDate')
export const reportingAdd = post<unknown, CommentReport>('userCommentReporting/add')
export const repository = getMany<KnowledgeCategory, { knowledgeInformationType: CategoryKind.news }>('knowledgeinformationclassification/knowledgeInformationClassification/list')
export const variety = getMany<Variety>('varietydetail/varietyDetail/list')
export const varietyGetList = getMany<Variety, Record<'date' | 'exitNot' | 'geneticallyModified' | 'cropVariety' | 'approvedName', string> & { varietyType: number } & Paged>('varietydetail/varietyDetail/getList')
export const varietyqueryById = get<Variety, { id: string }>('varietydetail/varietyDetail/queryById')
