/*
 * Reads what users say or type when they look for workers, such as "找3个人收白菜，后天，每人每天150元".
 *
 * There are three entry points:
 * - `readDemand` in this file: does a sentence look for workers, for which work and on which terms?
 * - `readWork` in spokenWork.ts: the fields of a farm work
 * - `readLease` in spokenLease.ts: the fields of a land lease
 *
 * Each of them takes these steps:
 * 1. plainWords.ts replaces dialect words and typical errors of speech recognition.
 * 2. spokenPieces.ts cuts the sentence into pieces: amounts ("3个人"), days ("后天"), "每天", pauses and other words.
 *    It uses spokenNumber.ts for numbers, and spokenDay.ts for days and times.
 * 3. spokenPrice.ts finds the prices and what they are for: 150 yuan per worker and day.
 * 4. spokenTerms.ts finds the start, the number of workers, the size of the work and the wage (not for leases).
 * 5. `workIn` in this file finds the work itself, with the words of fieldJob.ts and crops.ts (not for leases).
 * 6. hiring.ts decides whether the sentence hires anyone (only for `readDemand`).
 */

import { cropIn } from './crops'
import { WorkUnit } from './farmWork'
import { jobIn, jobsIn } from './fieldJob'
import { hiringIn } from './hiring'
import { type Piece, piecesOf } from './spokenPieces'
import { type Terms, termsIn } from './spokenTerms'
import { chinaTime, comingDayName } from './time'

export interface Demand extends Terms {
  /** such as "收玉米" */
  work: string
  /** codes of the job types */
  jobs: string
  /** The text hires workers. */
  isWanted: boolean
  /** It can be published as it is. */
  isClear: boolean
}

/** Words that look for workers. The work is usually named after them: "种了15亩蒜，找8个人挖蒜". */
const seeking = /[找招雇寻缺需请叫喊要]/
/** What follows the name of a work: "收玉米的", "掰棒子一天150左右". */
const afterWork = /[，的了上吧吗管包给干去来在到要就得需缺招找工人男女不]|大概|左右|电话/

/** The work in the words of the sentence, such as "收玉米", and the codes of its job types. */
export function workIn(pieces: Piece[]) {
  // Amounts in the middle of the work are left out: "拔两天草" becomes "拔草", "收10亩玉米" becomes "收玉米"
  const isInsideWork = (piece: Piece) => piece.kind === 'amount' && (['people', 'mu', 'thing'].includes(piece.unit ?? '') || piece.unit === 'day' && piece.low !== 1)
  const text = pieces.map(piece => (piece.kind === 'words' ? piece.said : isInsideWork(piece) ? '' : '，')).join('')
  const afterSeeking = text.slice(Math.max(text.search(seeking), 0))
  const [words, job] = [afterSeeking, text].map(some => [some, jobIn(some)] as const).find(([, found]) => found) ?? []
  if (!words || !job) return undefined
  const [said = ''] = words.slice(job.at).replace('一下', '').split(afterWork)
  const work = (said.length < job.verb.length ? job.verb : said.slice(0, 10)).replace(/^[该要]/, '')
  return { work: work.length > 1 ? work : work + (cropIn(text) ?? (work === '浇' ? '地' : '')), jobs: jobsIn(words.slice(job.at).split('，')[0]!), isPlace: job.isPlace }
}

/** Reads the work and its terms from a text. Returns undefined if the text names no work. */
export function readDemand(text: string, now = chinaTime()): Demand | undefined {
  const pieces = piecesOf(text)
  const terms = termsIn(pieces, now)
  const { people, isPriced } = terms
  // With a number of workers and a price the sentence surely looks for workers, even if the work is unknown
  const found = workIn(pieces) ?? (terms.seeksWorkers && people && isPriced ? { work: '干活', jobs: '0001', isPlace: true } : undefined)
  if (!found) return undefined
  const { isPlace, ...work } = found
  const { isWanted, isDoubtful } = hiringIn(text, terms)
  return { ...terms, ...work, isWanted, isClear: isWanted && !isDoubtful && terms.isExact && !isPlace }
}

/** Title of a farm work, such as "找3个人收白菜". */
export const demandTitle = ({ people, work }: Pick<Demand, 'people' | 'work'>) => `找${people ? `${people}个` : ''}人${work}`

/** Repeats to the user what was understood: "找3个人收白菜，后天，每人每天150元". */
export function describeDemand({ start, isNamed, days, mu, price, lowest, unit, isPriced, ...demand }: Demand, now = chinaTime()) {
  const daysAhead = start.startOf('day').diff(now.startOf('day'), 'day')
  const sum = lowest === price ? price : `${lowest}到${price}`
  return [
    demandTitle(demand),
    isNamed ? comingDayName(start, daysAhead) : '没说哪天，先按明天',
    days && days !== 1 && `干${days === 0.5 ? '半' : days}天`,
    unit === WorkUnit.mu && mu && `${mu}亩`,
    price ? `每${unit === WorkUnit.mu ? '亩' : '人每天'}${sum}元` : isPriced ? '工钱照您说的' : '工钱没说',
  ].filter(Boolean).join('，')
}
