import type { AssistantAnswer } from '../../src/domain/assistant'
import type { Village } from '../core/village'
import type { Point } from '../seed/areas'
import type { User } from '../seed/users'

/** What somebody wants to know, and what the answer may depend on. */
export interface Question {
  text: string
  db: Village
  /** nobody for a visitor */
  user?: User
  /** where the person stands */
  point?: Point
  /** counts the taps on "再次寻找", from 1 */
  page: number
}

export type Reply = Pick<AssistantAnswer, 'itemType' | 'cont' | 'ids' | 'command'>

/** One thing that the assistant understands; nothing when the question is about something else. */
export type Thought = (question: Question) => Reply | undefined

export const say = (cont: string): Reply => ({ itemType: 'text', cont })

/** Words of people inside an answer: some cards draw markup, others plain text, and both show this the same way. */
export const quote = (words: string) =>
  words.replace(/[<>&"]/g, sign => ({ '<': '＜', '>': '＞', '&': '＆', '"': '”' })[sign]!).replace(/\s+/g, ' ').trim().slice(0, 40)
