import { longestText } from '../../src/domain/limits'

/** Dialect words and typical errors of speech recognition, with the standard word for each. */
const replacements: [RegExp, string][] = [
  [/[雨语预]米/g, '玉米'], [/([个些点找招])公认|([个名位])零工/g, '$1$2工人'], [/(收割|收获|播种|旋耕|插秧|打药|挖掘|打捆|拖拉|无人)[鸡基级]/g, '$1机'],
  [/交地(?!租)/g, '浇地'], [/加个(?=$|[，。？?！吧吗呢])/g, '价格'],
  [/俺们?/g, '我'], [/[寻觅](?=[个几俩两\d])/g, '找'], [/甭/g, '不用'], [/孬/g, '坏'], [/恁/g, '你'],
  [/[木冇]有/g, '没有'], [/多钱/g, '多少钱'], [/[弄整]啥/g, '干什么'], [/咋样/g, '怎么样'], [/咋/g, '怎么'],
  [/怎么[弄整搞]/g, '怎么办'], [/啥/g, '什么'], [/搁(?=哪)/g, '在'], [/哪[儿合]/g, '哪里'], [/瞅瞅?|瞧瞧?/g, '看看'],
  [/今儿个?/g, '今天'], [/赶?明儿个?/g, '明天'], [/后儿个?/g, '后天'],
]

/** Replaces these words in a text that is analysed. The app shows and stores the user's own words. */
export const inPlainWords = (text: string) => replacements.reduce((words, [form, standard]) => words.replace(form, standard), text)

/** Prepares a text for reading: every pause becomes "，", also its beginning and end. Ages and phone numbers are left out. */
export const withPauses = (text: string) => `，${inPlainWords(text.slice(0, longestText)).normalize('NFKC')}，`
  .replace(/1\d\d[- ]?\d{4}[- ]?\d{4}|\d{3,4}-\d{7,8}|\d{7,}|\d{1,3}岁(?:以[上下内])?/g, '')
  .replace(/俩(?=[人天亩])/g, '两').replace(/俩/g, '两个').replace(/仨/g, '三个').replace(/今(?=明)|明(?=后)/g, '$&天')
  .replace(/(?<=[找招雇要请天人亩]) +(?=\d)|(?<=\d) +(?=[个名位人元块天亩点月号日])/g, '')
  .replace(/[.:](?!\d)|(?<!\d)[.:]|[^\p{L}\p{N}、.:/%+~—-]+/gu, '，')
