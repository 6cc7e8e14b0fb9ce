import type { AssistantAnswer, AssistantCommand } from '../../src/domain/assistant'
import { cutText } from '../reading/cutText'
import type { Database } from '../core/database'
import type { Point } from '../seed/areas'
import type { User } from '../seed/users'
import type { Keyword } from './vocabulary'

export interface Question {
  text: string
  db: Database
  /** missing for a visitor */
  user?: User
  /** the user's position */
  point?: Point
  /** counts the taps on "再次寻找", from 1 */
  page: number
}

export interface ParsedQuestion extends Question {
  /** the text without spaces, dialect and dictation errors */
  plain: string
  keywords: Keyword[]
}

export type Reply = Pick<AssistantAnswer, 'itemType' | 'cont' | 'ids' | 'command'>

/** Returns nothing if the question is about something else. */
export type AnswerFunction = (question: ParsedQuestion) => Reply | undefined

export const say = (cont: string): Reply => ({ itemType: 'text', cont })

export const command = (cont: string, ...commands: AssistantCommand[]): Reply => ({ itemType: 'command', cont, command: commands })

/** A text with links to pages below. `word` stands at the end of the link's row. */
export const sayWithLinks = (cont: string, ...links: [name: string, page: string, word?: string][]) =>
  command(cont, ...links.map(([commandName, page, commandWord = '打开']) => ({ commandType: '页面', commandName, commandWord, page })))

/** Makes a user's words safe inside an answer, which some cards show as HTML and others as plain text. */
export const quote = (words: string) =>
  cutText(words.replace(/[<>&"]/g, sign => ({ '<': '＜', '>': '＞', '&': '＆', '"': '”' })[sign]!).replace(/\s+/g, ' ').trim(), 40)
