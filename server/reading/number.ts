/* Numbers in digits and in Chinese characters. */

const digit = '[一二两三四五六七八九]'
const signs = '\\d.零一二两三四五六七八九十百千万'

/**
 * Source of a regular expression for one number: "150", "十五", "一百五". Of "一百五一天" it takes "一百五", and nothing
 * of rough numbers such as "三四个".
 */
export const spokenNumber = `(?<![${signs}])(\\d{1,9}(?:\\.\\d{1,4})?|(?=${digit}|十)(?:${digit}万)?(?:${digit}千)?(?:零?${digit}百)?零?(?:${digit}?十)?${digit}?(?<=[${signs}]))(?=一个?[天亩人年工]|[^${signs}]|$)`

/** Converts a number as people say it: "150", "两" (2), "一百五" (150), "一百零五" (105). */
export function toNumber(text: string): number {
  if (/\d/.test(text)) return Number(text)
  let [total, digit, lastUnit] = [0, 0, 1]
  for (const sign of text.replace(/两/g, '二')) {
    const unit = { 十: 10, 百: 100, 千: 1000, 万: 10_000 }[sign]
    if (unit) [total, digit, lastUnit] = [total + (digit || 1) * unit, 0, unit]
    else if (sign === '零') lastUnit = 1
    else digit = '零一二三四五六七八九'.indexOf(sign)
  }
  // The last digit of "一百五" means tens
  return total + digit * (lastUnit > 10 ? lastUnit / 10 : 1)
}
