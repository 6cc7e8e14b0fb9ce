import dayjs from 'dayjs'
import { isDeepStrictEqual } from 'node:util'
import { stamp } from '../core/village'

interface Written {
  id: string
  createTime?: string
}

/** What the server writes into every record, however alike they are. */
const written = { id: '', createTime: '', releaseTime: '' }

/** Puts a new record before the others. The same once more within a minute comes from a second tap, and is not stored. */
export function addOnce<T extends Written>(records: T[], record: T) {
  const lately = stamp(dayjs().subtract(1, 'minute'))
  const isSame = (one: T) =>
    (one.createTime ?? '') >= lately && isDeepStrictEqual({ ...one, ...written }, { ...record, ...written })
  if (!records.some(isSame)) records.unshift(record)
}
