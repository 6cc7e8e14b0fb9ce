import { isAmountField, isHolderField, isNumberField, isTextField, hasValue, readNumber } from '../../src/domain/fields'
import { longestLine, longestText } from '../../src/domain/limits'
import { amountLimit } from '../../src/domain/money'
import { refuse } from './on'

/** How long the text in a field of this name may be. Lists of ids and polygons are longer; a poster's `title` may be a whole post. */
function limitOf(name: string) {
  if (/(ids?|idlist|polygon)$/i.test(name)) return 10 * longestText
  return /\w(name|title)$/i.test(name) ? longestLine : longestText
}

const maxDepth = 6

/**
 * Checks the data of a request and returns it with texts and numbers as `domain/fields` says, and without `null` fields. Refuses what no form
 * of the app sends: an object in place of a text, words in place of an amount, impossible coordinates, an endless text.
 */
export function checkInput(value: unknown, name = '', depth = 0): unknown {
  if (value instanceof File) return name === 'file' ? value : refuse('提交的内容格式不正确')
  if (Array.isArray(value) || (typeof value === 'object' && value)) {
    if ((name && !isHolderField(name)) || depth > maxDepth) refuse('提交的内容格式不正确')
    if (Array.isArray(value)) return value.filter(hasValue).map(one => checkInput(one, name, depth + 1))
    return Object.fromEntries(Object.entries(value).filter(([, one]) => hasValue(one)).map(([key, one]) => [key, checkInput(one, key, depth + 1)]))
  }
  const text = String(value)
  if (text.length > limitOf(name)) refuse(`填写的内容太长，最多${limitOf(name)}个字`)
  if (isAmountField(name) && !(Math.abs(Number(value)) < amountLimit) && value !== 'false') refuse('请输入正确的数字')
  if (/longitude|latitude/i.test(name) && !(Math.abs(Number(value)) <= 180)) refuse('位置不正确，请重新选择')
  if (isTextField(name)) return text
  return isNumberField(name) ? readNumber(value) : value
}
