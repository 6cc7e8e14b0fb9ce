import { isAmountField, isHolderField, isTextField, isThere } from '../../src/domain/fields'
import { longestLine, longestText } from '../../src/domain/limits'
import { tooMuch } from '../../src/domain/money'
import { refuse } from './on'

/** How long a field of this name may be. Many records can be named in one, and a field has many corners; a poster's `title` may be a whole text. */
function limitOf(name: string) {
  if (/(ids?|idlist|polygon)$/i.test(name)) return 10 * longestText
  return /\w(name|title)$/i.test(name) ? longestLine : longestText
}

/** Records lie in one another, but not deeper than this. */
const deepest = 6

/**
 * What came in, as the records name it: a text field holds a text, or is missing. Refuses what no form of the app sends:
 * a record in place of a text, words in place of a sum, a place that is not on the earth, a text without end.
 */
export function readSent(value: unknown, name = '', depth = 0): unknown {
  if (value instanceof File) return name === 'file' ? value : refuse('提交的内容格式不正确')
  if (Array.isArray(value) || (typeof value === 'object' && value)) {
    if ((name && !isHolderField(name)) || depth > deepest) refuse('提交的内容格式不正确')
    if (Array.isArray(value)) return value.filter(isThere).map(one => readSent(one, name, depth + 1))
    return Object.fromEntries(Object.entries(value).filter(([, one]) => isThere(one)).map(([key, one]) => [key, readSent(one, key, depth + 1)]))
  }
  const text = String(value)
  if (text.length > limitOf(name)) refuse(`填写的内容太长，最多${limitOf(name)}个字`)
  if (isAmountField(name) && !(Math.abs(Number(value)) < tooMuch) && value !== 'false') refuse('请输入正确的数字')
  if (/longitude|latitude/i.test(name) && !(Math.abs(Number(value)) <= 180)) refuse('位置不正确，请重新选择')
  return isTextField(name) ? text : value
}
