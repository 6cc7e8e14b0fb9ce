/* Step 2 of reading a spoken sentence, see demand.ts: `piecesOf` cuts the sentence into pieces. */

import type { Dayjs } from 'dayjs'
import { longestText } from '../../src/domain/limits'
import { amountLimit } from '../../src/domain/money'
import { isRoughAfter, numberAt, toNumber } from './number'
import { inPlainWords } from './plainWords'
import { dayAt, hourAt } from './when'

/** What an amount counts, or what a price is for. "thing" is any unit that no worker is paid by. */
export type Unit = 'people' | 'day' | 'hour' | 'mu' | 'year' | 'yuan' | 'thing'

/** One piece of a sentence. `said` is its text. */
export type Piece = { said: string } & (
  | { kind: 'words' | 'pause' }
  /** A day such as "下周三". `find` gives the first one from a day on, or nothing if the words can mean several days. */
  | { kind: 'day'; find: (from: Dayjs, today: Dayjs) => Dayjs | undefined }
  /** A time such as "下午两点", where `clock` is 2, or a part of the day without one. `clock` is NaN if the time isn't clear. */
  | { kind: 'hour'; part: string; clock?: number }
  /** "每天" */
  | { kind: 'each'; unit: Unit }
  /** "一共" */
  | { kind: 'total' }
  /** "日结": the workers are paid every day */
  | { kind: 'daily' }
  /**
   * A number with its unit, such as "3个人". A bare number has no `unit`. `count` is NaN if it isn't exact: "三四个", "几个", "150左右".
   * `isPeriod`: a period that a price can be for, such as "一个星期".
   */
  | { kind: 'amount'; unit?: Unit; count: number; isPeriod?: boolean }
)
export type AmountPiece = Extract<Piece, { kind: 'amount' }>
export const isAmount = (piece: Piece): piece is AmountPiece => piece.kind === 'amount'

/** Matches only at `lastIndex`. */
const sticky = (form: string) => new RegExp(form, 'y')

const things = '(?:公里|分钟|包(?![吃住饭三两一早午中晚烟])|[%％斤吨袋箱筐篮桶瓶捆捧车趟棵株颗头只垄行畦米里粒盆盘张件套台辆架条根把口眼岁次回遍顿层块片分度组队级])'

/** Pieces that are no days, hours or amounts, each with examples. They are tried first, because many contain digits that are no amount. */
export const pieceForms: [form: RegExp, kind: Piece['kind'], unit?: Unit, ...examples: string[]][] = [
  [sticky('[，。,.；;：:！!？?、\\s()（）“”"]'), 'pause', undefined, '，'],
  [sticky('1\\d{2}[- ]?\\d{4}[- ]?\\d{4}|\\d{7,}|\\d{3,4}-\\d{7,8}|[零幺一二三四五六七八九]{6,}'), 'words', undefined, '13812345678', '0530-1234567', '幺三八一二三四'],
  [sticky('(?:QQ|微信)号?[:：]?\\w+|\\d{2,3}(?=[国省县]道)|(?<=年[龄纪][^，。\\d]{0,4})\\d\\d(?!岁)'), 'words', undefined, 'QQ123456'],
  [sticky('(?:19|20)\\d\\d年(?!\\d{1,2}月)'), 'words', undefined, '2026年'],
  [sticky('一(?:[点些起直定样般会季家边帮群伙路]|下(?!午))|千万(?=[别不要])|十分|万一|第[一二三四五六七八九十\\d]'), 'words', undefined, '一起', '第二'],
  [sticky('门牌\\d+号?|(?:\\d{1,4}|[一二三四五六七八九十]{1,3})(?:号|#)(?=[大机水冷]?[井泵棚楼院门路线库仓村坑沟渠闸厂车园]|[地田机])'), 'words', undefined, '3号井'],
  [sticky('日结|(?<![\\d二两三四五六七八九十几])天结|当[天日](?:就|现)?(?:结|给钱)|现结|[一1][天日][一1]?(?:结算?|算|清|发)|干一天[结算给]一天'), 'daily', undefined, '日结', '一天一结', '干一天结一天'],
  [sticky('一共|总共|共计|合计|总计|统共|拢共|总价|一口价|包干|包圆|包给|包出去|通共|共(?=\\d)'), 'total', undefined, '一共'],
  [sticky('[每按论]一?(?:个工人|个人|人头|[人位名])|人均|[/一]人(?=[/一每]?[天日亩])'), 'each', 'people', '每人', '按人头'],
  [sticky('(?:每一?个?|[按论/])[天日工]|日薪|[日天]工[资价]'), 'each', 'day', '每天', '按天'],
  [sticky('(?:每一?|[按论/])亩地?'), 'each', 'mu', '每亩'],
  [sticky('(?:每一?个?|[按论/])(?:小时|钟头|时)|时薪'), 'each', 'hour', '每小时'],
  [sticky('(?:每一?|[按论/])年'), 'each', 'year', '每年'],
  [sticky(`(?:每一?个?|[按论/])${things}`), 'each', 'thing', '每斤'],
]

/** Words for units: the unit, how much of it the word means (a week is 7 days), and `isPeriod` of the amount. */
const unitForms: [RegExp, Unit, number, boolean?][] = [
  [sticky('个?(?:小时|钟头)'), 'hour', 1],
  [sticky('个?(?:星期|礼拜)|周'), 'day', 7, true],
  // 30 days or 26
  [sticky('个月'), 'day', NaN, true],
  [sticky('个?(?:早[上晨]|上午|下午|半天|半晌|前晌|后晌)|晌午?'), 'day', 0.5, true],
  [sticky('个?(?:晚上|夜里?|白天|整天)|宿'), 'day', 1, true],
  // "一个工150" is the pay for a day, but "找一个工" looks for a worker
  [sticky('天(?![亮黑气]|[一不]亮)|日(?!结)|个工[日天]|(?<![找招雇要请缺用差需]一)(?<=一)个工(?![人作钱资程地])'), 'day', 1],
  [sticky('亩'), 'mu', 1],
  [sticky('年'), 'year', 1],
  // "两块地" is no sum
  [sticky('元钱?|圆|块钱|块(?![地田石砖])'), 'yuan', 1],
  [sticky('[毛角]钱?'), 'yuan', 0.1],
  // "3个" are workers, but "3个大棚" aren't
  [sticky('个(?=[大小]?棚|[院池塘坑圈村地袋箱筐桶包井泵事活群机车果头]|电话|苹果|西?瓜|萝卜|孩子)'), 'thing', 1],
  [sticky('个?(?:人|工人|男(?![的女])|女(?!的))|名|位|口子|口人|个(?:工(?![作钱资程地具]))?'), 'people', 1],
  [sticky(things), 'thing', 1],
]

/** The first row of a list whose expression matches at position `at`, with the matched text. */
function matchAt<T extends [RegExp, ...unknown[]]>(list: T[], text: string, at: number) {
  for (const row of list) {
    row[0].lastIndex = at
    const said = row[0].exec(text)?.[0]
    if (said) return { row, said }
  }
  return undefined
}

/** Words in and after an amount that make it rough: "三十多个", "150左右". */
const [roughly, roughAfter] = [sticky('[多几]|[来把](?=[个块元天亩斤])'), sticky('多|左右|上下|往上|不等|[以之][上下内]|起(?![来蒜花红土地大葱姜生山萝苗鱼猪垄])')]
/** "两亩半" */
const half = sticky('半(?![天晌个亩价])')
/** "三亩六分地" */
const tenths = sticky('[\\d一二三四五六七八九]分')

function amountAt(text: string, at: number): AmountPiece | undefined {
  const number = text[at] === '半' ? { low: 0.5, high: 0.5, end: at + 1 } : text[at] === '几' ? { low: 0, high: NaN, end: at + 1 } : numberAt(text, at)
  if (!number || number.high >= amountLimit) return undefined
  let { end } = number
  const take = <T extends [RegExp, ...unknown[]]>(...forms: T[]) => {
    const found = matchAt(forms, text, end)
    end += found?.said.length ?? 0
    return found
  }
  const isRough = [take([roughly])]
  // "一天二百上午来" doesn't mean 200 mornings
  const found = take(...unitForms.filter(([,, , isPeriod]) => !isPeriod || number.low < 10))
  const [, unit, size = 1, isWholePeriod] = found?.row ?? []
  const fraction = found && take([half], [tenths])?.said
  isRough.push(take([roughAfter]))
  // "百十块" has no first digit
  const isExact = number.low === number.high && !/[百千万]/.test(text[at]!) && !isRough.some(Boolean) && !isRoughAfter.test(text.slice(0, at))
  const added = !fraction ? 0 : fraction === '半' ? 0.5 : toNumber(fraction[0]!) / 10
  return {
    kind: 'amount', said: text.slice(at, end), unit, count: isExact ? (number.low + added) * size : NaN, isPeriod: isWholePeriod || text[at] === '半' && unit === 'day',
  }
}

/** Words that are replaced so that the expressions above need fewer cases. Some are errors of speech recognition. */
const synonyms: [RegExp, string][] = [
  [/仨/g, '三个'], [/俩(?!人)/g, '两个'], [/[瓣办班](?=玉米|棒子)/g, '掰'],
  [/早([\d一二三四五六七八九十]+)点?到?晚([\d一二三四五六七八九十]+)(?:点(?![半\d])|(?![\d十点百个天亩元块]))/g, '早上$1点到晚上$2点'], [/(周|星期|礼拜)六、?[日天]/g, '$1六$1日'],
  [/明后两天/g, '明天和后天'], [/今明两天/g, '今天和明天'],
  [/每个?月|月工?[资薪]/g, '一个月'], [/每(?:周|个?星期|个?礼拜)(?![一二三四五六日天末])/g, '一个星期'],
  [/每个?(?=[上下]午|晚上|夜里)/g, '一个'], [/每[晚夜]/g, '一个晚上'],
]

/** Cuts a sentence into pieces. */
export function piecesOf(sentence: string): Piece[] {
  const plain = inPlainWords(sentence.slice(0, longestText)).replace(/[０-９／]/g, sign => String.fromCharCode(sign.charCodeAt(0) - 0xfee0))
    .replace(/ ?([到至~～—-]) ?/g, '$1').replace(/(?<!\d)(\d{1,2}) (?=[个名位亩点号月日天])|(\d) (?=[元块])/g, '$1$2')
  const text = synonyms.reduce((words, [form, synonym]) => words.replace(form, synonym), plain)
  const pieces: Piece[] = []
  for (let at = 0; at < text.length;) {
    const found = matchAt(pieceForms, text, at)
    const piece: Piece = found ? { kind: found.row[1], said: found.said, unit: found.row[2] } as Piece
      : dayAt(text, at) ?? hourAt(text, at) ?? amountAt(text, at) ?? { kind: 'words', said: text[at]! }
    const before = pieces.at(-1)
    // "找两掰棒子的" means two people
    if (piece.kind === 'amount' && /[找招雇]$/.test(before?.said ?? '')) piece.unit ??= 'people'
    if (piece.kind === 'words' && before?.kind === 'words') before.said += piece.said
    else pieces.push(piece)
    at += piece.said.length
  }
  return pieces
}

/** The amounts in one unit. Without a unit, the bare numbers. */
export const amountsOf = (pieces: Piece[], unit?: Unit) => pieces.filter(isAmount).filter(one => one.unit === unit)

/**
 * The total of several amounts, undefined without any. If the first one is the sum of the others, it is the total already:
 * "10亩，6亩玉米，4亩大豆". NaN if it isn't clear whether they belong together.
 */
export function totalOf(amounts: AmountPiece[]): number | undefined {
  const [first, ...others] = amounts.map(one => one.count)
  return !others.length || first === others.reduce((sum, one) => sum + one, 0) || others.every(one => one === first) ? first : NaN
}
