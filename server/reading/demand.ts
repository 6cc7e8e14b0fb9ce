/*
 * Reads what users say or type when they look for workers, such as "找3个人收白菜，后天，每人每天150元". What isn't certain stays open.
 *
 * There are three entry points:
 * - `readDemand` in this file: does a sentence look for workers, for which work and on which terms?
 * - `readWork` in work.ts: the fields of a farm work
 * - `readLease` in lease.ts: the fields of a land lease
 *
 * Each of them takes these steps:
 * 1. plainWords.ts replaces dialect words and typical errors of speech recognition.
 * 2. pieces.ts cuts the sentence into pieces: amounts ("3个人"), days ("后天"), "每天", pauses and other words.
 *    It uses number.ts for numbers, and when.ts for days and hours.
 * 3. price.ts finds the prices and what they are for: 150 yuan per worker and day.
 * 4. terms.ts finds the number of workers, the size of the work and the wage, and when.ts the days and hours (not for leases).
 * 5. `workIn` in this file finds the work itself, with the words of fieldJob.ts and crops.ts (not for leases).
 * 6. hiring.ts decides whether the sentence hires anyone (only for `readDemand`).
 */

import type { Dayjs } from 'dayjs'
import { WorkUnit } from '../../src/domain/farmWork'
import { chinaTime } from '../../src/domain/time'
import { cropIn } from './crops'
import { jobIn, jobsIn } from './fieldJob'
import { isHiring } from './hiring'
import { type Piece, piecesOf } from './pieces'
import { type Terms, termsIn } from './terms'

export type Demand = Terms & {
  /** such as "收玉米" */
  work: string
  /** codes of the job types */
  jobs: string
  /** The text hires workers. */
  isWanted: boolean
}

/** Words that look for workers. The work is usually named after them: "种了15亩蒜，找8个人挖蒜". */
const seeking = /[找招雇寻缺需请叫喊要]/
/** What follows the name of a work: "收玉米的", "掰棒子一天150左右". */
const afterWork = /[，的了上吧吗管包给干去来在到要就得需缺招找工人男女不我昨]|大概|左右|电话/

/** The work in the words of the sentence, such as "收玉米", and the codes of its job types. */
export function workIn(pieces: Piece[]) {
  // Amounts in the middle of the work are left out: "拔两天草" becomes "拔草", "收10亩玉米" becomes "收玉米"
  const isInsideWork = (piece: Piece) => piece.kind === 'amount' && (['people', 'mu', 'thing'].includes(piece.unit ?? '') || piece.unit === 'day' && piece.count !== 1)
  const text = pieces.map(piece => (piece.kind === 'words' ? piece.said : isInsideWork(piece) ? '' : '，')).join('')
  const afterSeeking = text.slice(Math.max(text.search(seeking), 0))
  // "盖大棚雇小工" is about the shed
  const found = [afterSeeking, text].map(some => [some, jobIn(some)] as const).filter(([, job]) => job)
  const [words, job] = found.find(([, job]) => !job!.verb.endsWith('工')) ?? found[0] ?? []
  if (!words || !job) return undefined
  const [said = ''] = words.slice(job.at).replace('一下', '').split(afterWork)
  const work = (said.length < job.verb.length ? job.verb : said.slice(0, 10)).replace(/^[该要]/, '')
  return { work: work.length > 1 ? work : work + (cropIn(text) ?? (work === '浇' ? '地' : '')), jobs: jobsIn(words.slice(job.at).split('，')[0]!) }
}

/** Reads the work and its terms from a text. Returns undefined if the text names no work. */
export function readDemand(text: string, now = chinaTime()): Demand | undefined {
  const pieces = piecesOf(text)
  const terms = termsIn(pieces, now)
  // With a number of workers and a price the sentence surely looks for workers, even if the work is unknown
  const work = workIn(pieces) ?? (terms.seeksWorkers && terms.people !== undefined && terms.isPriced ? { work: '干活', jobs: '0001' } : undefined)
  return work && { ...terms, ...work, isWanted: isHiring(text, terms) }
}

/** Title of a farm work, such as "找3个人收白菜". */
export const demandTitle = ({ people, work }: Pick<Demand, 'people' | 'work'>) => `找${people ? `${people}个` : ''}人${work}`

/** "明天", or such as "3月5日" */
const dayName = (day: Dayjs, now: Dayjs) => ['今天', '明天', '后天', '大后天'][day.diff(now.startOf('day'), 'day')] ?? day.format('M月D日')

/** Repeats to the user what was understood: "找3个人收白菜，后天，每人每天150元". */
export function describeDemand({ when: { day, isNamed }, days, mu, price, unit, isPriced, ...demand }: Demand, now = chinaTime()) {
  return [
    demandTitle(demand),
    day ? dayName(day, now) : isNamed ? '日子照您说的' : '哪天没说',
    days && days !== 1 && `干${days === 0.5 ? '半' : days}天`,
    unit === WorkUnit.mu && mu && `${mu}亩`,
    price ? `每${unit === WorkUnit.mu ? '亩' : '人每天'}${price}元` : isPriced ? '工钱照您说的' : '工钱没说',
  ].filter(Boolean).join('，')
}
