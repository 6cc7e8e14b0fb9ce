/** A user's report of a bad answer of the assistant. */
export interface AnswerReport {
  /** values of the dictionary `report_content_type` joined by "," */
  reportContentType: string
  reportInfo: string
  /** stored paths joined by "," */
  reportPic: string
  contactInfo: string
  /** id of the stored question and answer; missing when the report is about the assistant in general */
  slrRecId?: string
}

export interface FiledReport extends AnswerReport {
  id: string
  dateTime: string
}
