import { machines, supplies, workers, works } from './grounds'
import type { Question, Reply, Thought } from './question'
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

/** Names of job types, by what there is to do. */
const jobWords: [RegExp, string][] = [
  [/修剪|剪枝|果树/, '园艺'], [/打药|植保|飞防/, '植保'], [/[摘掰割]|采|收(?!获机|割机)/, '收割'], [/育苗|嫁接/, '育苗'], [/[栽种]/, '种植'],
  [/大棚/, '大棚'], [/[喂养放](羊|猪|牛|鸡|鱼)|养殖/, '饲养'], [/电?焊|盖房|搭/, '建筑'], [/分拣|装箱|打包/, '加工'],
  [/撒肥|施肥/, '土肥'], [/装车|卸车|杂工|小工/, '杂工'],
]

const wordIn = (text: string, words: [RegExp, string][]) => words.find(([form]) => form.test(text))?.[1]

export const namesSupply = (text: string) => wordIn(text, supplyWords) !== undefined

interface Telling<T> {
  itemType: Reply['itemType']
  what: string
  priceUnit: string
  ground: Ground<T>
}

function answer<T>(question: Question, { itemType, what, priceUnit, ground }: Telling<T>, words: (string | undefined)[]): Reply {
  const { found, exact, wishes } = search(question, ground, words)
  const shown = found.slice(0, 6)
  const ids = shown.flatMap(one => ground.idOf(one) ?? [])
  if (!ids.length) return { itemType: 'text', cont: `现在还没有找到您要的${what}。过一阵再来问问，或者换个说法试试。` }

  const prices = found.map(one => Number(ground.priceOf(one))).filter(Boolean)
  const [lowest, highest] = [Math.min(...prices), Math.max(...prices)]
  const range = !prices.length ? '' : lowest === highest ? `${lowest}元` : `${lowest}到${highest}元`
  const order = wishes.cheap ? '，便宜的排在前面' : wishes.dear ? '，价钱高的排在前面' : question.point && ground.pointOf ? '，离您近的排在前面' : ''
  const start = exact ? `为您找到${found.length}条${what}信息` : `没有完全合适的，先看看这些${what}`
  return { itemType, ids: ids.join(), cont: `${start}${range && `，${priceUnit}${range}`}${order}。` }
}

/** Somebody who can be hired is "找活的"; a work to do is "找活". */
const wantsWorkers = /找活的|干活的|(找|雇|招|请|叫|缺).{0,6}(人|工|帮手|师傅|把式|劳力)|农人|工人|短工|帮手|有没有人|谁会|谁能|(有|找).{0,3}会.{1,6}的/
const wantsWork = /找(个|点|些)?(农|零)?(活|工作)|(有|哪).{0,8}(农活|活儿|活干|零工|的活|招工|招人|用工|要人)|打零工|想(干活|打工|挣钱)|附近.{0,4}活|农活|有活|(什么|啥)活|的活(?!的)|工钱|工资|工价/

export const findWorkers: Thought = question => {
  const { text } = question
  // "招人的" are those who have work
  if (!wantsWorkers.test(text) || /招(工|人)的|哪.{0,4}招(工|人)|(有|谁).{0,4}(招|雇|要)(工|人)/.test(text)) return undefined
  return answer(question, { itemType: 'someone', what: '农人', priceUnit: '每天', ground: workers }, [wordIn(text, jobWords)])
}

export const findWork: Thought = question =>
  (wantsWork.test(question.text) || /招(工|人)/.test(question.text)
    ? answer(question, { itemType: 'busy', what: '农活', priceUnit: '每天', ground: works }, [wordIn(question.text.replace(/农活|找活/g, ''), jobWords)])
    : undefined)

export const findMachine: Thought = question => {
  const word = wordIn(question.text, machineWords)
  return word === undefined ? undefined : answer(question, { itemType: 'machine', what: word || '农机', priceUnit: '每亩', ground: machines }, [word])
}

export const findSupply: Thought = question => {
  const { text } = question
  const word = wordIn(text, supplyWords)
  if (word) return answer(question, { itemType: 'material', what: word, priceUnit: '价钱', ground: supplies }, [word])
  if (/农资/.test(text)) return { itemType: 'referer', cont: '请问你想要找哪一类的农资呢' }
  if (!/买|卖/.test(text) || /卖(给|掉|到)|收购/.test(text)) return undefined
  const found = search(question, supplies, [])
  return found.wishes.crop ? answer(question, { itemType: 'material', what: found.wishes.crop, priceUnit: '价钱', ground: supplies }, [found.wishes.crop]) : undefined
}
