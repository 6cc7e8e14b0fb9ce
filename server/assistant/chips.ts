import type { AssistantCommand } from '../../src/domain/assistant'
import { machines, supplies, workers } from './grounds'
import { priceTable } from './prices'
import { command, type Heard, type Reply, type Thought } from './question'
import { type Ground, pageOf, search } from './search'

/** Records of one kind, a page of them at a time. */
function offer<T extends object>(question: Heard, kind: AssistantCommand, ground: Ground<T>): Reply {
  const { found } = search(question, ground)
  const what = kind.commandName!
  const cont = !found.length ? `附近暂时没有${what}，过一阵再来看看。` : question.page > 1 ? `再看看这些${what}：` : `为您找到这些${what}：`
  return command(cont, { ...kind, dataList: pageOf(found, question.page) })
}

/** The same records, those of one category only. */
const narrowed = <T>(ground: Ground<T>, filter: object): Ground<T> =>
  ({ ...ground, find: (db, asked) => ground.find(db, { ...asked, ...filter }) })

/** The questions behind the chips and the pictures under them, which "再次寻找" asks again. */
export const answerChip: Thought = question => {
  const { text, db } = question
  if (text === '查看今天农产品价格') return priceTable('今天的农产品价格：')
  const [, title] = /^帮我找(.+)$/.exec(text) ?? []
  if (!title) return undefined
  if (title === '农人') return offer(question, { commandType: '农人', commandName: '农人', commandEntity: '' }, workers)
  const category = db.categories.find(one => one.name === title && /^C0[67]/.test(one.code))
  if (!category) return undefined
  const kind = { commandName: title, commandEntity: title, page: '/pages/searchCommon/searchCommon' }
  const within = db.categories.filter(one => one.code.startsWith(category.code)).map(one => one.id).join()
  return category.code.startsWith('C06')
    ? offer(question, { commandType: '农机', ...kind }, narrowed(machines, { machineType: within }))
    : offer(question, { commandType: '农资', ...kind }, narrowed(supplies, { agriculturalMaterialType: within }))
}
