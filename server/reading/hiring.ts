/* Decides whether a sentence hires workers. This is the last step of reading a demand, see demand.ts. */

import { inPlainWords } from './plainWords'
import type { Terms } from './terms'

/** Expressions, each with sentences that need it. hiring.test.ts reads the sentences with and without the expression. */
export type Rules = [form: RegExp, ...sentences: string[]][]

const says = (rules: Rules, words: string) => rules.some(([form]) => form.test(words))

/** Says what a worker has to do or know. These words become "会干", because the rules below would misread them. */
export const skills: Rules = [
  [/干[^，。]{0,8}的活/, '找5个人干掰玉米的活，一天150'],
  [/会?[开用修][^，。]{0,5}机/, '找3个会开拖拉机的收玉米，一天200'],
]

/** Names workers, but doesn't hire them. */
export const notHiring: Rules = [
  // The user asks a question, or for advice
  [/多少|怎么|哪(?!天都)|什么(?!都)|有没有|靠谱|值不/, '找5个人收玉米每天多少钱', '5个人收玉米一天150值不值'],
  [/教教|教授|专家|明白人/, '找个明白人看看剪枝'],
  // cancels or changes a demand
  [/不[想用需再]?[要找招雇请][人了]|别[找招雇]|取消|删|算了|[^就][够满]了|改[成为]/, '不找人了，5个人收玉米一天150', '收玉米的5个人够了，一天150'],
  // tells a story
  [/[找招雇请要]到?[了过]|昨|去年|上[次回周]|(?<![点号日天])以前|刚才|前天|本来|[听据]说/, '去年找5个人收玉米，一天150'],
  // looks for work, or asks who has some
  [/(?:有人|谁家?|附近|那边|人家)[在有]?[找招雇要]|谁家[^，。]{0,8}要[^，。]{0,2}人|招工[不吗没]/, '谁家要3个人收花生，一天150', '谁家收玉米要人'],
  [/我们?(?:想干|[能会])|想去|[找接]活|零工|打工|的工作|[我想要能]报名/, '我会种蒜，一天200，要一个人不'],
  [/[找有要那][^，。找有要那]{0,20}的活(?!儿?[不很轻重累多少急])/, '找一个收玉米的活，一天150'],
  // looks for land
  [/[找要包][\d一二两三四五六七八九十百]+[来多几]?亩/, '找2个人包10亩地种玉米，一亩500'],
]

/** Names a machine, land or goods. Counts only in the part that hires: "收割机进不去，找5个人收玉米" is about workers. */
export const aboutThings: Rules = [
  [/[收播旋插打挖][^，。]{0,2}机|拖拉机|无人机|飞机|机手|打捆/, '找2个收割机收玉米，一天800'],
  [/租|承包|转让|合伙|入股|每人[出交]/, '找两个人合伙种大蒜，每人出5万'],
  [/买/, '找2个人买大蒜，一斤3块'],
]

/** Without a word such as "找", the workers offer themselves. */
export const offering: Rules = [
  [/我[和跟]|[挣要]|就[去干]/, '收玉米5个人，一天150就去'],
]

/** Looks for a number of workers. */
const seeksSome = /[找招雇寻请缺叫喊要需][\d一二两三四五六七八九十几]+[个名位]/

/** Whether the user wants to hire workers. */
export function isHiring(text: string, { seeksWorkers, people, isPriced, when }: Terms): boolean {
  const words = skills.reduce((rest, [form]) => rest.replace(form, '会干'), inPlainWords(text))
  // "收玉米5个人，一天150" hires without a word such as "找"
  const isSaid = seeksWorkers || people !== undefined && isPriced && !says(offering, words)
  // "找个会电焊的" without a date or a wage searches the list of workers
  const isSearch = /[找招雇请叫]个?会/.test(words) && !when.isNamed && !isPriced
  const hiringPart = words.split(/[，。,.；;]/).find(part => seeksSome.test(part)) ?? words
  return isSaid && !isSearch && !says(notHiring, words) && !says(aboutThings, hiringPart)
}
