import { cropIn } from '../reading/crops'
import { farmingAdvice } from '../seed/farmingAdvice'
import { type ParsedQuestion, sayWithLinks, quote, say, type AnswerFunction } from './question'

/** Gives advice for the crop in the question, or else general advice. */
export const advise: AnswerFunction = ({ plain }) => {
  const crop = cropIn(plain.replace('蒜薹', '大蒜'))
  const fitting = farmingAdvice.filter(one => one.about.test(plain))
  const advice = fitting.find(one => crop && one.crop === crop) ?? fitting.find(one => !one.crop)
  return advice && say(advice.text + (crop ? '' : advice.askBack ?? ''))
}

export const suggestLibrary = ({ text }: ParsedQuestion) => sayWithLinks(
  `“${quote(text)}”，我手头没有现成的答案，不敢乱说。知识库里可以查，也可以问专家：`,
  ['知识库', '/pages/knowledge/knowledge-base/knowledge-base', '去查查'], ['陌上问诊', '/pages/medical/medical', '问专家'],
)

/** First aid for poisoning. It comes before any other answer. */
export const helpPoisoned: AnswerFunction = ({ text }) =>
  (/中毒|喝了?农药|误服|晕倒|昏迷/.test(text)
    ? {
        itemType: 'tips',
        cont: '请马上拨打120！把人移到通风的地方，脱掉沾药的衣服，用清水和肥皂冲洗皮肤，眼睛进药用清水冲15分钟。带上农药瓶去医院，人不清醒时不要催吐、不要喂水。',
      }
    : undefined)
