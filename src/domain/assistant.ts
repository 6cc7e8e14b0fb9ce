import { recordIn } from './fields'

/** `itemType` of an answer, which decides the card that shows it. */
export type AnswerKind = 'text' | 'yjsw' | 'command' | 'material' | 'machine' | 'busy' | 'someone' | 'news' | 'knowledge'
  | 'orderb' | 'ordera' | 'orderm' | 'others' | 'tips' | 'referer'

/** An action that the assistant offers, or records that it has found. */
export interface AssistantCommand {
  /** 页面, 灌溉, 农产品, 发布农活, 农资, 农机, 农人, 农活, 农业资讯, 农友圈 */
  commandType: string
  commandName?: string
  /** text at the end of the row */
  commandWord?: string
  /** the word to search for */
  commandEntity?: string
  /** path of the page that it opens */
  page?: string
  /** stored path */
  img?: string
  /** 0 while the user's identity is not verified */
  certification?: number
  dataList?: Record<string, any>[]
}

/** `goodStatus` and `badStatus`: whether the user likes, or dislikes, an answer. */
export enum Opinion {
  none,
  given,
  takenBack,
}

/** `type` of a question that is no plain text. */
export enum AskedAbout {
  machines = 2,
  photo = 3,
}

/** An answer of the assistant. Some fields come from the server, others are set while the answer is on the screen. */
export interface AssistantAnswer {
  itemType: AnswerKind
  cont: string
  /** ids of the records that the card loads */
  ids?: string | string[]
  command?: AssistantCommand[]
  /** id of the stored question and answer */
  slrSesRecId?: string
  id?: string
  problem?: string
  goodStatus?: Opinion
  badStatus?: Opinion
  /** 1: a new answer, not one from the history */
  isPush?: number
  audioUrl?: string
  audioDuration?: number
  dateTime?: string
  /** never 1, which marks a question */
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
  /** true: no answer came, so the server may not have received the question */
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

/** A stored text that is no valid JSON is shown as it is. */
const readAnswer = (text: string) => (recordIn(text) ?? { itemType: 'text', cont: text }) as AssistantAnswer

/** Turns a page of history (newest record first) into a conversation (oldest first, each question before its answer). */
export const toConversation = (records: AssistantHistoryRecord[] = []): ConversationItem[] =>
  [...records].reverse().flatMap((record): ConversationItem[] => {
    const { id, problem, answer, isVoice, voicePath, userVoiceDuration, goodStatus, badStatus, dateTime, problemType } = record
    return [
      { type: 1, cont: problem, id, isVoice, voicePath, userVoiceDuration, goodStatus, badStatus, dateTime, problemType },
      { problem, ...readAnswer(answer), id, slrSesRecId: id, goodStatus, badStatus, dateTime },
    ]
  })

/** Time above a question. Only the first question and the first of each day or hour have one, the others get an empty text. */
export function timeLabel(items: ConversationItem[], index: number): string {
  const item = items[index]!
  const time = item.dateTime
  const next = items[index + 1]
  // Answers with orders or articles may disappear, and a time without an answer would be left
  if (!isQuestion(item) || !time || (next && !isQuestion(next) && ['orderb', 'news'].includes(next.itemType))) return ''
  const before = items[index - 1]?.dateTime ?? ''
  const begins = index === 0
    || (time.length > 10 && time.slice(0, 10) !== before.slice(0, 10))
    || (time.length === 5 && before.length !== 5)
    || time.slice(0, 2) !== before.slice(0, 2)
  return begins ? time : ''
}

/** Looks for a number of workers, names a work and then the pay, as in "我要找5个人收玉米每人一天150元". */
const demand = /^[我俺]?(?:想找|需要找?|要找?|找|招)[\d俩两一二三四五六七八九十]([^种收浇掰\n\r]*[种收浇掰].*(?:每人|每个人|[一1]个人|[一1每]天)[\d一二三四五六七八九十百千万].*)$/

/** What follows the first digit of the number if such a sentence hires nobody. */
const hiresNobody = [
  // It looks for work: "找一个收玉米的活"
  /^[^人]*的(?:活|工作)|^家/,
  // for machines: "找一台收割机", "找一个收玉米的机器"
  /^[\d一二三四五六七八九十百]*(?:[台辆架]|个?无人机|个[^人会开修，]{0,8}机(?!手))/,
  // for land or goods: "要三袋化肥"
  /^[\d一二三四五六七八九十百]*[亩块斤吨袋包桶瓶箱]/,
  // It only asks: "一天150够不够"
  /[?？吗呢]|(.)不\1|[不没]$|多少|怎么|合适/,
  // or is to wait: "先别发布"
  /别发|(?:先不|不要|不用)发/,
]

/** Whether the app publishes a sentence as farm work at once, without a form. The server reads the terms from the words. */
export function isPublishableDemand(text: string): boolean {
  const afterDigit = demand.exec(text)?.[1]
  return afterDigit !== undefined && !hiresNobody.some(form => form.test(afterDigit))
}

/** Replaces the server's answer to such a sentence, once it is published. */
export const demandPublishedAnswer: Partial<AssistantAnswer> = { itemType: 'text', cont: '农活已成功发布，请保持手机保持畅通方便用户跟您联系', command: [] }
