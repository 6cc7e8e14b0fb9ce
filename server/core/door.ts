import { isAmountField, isHolderField } from '../../src/domain/fields'
import { longestLine, longestText } from '../../src/domain/limits'
import { refuse } from './on'

/** How long a field of this name may be. Many records can be named in one, and a field has many corners; a poster's `title` may be a whole text. */
function limitOf(name: string) {
  if (/(ids?|idlist|polygon)$/i.test(name)) return 10 * longestText
  return /\w(name|title)$/i.test(name) ? longestLine : longestText
}

/** Refuses what no form of the app sends: a record in place of a text, words in place of a sum, a text without end. */
export function checkSent(value: unknown, name = ''): void {
  if (value instanceof File) {
    if (name !== 'file') refuse('提交的内容格式不正确')
  } else if (typeof value === 'object' && value) {
    if (name && !isHolderField(name)) refuse('提交的内容格式不正确')
    for (const [key, one] of Object.entries(value)) checkSent(one, Array.isArray(value) ? name : key)
  } else if (typeof value === 'string') {
    if (value.length > limitOf(name)) refuse(`填写的内容太长，最多${limitOf(name)}个字`)
    if (isAmountField(name) && !Number.isFinite(Number(value)) && value !== 'false') refuse('请输入正确的数字')
  }
}
