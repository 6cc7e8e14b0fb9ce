import { isAmountField, isHolderField, isTextField, isThere } from '../../src/domain/fields'
import { longestLine, longestText } from '../../src/domain/limits'
import { refuse } from './on'

/** How long a field of this name may be. Many records can be named in one, and a field has many corners; a poster's `title` may be a whole text. */
function limitOf(name: string) {
  if (/(ids?|idlist|polygon)$/i.test(name)) return 10 * longestText
  return /\w(name|title)$/i.test(name) ? longestLine : longestText
}

/**
 * What came in, as the records name it: a text field holds a text, or is missing. Refuses what no form of the app sends:
 * a record in place of a text, words in place of a sum, a text without end.
 */
export function readSent(value: unknown, name = ''): unknown {
  if (value instanceof File) return name === 'file' ? value : refuse('提交的内容格式不正确')
  if (Array.isArray(value) || (typeof value === 'object' && value)) {
    if (name && !isHolderField(name)) refuse('提交的内容格式不正确')
    if (Array.isArray(value)) return value.filter(isThere).map(one => readSent(one, name))
    return Object.fromEntries(Object.entries(value).filter(([, one]) => isThere(one)).map(([key, one]) => [key, readSent(one, key)]))
  }
  const text = String(value)
  if (text.length > limitOf(name)) refuse(`填写的内容太长，最多${limitOf(name)}个字`)
  if (isAmountField(name) && !Number.isFinite(Number(value)) && value !== 'false') refuse('请输入正确的数字')
  return isTextField(name) ? text : value
}
