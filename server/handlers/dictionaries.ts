/*
 * Returns the same stored dictionaries under the field names that each operation uses. The
 * handlers share one lookup, so an unknown code gives empty results instead of an error.
 */
import { onPublic } from '../core/on'
import type { Database } from '../core/database'

/**
 * Only own keys count; an inherited name such as 'constructor' would otherwise return something
 * that isn't a list.
 */
const entries = (db: Database, code = '') => (Object.hasOwn(db.dictionaries, code) ? db.dictionaries[code]! : [])

onPublic('GET nmhzfarmpeople/zidiFarmPeople/dictionaryValues', ({ db }) =>
  ({ industry: entries(db, 'industry'), job_type: entries(db, 'job_type') }))

onPublic('GET sys/common/getDictItems', ({ data, db }) =>
  entries(db, data.key).map(({ value, text }) => ({ value, text, label: text })))

// The id joins code and value, for example 'express_company-shunfeng'.
onPublic('GET sys/dict/getDictByCode', ({ data, db }) =>
  entries(db, data.dictCode).map(({ value, text, description = '' }) =>
    ({ id: `${data.dictCode}-${value}`, itemValue: value, itemText: text, description })))

/** The texts come in the order of the values; an unknown value gives an empty text. */
onPublic('GET sys/common/getDictValueByCodeAndText', ({ data, db }) =>
  (data.codeText ?? '').split(',').map(value => entries(db, data.code).find(one => one.value === value)?.text ?? '').join())
