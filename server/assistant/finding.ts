import { jobNames } from '../../src/domain/farmWork'
import { cropIn } from '../../src/domain/crops'
import { machines, supplies, workers, works } from './grounds'
import { jobIn } from './jobs'
import { type Question, type Reply, say, type Thought } from './question'
import { type Ground, search } from './search'

/** What a machine is called in lists, by how people speak of it. */
const machineWords: [RegExp, string][] = [
  [/收割机|收获机|联合收割|康拜因/, '收割机'], [/拖拉机/, '拖拉机'], [/旋耕机|旋地|旋耕/, '旋耕机'], [/播种机|播种的机器/, '播种机'],
  [/插秧机/, '插秧机'], [/无人机|飞防|飞机/, '无人机'], [/打药机|喷药机/, '打药机'], [/打捆机|打捆/, '打捆机'],
  [/翻转犁|犁地|犁/, '犁'], [/拖车/, '拖车'], [/挖掘机|挖机|钩机/, '挖掘机'], [/农机|机器|机械|机手/, ''],
]

const supplyWords: [RegExp, string][] = [
  [/种子|良种/, '种子'], [/尿素/, '尿素'], [/复合肥/, '复合肥'], [/有机肥|羊粪/, '有机肥'], [/水溶肥|冲施肥/, '水溶肥'], [/化肥|肥料|底肥/, '肥料'],
  [/除草剂/, '除草剂'], [/农药|杀虫剂|杀菌剂/, '农药'], [/地膜|薄膜/, '地膜'], [/滴灌带/, '滴灌带'], [/微喷带/, '微喷带'],
  [/喷雾器|喷雾机/, '喷雾器'], [/饲料/, '饲料'], [/锄头|农具/, '农具'], [/面粉/, '面粉'],
]

const wordIn = (text: string, words: [RegExp, string][]) => words.find(([form]) => form.test(text))?.[1]

export const namesSupply = (text: string) => wordIn(text, supplyWords) !== undefined

interface Telling<T> {
  itemType: Reply['itemType']
  what: string
  priceUnit: string
  ground: Ground<T>
}

function answer<T>(question: Question, { itemType, what, priceUnit, ground }: Telling<T>, word?: string): Reply {
  const { found, exact, wishes } = search(question, ground, word)
  const ids = found.slice(0, 6).flatMap(one => ground.idOf(one) ?? [])
  if (!ids.length) return say(`现在还没有找到您要的${what}。过一阵再来问问，或者换个说法试试。`)

  const prices = found.map(one => Number(ground.priceOf(one))).filter(Boolean)
  const [lowest, highest] = [Math.min(...prices), Math.max(...prices)]
  const range = !prices.length ? '' : `，${priceUnit}${lowest === highest ? '' : `${lowest}到`}${highest}元`
  const nearFirst = question.point && ground.pointOf ? '，离您近的排在前面' : ''
  const order = wishes.cheap ? '，便宜的排在前面' : wishes.dear ? '，价钱高的排在前面' : nearFirst
  const start = exact ? `为您找到${found.length}条${what}信息` : `没有完全合适的，先看看这些${what}`
  return { itemType, ids: ids.join(), cont: `${start}${range}${order}。` }
}

/** Somebody who can be hired is "找活的"; a work to do is "找活". */
const wantsWorkers = new RegExp([
  '找活的|干活的|农人|工人|短工|帮手|有没有人|谁会|谁能|(有|找).{0,3}会.{1,6}的',
  '(找|雇|招|请|叫|缺).{0,6}(人|工(?!作|钱|资|价)|师傅|把式|劳力)',
].join('|'))

/** "招人的" are those who have work. */
const hasWork = /招(工|人)的|哪.{0,4}招(工|人)|(有|谁).{0,4}(招|雇|要)(工|人)/

const wantsWork = new RegExp([
  '找(个|点|些)?农?活|找.{0,3}工作|打零工|想(干活|打工|挣钱)|招(工|人)|工钱|工资|工价',
  '农活|有活|附近.{0,4}活|(什么|啥)活|的活(?!的)|(有|哪).{0,8}(活儿|活干|零工|用工|要人)',
].join('|'))

const jobNameIn = (text: string) => jobNames(jobIn(text)?.code)[0]

export const findWorkers: Thought = question => {
  const { text } = question
  if (!wantsWorkers.test(text) || hasWork.test(text)) return undefined
  return answer(question, { itemType: 'someone', what: '农人', priceUnit: '每天', ground: workers }, jobNameIn(text))
}

export const findWork: Thought = question => {
  if (!wantsWork.test(question.text)) return undefined
  return answer(question, { itemType: 'busy', what: '农活', priceUnit: '每天', ground: works }, jobNameIn(question.text))
}

export const findMachine: Thought = question => {
  const word = wordIn(question.text, machineWords)
  // Nobody looks for the machines that they have
  if (word === undefined || /我的(农机|机器)/.test(question.text)) return undefined
  return answer(question, { itemType: 'machine', what: word || '农机', priceUnit: '每亩', ground: machines }, word)
}

export const findSupply: Thought = question => {
  const { text } = question
  const offer = (what: string) => answer(question, { itemType: 'material', what, priceUnit: '价钱', ground: supplies }, what)
  const word = wordIn(text, supplyWords)
  if (word) return offer(word)
  if (/农资/.test(text)) return { itemType: 'referer', cont: '请问你想要找哪一类的农资呢' }
  // Neighbours sell what they grow
  const crop = cropIn(text)
  return crop && /买|卖/.test(text) ? offer(crop) : undefined
}
