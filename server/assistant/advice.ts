import { cropIn } from '../reading/crops'
import { farmingAdvice } from '../seed/farmingAdvice'
import { type ParsedQuestion, sayWithLinks, quote, say, type AnswerFunction } from './question'

/** "白粉病", but not "什么病" */
const namesIllness = /[^，。什么啥何哪的了是有得生个治]{2}病/

/** Yellow powder on the leaves is rust. Leaves that are only yellow lack water or nitrogen. */
const showsRust = /黄[色的]{0,2}(?:粉(?!虫)|面[儿子])|锈/

/** Gives advice for the crop in the question, or else general advice. An illness that the question names tells more than a colour. */
export const advise: AnswerFunction = question => {
  // Mould on the harvest is no illness of the plant: "玉米怎么存不发霉" asks how to store it
  const plain = /[吃喂存晒贮]|[饲草]料/.test(question.plain) ? question.plain.replace(/霉(?!病)/g, '') : question.plain
  const crop = cropIn(plain.replace('蒜薹', '大蒜'))
  const asked = showsRust.test(plain) ? `${plain.replaceAll('黄', '')}锈`
    : namesIllness.test(plain) ? plain.replace(/发黄|变黄|黄[叶尖了]|叶子?黄/g, '') : plain
  const fitting = farmingAdvice.filter(one => one.about.test(asked))
  const advice = fitting.find(one => crop && one.crop === crop) ?? fitting.find(one => !one.crop)
  return advice && say(advice.text + (crop ? '' : advice.askBack ?? ''))
}

export const suggestLibrary = ({ text }: ParsedQuestion) => sayWithLinks(
  `“${quote(text)}”，我手头没有现成的答案，不敢乱说。知识库里可以查，也可以问专家：`,
  ['知识库', '/pages/knowledge/knowledge-base/knowledge-base', '去查查'], ['陌上问诊', '/pages/medical/medical', '问专家'],
)
