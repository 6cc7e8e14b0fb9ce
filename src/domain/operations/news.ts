/*
 * Types the reading of news, the comments on it and the reporting of comments. Comments load in
 * two levels: queryCommentInfo takes a newsId, and queryCommentLikeSonInfo adds a parentId to
 * fetch the replies below one comment.
 */
import type { DictionaryItem } from '../dictionary'
import type { FootprintKind } from '../mark'
import type { CommentForm, CommentReport, InformationComment, NewsArticle, NewsLabel } from '../news'

declare module '../operation' {
  // The `%20` at the end of the comment `add` key is part of the key, so callers have to write it
  // as well to match the entry. The two comment levels omit different fields: the first lacks
  // parentId, respondent and reviewee, the second lacks countComment, so one renderer for both
  // must not rely on any of these.
  interface Operations {
    'POST informationcomments/informationComments/add%20': { takes: CommentForm }
    'POST news_information/newsInformation/queryById': { takes: { associationNumber: string; browseType: FootprintKind.news; createBy: string }; answers: NewsArticle }
    'DELETE informationcomments/informationComments/delete': { takes: { id: string } }
    'GET userCommentReporting/dictionaryValues': { answers: { reportReason: DictionaryItem[] } }
    'GET news_information/newsInformation/getListByType': {
      /**
       * All three filters are required next to the page fields, yet the answer is a plain array,
       * so it carries no total to page by.
       */
      takes: { knowLedgeId: string; dateType: number; informationName: string } & PageAsked
      answers: NewsArticle[]
    }
    'GET news_information/newsInformation/getList': { takes: { ids?: string | string[]; workerNumber: string }; answers: NewsArticle[] }
    'GET news_information/newsInformation/queryCommentInfo': { takes: { newsId: string }; answers: Omit<InformationComment, 'parentId' | 'respondent' | 'reviewee'>[] }
    'GET news_information/newsInformation/queryCommentLikeSonInfo': { takes: { newsId: string; parentId: string }; answers: Omit<InformationComment, 'countComment'>[] }
    'GET news_information/newsInformation/queryMaximumReplies': { takes: { knowLedgeId: string; searchContent: string }; answers: NewsArticle[] }
    'GET news_information/newsInformation/queryUpToDate': { takes: { knowLedgeId: string; informationLabels: NewsLabel; searchContent: string }; answers: NewsArticle[] }
    'POST userCommentReporting/add': { takes: CommentReport }
  }
}
