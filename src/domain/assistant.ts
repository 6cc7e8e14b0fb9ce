import type { BriefPost } from './circle'
import type { MachineCard, SupplyCard, WorkCard, WorkerCard } from './feedItem'
import { recordIn } from './fields'
import type { NewsArticle } from './news'
import type { ProducePrice } from './producePrice'

/** `itemType` of an answer, which decides the card that shows it. */
export type AnswerKind = 'text' | 'yjsw' | 'command' | 'material' | 'machine' | 'busy' | 'someone' | 'news' | 'knowledge'
  | 'orderb' | 'ordera' | 'orderm' | 'others' | 'tips' | 'referer'

/** What a command has found: a product, a machine, a worker, a farm work, an article, a post or a produce price. */
export type FoundRecord = Partial<
  & Pick<SupplyCard, 'materialId' | 'agriculturalMaterialsPhoto' | 'agriculturalMaterialName' | 'agriculturalMaterialPrice'>
  & Pick<MachineCard, 'machineryId' | 'hostPicture' | 'machineryName' | 'rentalUnitPrice'>
  & Pick<WorkerCard, 'createBy' | 'lookFarmPeopleId' | 'realName' | 'industryName' | 'receiveOrderPrice'> & { phone: string }
  & Pick<WorkCard, 'farmWorkId' | 'workTitle' | 'chineseAddress' | 'workQuotation'>
  & Pick<NewsArticle, 'id' | 'promotionalImage' | 'informationalTitle'>
  & BriefPost
  & Omit<ProducePrice, 'releaseDate'>
>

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
  dataList?: FoundRecord[]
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

/** A question to the assistant. */
export interface Question {
  /** the text, or a photo's stored path */
  problem: string
  /** stored path of the user's voice */
  voicePath?: string
  /** id that the question and its answer are to get */
  id?: string
  mapLatitudePerson?: number | ''
  mapLongitudePerson?: number | ''
  type?: AskedAbout | ''
  agriculturalMaterialType?: string
  personalProblem?: string
  /** whether the app posts the question as farm work, too */
  postFarmWork?: boolean
  /** 1: the next results for the same question; `pageNo` counts them from 1 */
  isSearchAgain?: number
  pageNo: number
}

/** The server's answer to a question. */
export interface AssistantReply {
  itemType: AnswerKind
  cont: string
  /** ids of the records that the card loads */
  ids?: string | string[]
  command?: AssistantCommand[]
  /** id of the stored question and answer */
  slrSesRecId?: string
  id?: string
  problem?: string
}

/** An answer on the screen. */
export interface AssistantAnswer extends AssistantReply {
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
  /** marks a question */
  type: 1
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

/** Fills in the text of an answer that only offers commands. It is shown and spoken. */
export const withText = (answer: AssistantAnswer): AssistantAnswer =>
  (answer.itemType === 'command' && !answer.cont ? { ...answer, cont: '请选择您想要的操作。' } : answer)

/** A stored text that is no valid JSON is shown as it is. */
const readAnswer = (text: string) => withText((recordIn(text) ?? { itemType: 'text', cont: text }) as AssistantAnswer)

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

/** People after their number: "5个人", "3名女工", "2个会开拖拉机的". "3个人的活" is work. */
export const people = '(?:[个名位]?[男女老小短零壮年轻]{0,2}(?:人(?![机高少]|的活)|工(?![具作钱资程厂地])|妇女|师傅|劳力|帮手)|个会[开修][^，]{1,6}的)'
const amount = '\\d一二三四五六七八九十百千万'
/** Looks for a number of people, names a work and then the pay: "我要找5个人收玉米每人一天150元". */
const demand = new RegExp([
  `^[我俺]?(?:想找|需要找?|要找?|找|招)(?:\\d+|[俩两一二三四五六七八九十]+)${people}`, '[^种收浇掰\\n]*[种收浇掰].*?',
  `(?:每人|每个人|[一1]个人|[一1每]天)+[${amount}]+(?![${amount}])(?:元|块钱?)?(.*)$`,
].join(''))

/** Terms that can follow the pay. Anything else could take the demand back: "已经找到了", "删除这条". */
const furtherTerms = [
  // Days, hours and phone numbers
  /^[\d一二两三四五六七八九十今明后大天月日号周早晚上中下午点半到至从开始起干来每个人:-]+$/,
  /^\p{L}{0,3}[管包供]\p{L}{0,4}[饭吃住餐顿烟水接送]$/u, /^\p{L}{0,2}车?接\p{L}?送$/u, /^(?:日|现|当天|[干完]+工?)结[账钱算]?$/,
  /^自?带\p{L}{1,4}$/u, /^(?:电话|手机|微信)号?\w+$/, /^\p{L}+(?:不限|[都也就](?:行|中|可以))$/u,
]

/** Whether a text asks something or takes something back: "一天150够不够", "先别发". "不管饭" and "怎么来都行" don't. */
export const isUncertain = (text: string) =>
  /[不没别未甭勿莫了再先等删撤吗呢么?？]|多少|怎|咋|啥|哪|谁|合适|取消|作废/.test(text.replace(/不[管包供限]|(?:怎么|咋|啥|什么|哪|谁)[^，]{0,9}[都也][行中可]/g, ''))

/** Whether the app publishes a sentence as farm work at once, without a form. The server reads the terms from the words. */
export function isPublishableDemand(text: string): boolean {
  const afterPay = demand.exec(text)?.[1]
  // "找两个人收玉米的活" can also look for work that two people can do
  return afterPay !== undefined && !isUncertain(text) && !/的[^，。干]{0,3}活|的工作/.test(text)
    && afterPay.split(/[，。,；;、！!\s]+/).every(part => !part || furtherTerms.some(form => form.test(part)))
}

/** What an answer of the kind "others" says. Its own text only names what can be published. */
export const offerToPublish = '请问您要发布一下哪类信息'

/** Replaces the server's answer to such a sentence, once it is published. */
export const demandPublishedAnswer: Partial<AssistantAnswer> = { itemType: 'text', cont: '农活已成功发布，请保持手机保持畅通方便用户跟您联系', command: [] }

/** An answer as speech. */
export interface Speech {
  audioUrl?: string
  audioDuration?: number
}
