/* The terms of a farm work: how many people it needs, how long it takes and what it pays. */

import type { Dayjs } from 'dayjs'
import { WorkUnit } from '../../src/domain/farmWork'
import { isPrice } from '../../src/domain/money'
import { spokenNumber, toNumber } from './number'
import { withPauses } from './plainWords'
import { whenIn } from './when'

/** A number that is neither rough nor part of a range: of "三十多个" and "5到8个" it takes nothing. */
const number = `(?<![到至~、-])${spokenNumber}(?!个?[多来几半]|[到至~、-])`
const some = '[\\d一二两三四五六七八九十几][多来]?'
/** Makes all numbers beside it rough. */
const rough = /大[概约]|差不多|左右|上下|[至最]少|[最顶]多|起码|可能|估计|不[到超低止]|以[上下内]|往上|不够/
const total = /[总一]共|[总共合]计|共(?=\d)/

/** A term that the text names. `plain` are the words in which it is certain, `any` finds whatever else could be meant by it. */
type Term = [plain: string, any: RegExp]

const counted = '[个名位](?!小时|钟|月|星期|礼拜|[大小]?棚)'
const people: Term = [
  `(?<=[找招雇请要缺来用叫喊呼])${number}(?:${counted}|(?=人|工人))|(?<=[，人工])${number}(?:${counted}人?|人)(?=，)`,
  new RegExp(`${some}(?:${counted}|[男女]?[人工]|[男女]的)|[找招雇要带]个`),
]
const days: Term = [
  `(?<=[干做忙活共，])${number}天(?=，|的?活|[找招雇要])`,
  new RegExp([
    // "三四天", "一个星期", "半晌", but not "一天150", "三天后" or "过两天"
    '(?<![过隔等近]|这(?=[两几])|[前后](?=半))(?!一天(?!半))[\\d一二两三四五六七八九十几半多来把数些整满]个?[大小多半头前后]?(?:天(?![以之]?后)|日(?![结工薪])|周|星期|礼拜|[晌宿季冬集]|夜(?!里)|早上|[上下]午|晚上)',
    '(?<![这下上])[个半整满]多?月', '天半',
    // "干十来趟", "干到30号", "3到4", "到小年", "周日前收完"
    '[干做忙](?![净完]|[^，]{0,6}(?:小时|钟))[^，]{0,2}[\\d一二两三四五六七八九十几半多满整到]', '\\d[到至~-]\\d+(?![\\d个名位人岁亩元块点:])',
    '到[过小大年月初腊]|[前到][^，]{0,4}完|为止|阵子',
    // "天天", "每周六", "隔一天"
    '(?<![今明后])天天|见天|每周|隔一?天|[单双][日号]|歇.{0,2}天|长期|[常长]年',
  ].join('|')),
]
const mu: Term = [`(?![一1]亩)${number}亩(?![半多\\d一二两三四五六七八九])`, new RegExp(`${some}亩`)]

/** The number that a text names for a term: nothing if it names none, NaN if it isn't certain. */
function read(text: string, [plain, any]: Term): number | undefined {
  const form = new RegExp(plain, 'g')
  const found = [...text.matchAll(form)].map(one => toNumber(one.slice(1).find(Boolean)!))
  const isCertain = new Set(found).size < 2 && !any.test(text.replace(form, '，')) && !text.split('，').some(clause => rough.test(clause) && any.test(clause))
  return isCertain ? found[0] : NaN
}

const perPerson = '(?:每个?工?人|每位|(?<!十)[一1]个?人|/人)'
const perDay = '(?:每一?天|每日|每个工|(?<!十)[一1](?:天|个工)|/天|日工资|日薪)'
const perMu = '(?:每一?亩地?|(?<!十)[一1]亩地?|/亩)'
const units = `(?:${perPerson}|${perDay}|${perMu})*`
/** A sum with its units on either side, such as "每人每天150元" or "150一天". Nothing rough may follow. */
const wageForm = new RegExp(
  `(?<=，(?<before>[^，]*))(?<unit>${units})(?<pays>的?工[钱资价]|[给付开])?(?<sum>${number})(?<yuan>元钱?|块钱?)?(?<unitAfter>${units})(?=，|不?[管包]|[找招雇]|日结|现结)`, 'g',
)
/** Any sum of money: "一天150，干得好180" names two. */
const anySum = /(?<!月)[\d零一二两三四五六七八九十百千]{2,9}多?(?=[，元毛角到至~-]|块(?!地)|左右|[以之往]?上|起)|[\d一二两三四五六七八九](?:元|块(?!地)|毛)/
const anyNumber = /[\d一二两三四五六七八九十半几]/

/** The price of one unit for each worker; NaN if it isn't certain. `rest` is what the text says besides wages and people. */
function wageOf({ groups }: RegExpExecArray, rest: string): { price: number; unit?: WorkUnit } {
  const { before = '', unit = '', unitAfter = '', sum = '' } = groups!
  const [isMu, isDay] = [/亩/, /[天日]|工(?!人)/].map(form => form.test(unit + unitAfter))
  // "女的一天120" and "5个人一天600" aren't the wage of each worker
  const isEach = !before || /^(?:工[钱资价]|报酬|待遇)$/.test(before) || /[找招雇请要缺]/.test(before) && !/[的人工]$/.test(before) && !rough.test(before) && !total.test(before)
  // Without a unit it is the pay for a day, unless it can be for "两亩", "三天" or "一车"
  const hasUnit = isMu !== isDay || !isMu && !before && !anyNumber.test(rest)
  return { price: isEach && hasUnit ? toNumber(sum) : NaN, unit: isMu ? WorkUnit.mu : WorkUnit.day }
}

/** What a text says about the work is missing if it doesn't say it, and NaN if it isn't certain. */
export function termsIn(text: string, now: Dayjs) {
  const { rest: said, ...when } = whenIn(withPauses(text), now)
  const wages = [...said.matchAll(wageForm)].filter(({ groups }) => ['unit', 'pays', 'yuan', 'unitAfter'].some(one => groups![one]))
  const rest = wages.reduce((left, [wage]) => left.replace(wage, '；'), said)
  const [wage, ...others] = wages.map(one => wageOf(one, rest.replace(new RegExp(people[0], 'g'), '')))
  const isOnlyWage = others.every(one => one.price === wage!.price && one.unit === wage!.unit) && !anySum.test(rest)
  const length = read(rest, days)
  return {
    ...when,
    people: read(rest.replace(new RegExp(`(?<![找招雇请要缺])${perPerson}`, 'g'), ''), people),
    mu: read(rest, mu),
    days: when.days === undefined || length === undefined || when.days === length ? when.days ?? length : NaN,
    price: isOnlyWage && (!wage || isPrice(wage.price)) ? wage?.price : NaN,
    unit: wage?.unit,
    rest,
  }
}
