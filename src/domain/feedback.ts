export interface Feedback {
  /** a text of `feedbackKinds` */
  questionType: string
  problem: string
  contactInformation: string
  /** stored paths of pictures, joined by "," */
  filePath: string
}

export const feedbackKinds = ['页面闪退', '操作体验', '页面审美', '平台帖子', '消息提示', '账号问题', '吐槽', '其他反馈']
