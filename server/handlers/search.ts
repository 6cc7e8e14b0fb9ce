import { settlementMethods, transportOptions } from '../../src/domain/farmWork'
import type { FeedItem } from '../../src/domain/feedItem'
import { cutText } from '../reading/cutText'
import { on, onPublic } from '../core/on'
import { newId, type Database } from '../core/database'
import { findMachines } from '../rules/machines'
import { findShops } from '../rules/shops'
import { findSupplies } from '../rules/supplies'
import { findWorkers } from '../rules/workers'
import { findWorks } from '../rules/works'

/** The kinds take turns, so that each one shows near the top. */
function findAll(db: Database, searchValue?: string): FeedItem[] {
  const found: FeedItem[][] = [findMachines, findSupplies, findWorks, findWorkers, findShops].map(find => find(db, { searchValue }))
  const longest = Math.max(...found.map(one => one.length))
  return Array.from({ length: longest }, (_, index) => found.flatMap(one => one[index] ?? [])).flat()
}

// The app sends the number of results as `pageNo`
onPublic('GET homePage/queryComprehensiveList', ({ data, db }) =>
  findAll(db, data.searchTerm).slice(0, Number(data.pageNo) || 10))

onPublic('GET homePage/SearchStore', ({ data, db }) =>
  findShops(db, { searchValue: data.searchTerm, pageNo: data.pageNo, pageSize: data.pageSize }))

onPublic('POST searchterm/searchRecord/add', ({ data, user, db }) => {
  const searchTerm = cutText(String(data.searchTerm ?? '').trim(), 50)
  if (!searchTerm || !user) return
  db.searches = db.searches.filter(one => one.createBy !== user.id || one.searchTerm !== searchTerm)
  db.searches.unshift({ id: newId(), searchTerm, createBy: user.id })
})

onPublic('GET searchterm/searchRecord/getRecentSearchesList', ({ user, db }) =>
  db.searches.filter(one => one.createBy === user?.id).slice(0, 10))

on('DELETE searchterm/searchRecord/deleteByUserId', ({ user, db }) => {
  db.searches = db.searches.filter(one => one.createBy !== user.id)
})

const dictionaries = { 1: 'industry', 2: 'job_type', 5: 'machine_type', 6: 'applicable_stage', 7: 'applicable_objects', 9: 'applicable_objects', 10: 'applicable_stage' }
const fixedOptions = { 3: transportOptions, 4: settlementMethods, 11: ['增产', '杀虫', '杀菌', '除草', '保墒'] }

/** The options of the list filter, by the filter's number. */
onPublic('GET nmhzfarmwork/zidiFarmWork/queryFarmWorkClassifyCodeApp', ({ db }) => ({
  ...Object.fromEntries(Object.entries(dictionaries).map(([number, code]) =>
    [number, db.dictionaries[code]!.map(({ text, value }) => ({ itemText: text, itemValue: value }))])),
  ...Object.fromEntries(Object.entries(fixedOptions).map(([number, texts]) =>
    [number, texts.map((itemText, index) => ({ itemText, itemValue: String(index + 1) }))])),
}))
