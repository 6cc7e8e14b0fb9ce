const digits = '零一二三四五六七八九'
const units: Record<string, number> = { 十: 10, 百: 100, 千: 1000, 万: 10_000 }

/** A number as people say it: "150", "两", "一百五". */
export function toNumber(text: string): number {
  if (/^[\d.]+$/.test(text)) return Number(text)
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

export const spokenNumber = '(\\d+(?:\\.\\d+)?|[零一二两俩三四五六七八九十百千万]+)'
