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
