const digits = '零一二三四五六七八九'
const units: Record<string, number> = { 十: 10, 百: 100, 千: 1000, 万: 10_000 }

/** A number as people say it: "150", "两", "一百五", "1千2". */
export function toNumber(text: string): number {
  const [, figures, unit = '', rest] = /^([\d.]+)([十百千万]?)(\d?)$/.exec(text) ?? []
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
  // "一百五" leaves the last unit out, "一百零五" and "十五" do not
  return total + digit * Math.max(1, lastUnit >= 100 ? lastUnit / 10 : 1)
}

const digit = '[一二两三四五六七八九]'
const sign = '[零一二两俩三四五六七八九十百千万]'
/** Where the next number begins: "一百五一天" is 150 for one day, "两百三个人" 200 for three people, and "五十一亩地" one field. */
const nextUnit = '一(?:个?[天晌年月小]|亩(?!地)|共)'
const next = `(?=${nextUnit}|${digit}[个人名位])`

export const spokenNumber = `(\\d+(?:\\.\\d+)?(?:[百千万]\\d(?![\\d个人名位天])|[十百千万])?|${sign}{0,9}(?:[百千万]${digit}?${next}|(?:百${digit}十${digit}?|[四五六七八九]十)(?=${nextUnit}))|${sign}{1,12})`

/** Neighbours, as in "三四个" and "一百五六". */
const guess = new RegExp(`(${digit}?[十百千])?(一两|一二|两三|二三|三四|三五|四五|五六|六七|七八|八九)([十百千]?)(?:${next}|(?!${sign}))`, 'y')
const spoken = new RegExp(spokenNumber, 'y')
const between = /(?:元|块钱?|个|天|亩)?(?:到|至|[-~—～])/y
const either = /[、,，](?=\d(?:个|人|天|亩))/y

function match(form: RegExp, text: string, at: number) {
  form.lastIndex = at
  return form.exec(text)
}

/** The number that begins at a place of a text. One that the speaker has not settled on has two ends. */
export function numberAt(text: string, at: number): { low: number; high: number; end: number } | undefined {
  const [guessed, head = '', pair, scale] = match(guess, text, at) ?? []
  if (pair) {
    const one = scale ? units[scale]! : Math.max(1, (units[head.at(-1)!] ?? 1) / 10)
    const [low, high] = [...pair].map(sign => toNumber(head || '零') + toNumber(sign) * one) as [number, number]
    return { low, high, end: at + guessed!.length }
  }
  const first = match(spoken, text, at)?.[0]
  if (!first) return undefined
  const end = at + first.length
  const low = toNumber(first)
  const link = match(between, text, end) ?? (/^\d$/.test(first) ? match(either, text, end) : undefined)
  const other = link && match(spoken, text, end + link[0].length)?.[0]
  return other && toNumber(other) > low
    ? { low, high: toNumber(other), end: end + link[0].length + other.length }
    : { low, high: low, end }
}
