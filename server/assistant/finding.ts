import { jobNames } from '../../src/domain/farmWork'
import { cropIn } from '../reading/crops'
import { jobIn } from '../reading/fieldJob'
import { machines, supplies, workers, works } from './searchSources'
import { type ParsedQuestion, sayWithLinks, type Reply, say, type AnswerFunction } from './question'
import { type SearchSource, search } from './search'
import { type Kind, nameOf } from './vocabulary'

/** The names of the machines or supplies in the question. */
const namesOf = ({ keywords }: ParsedQuestion, kind: Kind) => keywords.filter(one => one.kind === kind).map(nameOf)

interface ReplyTexts<T> {
  itemType: Reply['itemType']
  what: string
  priceUnit: string
  source: SearchSource<T>
}

function answer<T>(question: ParsedQuestion, { itemType, what, priceUnit, source }: ReplyTexts<T>, word?: string, about?: string): Reply {
  const { found, exact, filters } = search(question, source, word, about)
  const ids = found.slice(0, 6).flatMap(one => source.idOf(one) ?? [])
  if (!ids.length) return say(`现在还没有找到您要的${what}。过一阵再来问问，或者换个说法试试。`)

  const prices = found.map(one => Number(source.priceOf(one))).filter(Boolean)
  const [lowest, highest] = [Math.min(...prices), Math.max(...prices)]
  const range = !prices.length ? '' : `，${priceUnit}${lowest === highest ? '' : `${lowest}到`}${highest}元`
  // Of machines the best names come first
  const nearFirst = question.point && source.pointOf && !source.nameOf ? '，离您近的排在前面' : ''
  const order = filters.cheap ? '，便宜的排在前面' : filters.dear ? '，价钱高的排在前面' : nearFirst
  const start = exact ? `为您找到${found.length}条${what}信息` : `没有完全合适的，先看看这些${what}`
  return { itemType, ids: ids.join(), cont: `${start}${range}${order}。` }
}

const jobNameIn = (text: string) => jobNames(jobIn(text)?.code)[0]

export const findWorkers: AnswerFunction = question =>
  answer(question, { itemType: 'someone', what: '农人', priceUnit: '每天', source: workers }, jobNameIn(question.plain))

export const findWork: AnswerFunction = question =>
  answer(question, { itemType: 'busy', what: '农活', priceUnit: '每天', source: works }, jobNameIn(question.plain))

/** The machine for a job, if the question names only the job. */
const machineJobs: [RegExp, string][] = [[/药/, '打药机'], [/插秧/, '插秧机'], [/[收割掰]/, '收割机'], [/[旋耕耙]/, '旋耕机'], [/[种播]/, '播种机'], [/拉/, '拖车']]

export const findMachine: AnswerFunction = question => {
  // "带还田的玉米收割机" contains two names: take the longest, which says most
  const [longest] = namesOf(question, 'machine').filter(Boolean).sort((a, b) => b.length - a.length)
  const word = longest ?? machineJobs.find(([form]) => form.test(question.plain))?.[1]
  const reply = answer(question, { itemType: 'machine', what: word || '农机', priceUnit: '每亩', source: machines }, word)
  return reply.ids ? reply : sayWithLinks(
    `附近暂时没有${!word ? '农机' : /[机车器]$/.test(word) ? word : `${word}的农机`}。您可以发布农机作业，等机手来联系：`,
    ['发布农机作业', '/pages/secondaryPage/pubOperations/pubOperations'], ['全部农机', '/pages/secondaryPage/machinery'],
  )
}

/** Pests and diseases, as they occur in a question for a pesticide. */
const pests = /[^\s，。的有没买要找打治杀防除用点些]{1,2}[病虫螨螟蛛鼠蛆蛾虱]|流胶|消毒/

/** What a question for a product names, without the words that every question has. */
const productIn = (text: string) => text
  .split(/有没有|哪里|多少钱|便宜|推荐|一下|看看|附近|周围|以前|东西|一[袋瓶桶卷包把箱盒只台个棵]|[\s，。？！我你想要需买卖点些个把来给帮找问有的吗没不呢吧啊呀了哪谁家]/)
  .find(word => word.length > 1 && word.length < 7)

/** Finds products: farm supplies, and crops that neighbours sell. */
export const findSupply: AnswerFunction = question => {
  const { plain } = question
  // "打虫药的喷壶" contains two names: the last one is the product
  const word = namesOf(question, 'supply').at(-1) ?? cropIn(plain) ?? productIn(plain)
  if (!word || word === '农资') return { itemType: 'referer', cont: '请问你想要找哪一类的农资呢' }
  return answer(question, { itemType: 'material', what: word === '肥' ? '肥料' : word, priceUnit: '价钱', source: supplies },
    word, word === '农药' ? pests.exec(plain)?.[0] : undefined)
}
