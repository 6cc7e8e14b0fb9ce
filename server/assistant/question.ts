import type { AssistantAnswer, AssistantCommand } from '../../src/domain/assistant'
import type { Village } from '../core/village'
import type { Point } from '../seed/areas'
import type { User } from '../seed/users'
import type { Piece } from './vocabulary'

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

/** With the words in which the rules read it, and those of them that tell something. */
export interface Heard extends Question {
  plain: string
  pieces: Piece[]
}

export type Reply = Pick<AssistantAnswer, 'itemType' | 'cont' | 'ids' | 'command'>

/** One thing that the assistant can answer; nothing when it turns out to be about something else. */
export type Thought = (question: Heard) => Reply | undefined

export const say = (cont: string): Reply => ({ itemType: 'text', cont })

export const command = (cont: string, ...commands: AssistantCommand[]): Reply => ({ itemType: 'command', cont, command: commands })

/** Ways to pages, each with its name and what stands at the end of its row. */
export const lead = (cont: string, ...ways: [name: string, page: string, word?: string][]) =>
  command(cont, ...ways.map(([commandName, page, commandWord = '打开']) => ({ commandType: '页面', commandName, commandWord, page })))

/** Words of people inside an answer: some cards draw markup, others plain text, and both show this the same way. */
export const quote = (words: string) =>
  words.replace(/[<>&"]/g, sign => ({ '<': '＜', '>': '＞', '&': '＆', '"': '”' })[sign]!).replace(/\s+/g, ' ').trim().slice(0, 40)
