/** Card kinds of the assistant's answers. */
export type AnswerKind = 'text' | 'yjsw' | 'command' | 'material' | 'machine' | 'busy' | 'someone' | 'news' | 'knowledge'
  | 'orderb' | 'ordera' | 'orderm' | 'others' | 'tips' | 'referer'

/** Something the assistant offers to do, or records that it found. */
export interface AssistantCommand {
  /** 页面, 灌溉, 农产品, 发布农活, 农资, 农机, 农人, 农活, 农业资讯, 农友圈 */
  commandType: string
  commandName?: string
  /** short text at the end of its row */
  commandWord?: string
  /** the word to search for */
  commandEntity?: string
  /** path of the page that it opens */
  page?: string
  /** stored path */
  img?: string
  /** 0 while the person has not proved who they are */
  certification?: number | string
  dataList?: Record<string, any>[]
}

/** 0 none, 1 set, 2 taken back */
export type Opinion = 0 | 1 | 2

/** One answer, as the server gives it and as the cards and the conversation mark it. */
export interface AssistantAnswer {
  itemType: AnswerKind
  cont: string
  /** the records that a list card loads, handed on as they came */
  ids?: string | string[]
  command?: AssistantCommand[]
  /** id of the stored question and answer */
  slrSesRecId?: string
  id?: string
  problem?: string
  goodStatus?: Opinion
  badStatus?: Opinion
  /** 1 on an answer that came during this visit */
  isPush?: number
  audioUrl?: string
  audioDuration?: number
  dateTime?: string
  /** never 1 */
  type?: number | ''
  /** "longpress" while a menu of this item is open */
  types?: '' | 'longpress'
  typeShare?: '' | 'longpress'
}

export interface AssistantQuestion {
  /** 1 marks a question; empty once it is deleted */
  type: 1 | ''
  /** the text, or a photo's stored path */
  cont: string
  id: string
  /** "yjsw" for a photo */
  problemType?: string
  isVoice?: string
  voicePath?: string
  userVoiceDuration?: number
  goodStatus?: Opinion
  badStatus?: Opinion
  dateTime?: string
  types?: '' | 'longpress'
  typeShare?: '' | 'longpress'
}

/** A stored question with its answer. */
export interface AssistantHistoryRecord {
  id: string
  problem: string
  /** an `AssistantAnswer` as JSON */
  answer: string
  isVoice?: string
  voicePath?: string
  userVoiceDuration?: number
  goodStatus?: Opinion
  badStatus?: Opinion
  /** date and time, or a time of 5 characters */
  dateTime?: string
  problemType?: string
}
