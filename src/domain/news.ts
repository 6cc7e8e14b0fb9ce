export interface NewsArticle {
  id: string
  informationName: string
  /** a line or two about it */
  informationalTitle: string
  /** HTML */
  informationalContent: string
  /** stored paths joined by "," */
  promotionalImage: string
  /** stored path of the reading, if there is one */
  vozPath: string
  sourceInformation: string
  sourceAvatar: string
  sourceRegion: string
  /** values of the dictionary `information_labels` joined by "," */
  informationLabels: string
  releaseTime: string
  updateTime: string
  /** user id of the author */
  createBy: string
}

/** Values of the dictionary `information_labels` by which articles are looked for. */
export enum NewsLabel {
  newest = 3,
  hot = 4,
}

export enum CategoryKind {
  knowledge = 1,
  news = 2,
}

/** A heading of the news or of the knowledge base. */
export interface KnowledgeCategory {
  id: string
  knowledgeInformationName: string
  /** stored path */
  knowledgeInformationIcon: string
  knowledgeInformationType: CategoryKind
}

/** What a person writes below an article, or in answer to somebody there. */
export interface CommentForm {
  informationNumber: string
  commentContent: string
  createBy: string
  reviewerLatitude: number
  reviewerLongitude: number
  /** of an answer: the comment below which it stands, and the user id of whom it answers */
  parentId?: string
  respondent?: string
}

export interface InformationComment extends Omit<CommentForm, 'reviewerLatitude' | 'reviewerLongitude'> {
  id: string
  createTime: string
  realName: string
  avatar?: string
  province?: string
  /** name of whom an answer answers */
  reviewee?: string
  /** how many answers stand below a comment */
  countComment?: number
}

export interface CommentReport {
  commentId: string
  contactInformation: string
  /** user id of whoever has written the comment */
  createBy: string
  /** stored paths joined by "," */
  fileAddress: string
  newId: string
  particulars: string
  /** a value of the dictionary of reasons, or empty */
  reason: string
}

/** How often an article was passed on, liked and kept; they may arrive as texts. */
export interface NewsCounts {
  sharingCount: number | string
  likeCount: number | string
  collectionCount: number | string
}

/** Whether the person keeps something, likes it, and follows its author. */
export interface OwnMarks {
  collectStatus: boolean
  likeStatus: boolean
  followStatus: boolean
}
