import { readDemand, tellDemand } from './demand'
import { recordIn } from './fields'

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
  certification?: number
  dataList?: Record<string, any>[]
}

/** Whether somebody likes an answer, or dislikes it: `goodStatus` and `badStatus`. */
export enum Opinion {
  none,
  given,
  takenBack,
}

/** What a question is about, where it is no plain text; its `type`. */
export enum AskedAbout {
  machines = 2,
  photo = 3,
}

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
  /** which page of all that was found it shows; missing on the first */
  pageNo?: number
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
  /** no answer came: the server may never have heard of it */
  unanswered?: boolean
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

export type ConversationItem = AssistantQuestion | AssistantAnswer

export const isQuestion = (item: ConversationItem): item is AssistantQuestion => item.type === 1

/** What was stored as text; one that is no answer any more shows as it stands. */
const readAnswer = (text: string) => (recordIn(text) ?? { itemType: 'text', cont: text }) as AssistantAnswer

/** A page of history, the newest record first, as a conversation reads: the oldest first, each question before its answer. */
export const toConversation = (records: AssistantHistoryRecord[] = []): ConversationItem[] =>
  [...records].reverse().flatMap((record): ConversationItem[] => {
    const { id, problem, answer, isVoice, voicePath, userVoiceDuration, goodStatus, badStatus, dateTime, problemType } = record
    return [
      { type: 1, cont: problem, id, isVoice, voicePath, userVoiceDuration, goodStatus, badStatus, dateTime, problemType },
      { ...readAnswer(answer), id, slrSesRecId: id, goodStatus, badStatus, dateTime },
    ]
  })

/** The time that stands above a question: at the start, and wherever another day or another hour begins. */
export function timeLabel(items: ConversationItem[], index: number): string {
  const item = items[index]!
  const time = item.dateTime
  const next = items[index + 1]
  // An order or an article may vanish, and its time with it
  if (!isQuestion(item) || !time || (next && !isQuestion(next) && ['orderb', 'news'].includes(next.itemType))) return ''
  const before = items[index - 1]?.dateTime ?? ''
  const begins = index === 0
    || (time.length > 10 && time.slice(0, 10) !== before.slice(0, 10))
    || (time.length === 5 && before.length !== 5)
    || time.slice(0, 2) !== before.slice(0, 2)
  return begins ? time : ''
}

/** A demand for farm labour that leaves nothing open is posted at once: how many people, for which work, at which pay. */
export const isDemand = (text: string) => !/[\n\r]/.test(text) && Boolean(readDemand(text)?.isClear)

/** The answer to a demand that is posted, whatever the server has said: it tells what was understood of the words. */
export function demandPosted(sentence: string): Partial<AssistantAnswer> {
  const demand = readDemand(sentence)
  const cont = `农活已成功发布，请保持手机保持畅通方便用户跟您联系${demand ? `。您发布的是：${tellDemand(demand)}` : ''}`
  return { itemType: 'text', cont, command: [] }
}
