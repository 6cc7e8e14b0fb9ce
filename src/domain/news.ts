export interface NewsArticle {
  id: string
  informationName: string
  /** short description */
  informationalTitle: string
  /** HTML */
  informationalContent: string
  /** stored paths joined by "," */
  promotionalImage: string
  /** stored path of the audio version, if there is one */
  vozPath: string
  sourceInformation: string
  sourceAvatar: string
  sourceRegion: string
  /** values of `newsLabels` joined by "," */
  informationLabels: string
  releaseTime: string
  updateTime: string
  /** user id of the author */
  createBy: string
}

/** What lists of the user's marks show of an article. */
export type NewsCard = Pick<
  NewsArticle,
  'id' | 'informationLabels' | 'informationName' | 'promotionalImage' | 'informationalTitle' | 'updateTime' | 'sourceInformation'
>

/** Labels of articles. The value of a label is its position, counted from 1. */
export const newsLabels = ['原创', '官方发布', '最新', '热门', '头条']

/** The labels that lists filter by. */
export enum NewsLabel {
  newest = 3,
  hot = 4,
}

export enum CategoryKind {
  knowledge = 1,
  news = 2,
}

/** A category of the news or of the knowledge base. */
export interface KnowledgeCategory {
  id: string
  knowledgeInformationName: string
  /** stored path */
  knowledgeInformationIcon: string
  knowledgeInformationType: CategoryKind
}

/** A comment on an article, or a reply to a comment. */
export interface CommentForm {
  informationNumber: string
  commentContent: string
  createBy: string
  reviewerLatitude: number
  reviewerLongitude: number
  /** of a reply: id of the comment, and user id of the person who is answered */
  parentId?: string
  respondent?: string
}

export interface InformationComment extends Omit<CommentForm, 'reviewerLatitude' | 'reviewerLongitude'> {
  id: string
  createTime: string
  realName: string
  avatar?: string
  province?: string
  /** of a reply: name of the person who is answered */
  reviewee?: string
  /** number of replies to the comment */
  countComment?: number
}

export interface CommentReport {
  commentId: string
  contactInformation: string
  /** user id of the comment's author */
  createBy: string
  /** stored paths joined by "," */
  fileAddress: string
  newId: string
  particulars: string
  /** a value of the dictionary of reasons, or empty */
  reason: string
}

/** How often an article was shared, liked and added to favourites. */
export interface NewsCounts {
  sharingCount: number
  likeCount: number
  collectionCount: number
}

/** Whether the current user has an article among the favourites, likes it, and follows its author. */
export interface OwnMarks {
  collectStatus: boolean
  likeStatus: boolean
  followStatus: boolean
}
