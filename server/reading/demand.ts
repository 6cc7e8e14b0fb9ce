/*
 * Reads what users say or type when they look for workers, such as "找3个人收白菜，后天，每人每天150元". Only plain words count. Everything else
 * stays open, because workers read the words too.
 *
 * - plainWords.ts replaces dialect words and typical errors of speech recognition.
 * - when.ts finds days and hours, terms.ts the number of workers, the size of the work and the wage.
 * - fieldJob.ts and crops.ts know the words for works.
 * - work.ts makes the fields of a farm work from them, lease.ts those of a land lease.
 */

import type { Dayjs } from 'dayjs'
import { isUncertain, people } from '../../src/domain/assistant'
import { WorkUnit } from '../../src/domain/farmWork'
import { chinaTime } from '../../src/domain/time'
import { cutText } from './cutText'
import { cropIn } from './crops'
import { jobIn, jobsIn } from './fieldJob'
import { termsIn } from './terms'

/** Words that look for workers. The work is usually named after them: "种了15亩蒜，找8个人挖蒜". */
const seeking = /[找招雇寻缺需请叫喊要]/
/** Looks for workers: "找几个人", "招女工", "要6个", "找2个会电焊的". "找一个收玉米的活" doesn't. */
const seeksWorkers = new RegExp(
  `[找招雇请要需缺来叫喊呼用](?:[\\d一二两三四五六七八九十几]+[多来]?|[些点])?${people}|[找招雇请要缺来](?:\\d+|[二两三四五六七八九十几]+)[个名位](?:会|，|[^，机车]{1,8}的，)`,
)
/** "谁家要人", "附近有没有招人的" */
const asksForWork = /[哪谁](?!天)|有没有/
/** What follows the name of a work: "收玉米的", "掰棒子管饭". */
const afterWork = /[，；的了上吧吗管包给干去来在到要就得需缺招找工人男女不我每\d]|[一二两三四五六七八九十几][个名位天]|大概|左右|电话/

/** The work in the words of a text, such as "收玉米", and the codes of its job types. */
export function workIn(text: string) {
  // "收10亩玉米" becomes "收玉米"
  const whole = text.replace(/[\d一二两三四五六七八九十百几多]{1,6}亩(?:地的?)?/g, '')
  const words = [whole.slice(Math.max(whole.search(seeking), 0)), whole].find(jobIn)
  if (!words) return undefined
  const { at, verb } = jobIn(words)!
  const [said = ''] = words.slice(at).replace('一下', '').split(afterWork)
  const work = said.length < verb.length ? verb : cutText(said, 10)
  return { work: work.length > 1 ? work : work + (cropIn(text) ?? (work === '浇' ? '地' : '')), jobs: jobsIn(words.slice(at).split('，')[0]!) }
}

/** Reads the work and its terms from a text. Returns undefined if the text names no work. `isWanted`: it hires workers. */
export function readDemand(text: string, now = chinaTime()) {
  const { rest, ...terms } = termsIn(text, now)
  const work = workIn(rest)
  const demand = rest.slice(rest.search(seeksWorkers))
  return work && { ...terms, ...work, isWanted: seeksWorkers.test(demand) && !isUncertain(demand) && !asksForWork.test(rest) }
}
type Demand = NonNullable<ReturnType<typeof readDemand>>

/** Title of a farm work, such as "找3个人收白菜". */
export const demandTitle = ({ people, work }: Pick<Demand, 'people' | 'work'>) => `找${people ? `${people}个` : ''}人${work}`

/** "明天", or such as "3月5日" */
const dayName = (day: Dayjs, now: Dayjs) => ['今天', '明天', '后天', '大后天'][day.diff(now.startOf('day'), 'day')] ?? day.format('M月D日')

/** Repeats to the user what was understood: "找3个人收白菜，后天，每人每天150元". */
export function describeDemand({ first, days, mu, price, unit, ...demand }: Demand, now = chinaTime()) {
  return [
    demandTitle(demand),
    first && dayName(first, now),
    days && days !== 1 && `干${days}天`,
    unit === WorkUnit.mu && mu && `${mu}亩`,
    price && `每${unit === WorkUnit.mu ? '亩' : '人每天'}${price}元`,
  ].filter(Boolean).join('，')
}
