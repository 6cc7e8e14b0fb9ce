import dayjs from 'dayjs'
import { isDeepStrictEqual } from 'node:util'
import { stamp } from '../core/village'

interface Written {
  id: string
  createTime?: string
}

/** What the server writes into every record, however alike they are. */
const written = { id: '', createTime: '', releaseTime: '' }

/** Puts a new record before the others. The same once more within a minute comes from a second tap, and is not stored. Answers the one that is. */
export function addOnce<T extends Written>(records: T[], record: T): T {
  const lately = stamp(dayjs().subtract(1, 'minute'))
  const isSame = (one: T) =>
    (one.createTime ?? '') >= lately && isDeepStrictEqual({ ...one, ...written }, { ...record, ...written })
  const known = records.find(isSame)
  if (!known) records.unshift(record)
  return known ?? record
}
