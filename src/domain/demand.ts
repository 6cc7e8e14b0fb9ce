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
 */

import { cropIn } from './crops'
import { WorkUnit } from './farmWork'
import { jobIn, jobsIn } from './fieldJob'
import { inPlainWords } from './plainWords'
import { type Piece, piecesOf } from './spokenPieces'
import { type Terms, termsIn } from './spokenTerms'
import { chinaTime, comingDayName } from './time'

export interface Demand extends Terms {
  /** such as "收玉米" */
  work: string
  /** codes of the job types */
  jobs: string
}

/** Words that look for workers. The work is usually named after them. */
const seeking = /[找招雇寻缺需]|[请叫喊](?!问)|要(?!是|不)/

/** The work in the words of the sentence, such as "收玉米", and the codes of its job types. */
export function workIn(pieces: Piece[]) {
  // Amounts in the middle of the work are left out: "拔两天草" becomes "拔草", "收10亩玉米" becomes "收玉米"
  const isInsideWork = (piece: Piece) => piece.kind === 'amount' && (['people', 'mu', 'thing'].includes(piece.unit ?? '') || piece.unit === 'day' && piece.low !== 1)
  const text = pieces.map(piece => (piece.kind === 'words' ? piece.said : isInsideWork(piece) ? '' : '，')).join('')
  const afterSeeking = text.slice(Math.max(text.search(seeking), 0))
  const [words, job] = [afterSeeking, text].map(some => [some, jobIn(some)] as const).find(([, found]) => found) ?? []
  if (!words || !job) return undefined
  const [said = ''] = words.slice(job.at).replace('一下', '').split(/[，的了上吧吗管包给干去来在到要就得需缺招找工人男女不]|大概|左右|电话/)
  const work = (said.length < job.verb.length ? job.verb : said.slice(0, 10)).replace(/^[该要]/, '')
  return { work: work.length > 1 ? work : work + (cropIn(text) ?? (work === '浇' ? '地' : '')), jobs: jobsIn(words.slice(job.at).split('，')[0]!), isPlace: job.isPlace }
}

/** Sentences that don't hire anyone: the user asks a question, looks for work, a machine or land, sells something, tells a story, or cancels. */
const notHiring = new RegExp([
  '多少|怎么|哪(?!天都)|什么(?!都)|有没有|靠谱|不(?:想|用|需|再)?(?:要|找|招|雇|请)(?:人|了)|别[找招雇]|取消|下架|删|值[不得]|算了|(?:^|[^就])[够满]了',
  '[找要包](?:\\d{1,4}|[一二两三四五六七八九十百]{1,4})[来多几]?亩',
  '(?:有人|谁家?|附近|那边|人家)(?:在|有)?[找招雇要]|谁家[^，。]{0,8}要[^，。]{0,2}人|用机器|打捆|招工[不吗没]|教教|专家|教授|明白人|想去|[找接寻]活|零工|[想找去][^，。想找去]{0,8}打工|的工作|报名|我们?(?:想|能|会)干|我们?[能会]',
  '[找招雇请要](?:了|到了|过)|昨|去年|上[次回周]|以前|刚才|前天|本来|听说|据说|改[成为]',
  // "找一个收玉米的活", but not "收玉米的活不重"
  '[找寻接有要那][^，。找寻接有要那]{0,20}的活(?!儿?[不很轻重累多少急])|那个活?$',
].join('|'))

/** Machines, land and goods. The sentence is about them only if they are in the same part of it as the hiring: "收割机进不去，找5个人". */
const aboutThings = /租|承包|转让|合伙|入股|机手|[收播旋插打挖][^，。]{0,2}机|拖拉机|无人机|飞机|[卖买]|人的(?![活工])|每人[出交]/
/** Looks for a number of workers. */
const hires = /[找招雇寻请缺叫喊要需](?:\d+|[一二两三四五六七八九十几]+)[个名位]/

/** Questions and sentences about other people. They may hire someone, but the user has to confirm. */
const isDoubtful = /[?？吗嘛么呢]|[行中好对是能要会够贵]不[行中好对是能要会够贵]|不$|合适|划算|别人|邻居|他/

/**
 * Reads the work and its terms from a text. Returns undefined if the text names no work. `isWanted` says whether the text looks for
 * workers, `isClear` whether it can be published as it is.
 */
export function readDemand(text: string, now = chinaTime()): Demand | undefined {
  const pieces = piecesOf(text)
  const terms = termsIn(pieces, now)
  const { people, isPriced } = terms
  // With a number of workers and a price the sentence surely looks for workers, even if the work is unknown
  const found = workIn(pieces) ?? (terms.isWanted && people && isPriced ? { work: '干活', jobs: '0001', isPlace: true } : undefined)
  if (!found) return undefined
  const { isPlace, ...work } = found
  // "3个零工" and "会开拖拉机的" are workers
  const words = inPlainWords(text).replace(/干[^，。]{0,8}的活/g, '').replace(/([个名位])零工/g, '$1工人').replace(/会[开用修][^，。]{0,5}机/g, '会干')
  const hiringPart = words.split(/[，。,；;]/).find(part => hires.test(part)) ?? words
  // "收玉米5个人，一天150" looks for workers without a word such as "找"
  const isWanted = (terms.isWanted || Boolean(people && isPriced && !/我们|我[和跟会能干]|咱|[挣要找付]|就[去干]/.test(words))) && !notHiring.test(words) && !aboutThings.test(hiringPart)
  return { ...terms, ...work, isWanted, isClear: isWanted && terms.isClear && !isPlace && !isDoubtful.test(words) }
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
