/* Numbers in digits and in Chinese characters. Part of step 2 of reading a spoken sentence, see demand.ts. */

const digits = '零一二三四五六七八九'
const units: Record<string, number> = { 十: 10, 百: 100, 千: 1000, 万: 10_000 }

/** Converts a number as people say it: "150", "两" (2), "一百五" (150), "1千2" (1200). */
export function toNumber(text: string): number {
  const [, figures, unit = '', rest] = /^([\d.]+)([百千万]?)(\d?)$/.exec(text) ?? []
  if (figures) return unit ? (Number(figures) + Number(rest) / 10) * units[unit]! : Number(text)
  let total = 0
  let digit = 0
  let lastUnit = 1
  for (const sign of text.replace(/[两俩]/g, '二')) {
    const unit = units[sign]
    if (unit === 10_000) total = (total + digit || 1) * unit
    else if (unit) total += (digit || 1) * unit
    else digit = digits.indexOf(sign)
    if (unit) digit = 0
    lastUnit = unit ?? (digit ? lastUnit : 1)
  }
  // The last digit of "一百五" means tens, but not that of "一百零五" or "十五"
  return total + digit * Math.max(1, lastUnit >= 100 ? lastUnit / 10 : 1)
}

const digit = '[一二两三四五六七八九]'
const sign = '[零一二两俩三四五六七八九十百千万]'
const oneUnit = '一(?:个?[天晌年月小]|亩(?!地)|共)'
/**
 * The digit after a number can already belong to the next number. "一百五一天" is 150 for one day, "两百三个人" is 200 for
 * three people, but "五十一亩地" is 51 mu.
 */
const nextNumber = `(?=${oneUnit}|${digit}[个人名位])`

/** Source of a regular expression for one number. */
export const spokenNumber = `(\\d{1,9}(?:\\.\\d{1,4})?(?:[百千万]\\d(?![\\d个人名位天])|[百千万])?|${sign}{0,9}(?:[百千万]${digit}?${nextNumber}|(?:百${digit}十${digit}?|[四五六七八九]十)(?=${oneUnit}))|${sign}{1,12})`

/** Two digits in a row that stand for a rough number, as in "三四个" (3 or 4) and "一百五六" (150 or 160). */
const roughNumber = new RegExp(`(${digit}?[十百千])?(一两|一二|两三|二三|三四|三五|四五|五六|六七|七八|八九)([十百千]?)(?:${nextNumber}|(?!${sign}))`, 'y')
const exactNumber = new RegExp(spokenNumber, 'y')
/** "150到180". "干3天到11点" is no range. */
const rangeLink = /(?:元|块钱?|个|天|亩)?(?:到|至|[-~—～])/y
/** "3、4个" */
const choiceLink = /[、,，](?=\d(?:个|人|天|亩))/y

function matchAt(form: RegExp, text: string, at: number) {
  form.lastIndex = at
  return form.exec(text)
}

/** Reads the number that begins at position `at`. `low` and `high` differ for ranges and rough numbers; `end` is the position behind it. */
export function numberAt(text: string, at: number): { low: number; high: number; end: number } | undefined {
  const [rough, head = '', pair, scale] = matchAt(roughNumber, text, at) ?? []
  if (pair) {
    const one = scale ? units[scale]! : Math.max(1, (units[head.at(-1)!] ?? 1) / 10)
    const [low, high] = [...pair].map(sign => toNumber(head || '零') + toNumber(sign) * one) as [number, number]
    return { low, high, end: at + rough!.length }
  }
  const first = matchAt(exactNumber, text, at)?.[0]
  if (!first) return undefined
  const end = at + first.length
  const low = toNumber(first)
  const link = matchAt(rangeLink, text, end) ?? (/^\d$/.test(first) ? matchAt(choiceLink, text, end) : undefined)
  const second = link && matchAt(exactNumber, text, end + link[0].length)?.[0]
  return second && toNumber(second) > low && !/^[点号日月:：]/.test(text.slice(end + link[0].length + second.length))
    ? { low, high: toNumber(second), end: end + link[0].length + second.length }
    : { low, high: low, end }
}

/** Words after which a number, a day or an hour is only rough: "至少3个", "大概明天". */
export const isRoughAfter = /(?:[至最]少|[最顶]多|最[晚迟早]|起码|大[概约]|差不多|约|将近|可能|估计|不[到超低少][过于]?|[高低多少早晚]于)[得要有是给找]?$/
