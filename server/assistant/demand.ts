import { jobIn } from './jobs'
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

const find = (text: string, form: string) => new RegExp(form.replaceAll('N', spokenNumber)).exec(text)

/** Reads a demand out of free text; nothing when the text names no work to do. */
export function readDemand(text: string): Demand | undefined {
  const found = jobIn(text)
  if (!found) return undefined

  const price = find(text, '(?:每人每天|每人|每个人|一个人|1个人|一天|每天|1天|每亩|一亩|1亩|工钱|工资|价格?)(?:一天|每天|一亩|每亩)?(?:给|是|开)?N')
    ?? find(text, 'N(?:元|块钱?)')
  const people = find(text, 'N(?:个?人|个|名|位)')
    // "找两掰棒子", but not "找两台"
    ?? find(text, '(?:找|要|招|雇|请)N(?![\\d一二三四五六七八九十百台辆架袋斤瓶桶包亩棵])')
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
