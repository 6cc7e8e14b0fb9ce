import { type Question, quote, say, type Thought } from './question'
import { cropIn, spokenNumber, toNumber } from './sentence'

/** What somebody who looks for hands has said. */
export interface Demand {
  people?: number
  /** such as "收玉米" */
  work: string
  /** codes of the job types */
  jobs: string
  price?: number
  /** 1 a day, 2 a mu */
  unit: 1 | 2
  mu?: number
}

/** What there is to do, by the code of its job type. */
const works: [RegExp, string][] = [
  [/收割|收获|[收掰割摘拔砍刨]/, '0009'], [/修剪|剪枝|疏花|疏果|套袋/, '0006'], [/育苗|嫁接/, '0013'], [/打药|喷药/, '0002'], [/施肥|撒肥/, '0012'],
  [/栽|种/, '0004'], [/浇|除草|锄草|装车|卸车|搬|扛/, '0001'], [/喂|放羊|放牛/, '0010'], [/分拣|装箱|打包/, '0011'], [/焊|盖|搭/, '0015'],
]

const find = (text: string, form: string) => new RegExp(form.replaceAll('N', spokenNumber)).exec(text)

/** Reads a demand out of free text; nothing when the text names no work to do. */
export function readDemand(text: string): Demand | undefined {
  const found = works.flatMap(([form, code]) => {
    const verb = form.exec(text)
    return verb ? [{ code, verb: verb[0], at: verb.index }] : []
  }).sort((a, b) => a.at - b.at)[0]
  if (!found) return undefined

  const price = find(text, '(?:每人每天|每人|每个人|一个人|1个人|一天|每天|1天|每亩|一亩|1亩|工钱|工资|价格?)(?:一天|每天|一亩|每亩)?(?:给|是|开)?N')
    ?? find(text, 'N(?:元|块钱?)')
  const people = find(text, 'N(?:个?人|个|名|位)') ?? find(text, '(?:找|要|招|雇|请)N')
  const mu = find(text, '(?<!每|一|1)N亩')
  const crop = cropIn(text)
  const words = text.slice(found.at).match(/^[^\d，。,.；\s每一两俩]{1,8}/)?.[0].replace(/的?(人|工|师傅)$/, '') ?? found.verb
  return {
    people: people ? toNumber(people[1]!) : undefined,
    work: crop && !words.includes(crop) && words.length < 3 ? found.verb + crop : words,
    jobs: found.code,
    price: price ? toNumber(price[1]!) : undefined,
    unit: /每亩|一亩|1亩/.test(text) ? 2 : 1,
    mu: mu ? toNumber(mu[1]!) : undefined,
  }
}

/** The app posts such a sentence by itself while it asks; whether that has worked is not known here. */
export const hearDemand: Thought = ({ text }: Question) => {
  if (!/^(我|俺)?(想|需)?要?(找|招|雇|请|要)/.test(text)) return undefined
  const demand = readDemand(text)
  if (!demand?.people || !demand.price) return undefined
  const { people, work, price, unit } = demand
  return say(`听明白了：找${people}个人${quote(work)}，每${unit === 1 ? '人每天' : '亩'}${price}元。`
    + '看到“发布成功”的提示，附近的农人就能看到这条农活了，请保持手机畅通。没有看到的话，可以对我说“我要发布农活”。')
}
