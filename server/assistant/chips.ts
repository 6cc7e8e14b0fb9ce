/*
 * Answers the fixed texts behind chips and category pictures with today's prices or a page of
 * workers, machines or supplies. What follows "帮我找" must be "农人" or the name of a category whose
 * code starts with C06 or C07; the search then covers that category and all whose codes begin with
 * its code. Any other text yields undefined, which leaves the question to the next answer
 * function.
 */
import type { AssistantCommand } from '../../src/domain/assistant'
import { machines, supplies, workers } from './searchSources'
import { priceTable } from './prices'
import { command, type ParsedQuestion, type Reply, type AnswerFunction } from './question'
import { type SearchSource, pageOf, search } from './search'

/** A page of records of one kind. */
function listRecords<T extends object>(question: ParsedQuestion, kind: AssistantCommand, source: SearchSource<T>): Reply {
  // `found` holds the results of all pages, and only pageOf cuts out the requested one. So the
  // text about finding nothing depends on the whole search, not on the current page.
  const { found } = search(question, source)
  const what = kind.commandName!
  const cont = !found.length ? `附近暂时没有${what}，过一阵再来看看。` : question.page > 1 ? `再看看这些${what}：` : `为您找到这些${what}：`
  return command(cont, { ...kind, dataList: pageOf(found, question.page) })
}

/**
 * Returns a copy, because the sources are shared with other answers. The filter is spread last and
 * therefore wins over a value for the same key that was read from the question.
 */
const withFilter = <T>(source: SearchSource<T>, filter: object): SearchSource<T> =>
  ({ ...source, find: (db, asked) => source.find(db, { ...asked, ...filter }) })

/** Answers the fixed questions that the chips and category pictures send. "再次寻找" sends the same question again. */
export const answerChip: AnswerFunction = question => {
  const { text, db } = question
  if (text === '查看今天农产品价格') return priceTable('今天的农产品价格：')
  const [, title] = /^帮我找(.+)$/.exec(text) ?? []
  if (!title) return undefined
  if (title === '农人') return listRecords(question, { commandType: '农人', commandName: '农人', commandEntity: '' }, workers)
  const category = db.categories.find(one => one.name === title && /^C0[67]/.test(one.code))
  if (!category) return undefined
  const kind = { commandName: title, commandEntity: title, page: '/pages/searchCommon/searchCommon' }
  const within = db.categories.filter(one => one.code.startsWith(category.code)).map(one => one.id).join()
  return category.code.startsWith('C06')
    ? listRecords(question, { commandType: '农机', ...kind }, withFilter(machines, { machineType: within }))
    : listRecords(question, { commandType: '农资', ...kind }, withFilter(supplies, { agriculturalMaterialType: within }))
}
