import dayjs from 'dayjs'
import { Settlement, shareOf, WorkUnit } from '../../src/domain/farmWork'
import { cropIn } from '../../src/domain/crops'
import { spokenNumber, toNumber } from '../../src/domain/spokenNumber'
import { stamp } from '../core/village'
import { jobIn } from './jobs'
import { type Question, quote, say, type Thought } from './question'
import { beginIn } from './when'

/** What free text says of how much there is to do, and for what. */
interface Terms {
  people?: number
  price?: number
  /** 1 a day, 2 a mu */
  unit: WorkUnit
  mu?: number
  days?: number
}

/** What somebody who looks for hands has said. */
export interface Demand extends Terms {
  /** such as "收玉米" */
  work: string
  /** codes of the job types */
  jobs: string
}

/** Figures from here on are no price or size, but a phone number. */
const phoneNumbers = 1_000_000

function readTerms(text: string): Terms {
  /** The number at the N of the first form that fits. */
  const find = (...forms: string[]) => {
    for (const form of forms) {
      const found = new RegExp(form.replaceAll('N', spokenNumber)).exec(text)
      const number = found ? toNumber(found[1]!) : Infinity
      if (number < phoneNumbers) return number
    }
    return undefined
  }
  return {
    price: find(
      '(?:每人每天|每人|每个人|一个人|1个人|一天|每天|1天|每亩|一亩|1亩|工钱|工资|价格?)(?:一天|每天|一亩|每亩)?(?:给|是|开)?N',
      'N(?:元|块钱?)', 'N(?:一|每|/)(?:天|亩)',
    ),
    // "找两掰棒子", but not "找两台"
    people: find('N(?:个?人|个|名|位)', '(?:找|要|招|雇|请)N(?![\\d一二三四五六七八九十百台辆架袋斤瓶桶包亩棵])'),
    unit: /[每一1/]亩/.test(text) ? WorkUnit.mu : WorkUnit.day,
    // "一亩" and "一天" are what a price is for
    mu: find('(?![一1]亩)N亩'),
    days: find('(?![一1]天)N天'),
  }
}

/** Reads a demand out of free text; nothing when the text names no work to do. */
export function readDemand(text: string): Demand | undefined {
  const found = jobIn(text)
  if (!found) return undefined
  const crop = cropIn(text)
  const words = text.slice(found.at).match(/^[^\d，。,.；\s每一两俩]{1,8}/)?.[0].replace(/的?(人|工|师傅)$/, '') ?? found.verb
  return {
    ...readTerms(text),
    work: crop && !words.includes(crop) && words.length < 3 ? found.verb + crop : words,
    jobs: found.code,
  }
}

/** Codes of the industries; what none of them names grows in a field. */
const industryForms: [RegExp, string][] = [
  [/树苗|造林|杨树/, '2'], [/鱼|虾/, '3'], [/羊|牛|猪|鸡|鸭/, '4'], [/大棚/, '5'], [/分拣|装箱|加工/, '6'],
]

const isFed = /(?<![不没无提])(?:管|包|供|提供|有)[一两三\d]?顿?[早中午晚]?(?:饭|吃|餐|伙食)/
const isDriven = /(?<!不)(?:接送|车接车送)/

/**
 * The fields of a farm work that its publisher has only told in words, at a time from which "tomorrow" counts.
 * A work whose size nobody names is one day, or one mu; of a field each worker does their part.
 */
export function readWork(text: string, told?: string) {
  const { people, price, unit, mu = 1, days = 1 } = readTerms(text)
  const { start, isNamed } = beginIn(text, dayjs(told))
  return {
    startTime: stamp(start),
    endTime: isNamed && unit === WorkUnit.day && start.hour() < 18 ? stamp(start.add(days - 1, 'day').hour(18).minute(0)) : undefined,
    provideMeals: Number(isFed.test(text)),
    provideTransportation: isDriven.test(text) ? '3' : '',
    peopleNumber: String(people ?? ''),
    workloadMu: String(unit === WorkUnit.day ? days : shareOf(mu, people)),
    workQuotation: String(price ?? ''),
    workloadUnit: unit,
    settlementMethod: String(unit === WorkUnit.day ? Settlement.daily : Settlement.whenDone),
    industryRequired: industryForms.find(([form]) => form.test(text))?.[1] ?? '1',
    industryProfession: jobIn(text)?.code ?? '0001',
  }
}

/** The app posts such a sentence by itself while it asks; whether that has worked is not known here. */
export const hearDemand: Thought = ({ text }: Question) => {
  if (!/^(我|俺)?(想|需)?要?(找|招|雇|请|要)/.test(text)) return undefined
  const demand = readDemand(text)
  if (!demand?.people || !demand.price) return undefined
  const { people, work, price, unit } = demand
  return say(`听明白了：找${people}个人${quote(work)}，每${unit === WorkUnit.day ? '人每天' : '亩'}${price}元。`
    + '看到“发布成功”的提示后，平台会审核这条农活，通过后附近的农人就能看到，请保持手机畅通。没有看到提示的话，可以对我说“我要发布农活”。')
}
