import { cropIn } from '../../src/domain/crops'
import { farmingAdvice } from '../seed/farmingAdvice'
import { type Heard, lead, quote, say, type Thought } from './question'

/** Advice for the very crop comes before what holds for all. */
export const advise: Thought = ({ plain }) => {
  const crop = cropIn(plain.replace('蒜薹', '大蒜'))
  const fitting = farmingAdvice.filter(one => one.about.test(plain))
  const advice = fitting.find(one => crop && one.crop === crop) ?? fitting.find(one => !one.crop)
  return advice && say(advice.text + (crop ? '' : advice.askBack ?? ''))
}

/** What nobody here has written down may stand in the library, or an expert knows it. */
export const leadToLibrary = ({ text }: Heard) => lead(
  `“${quote(text)}”，我手头没有现成的答案，不敢乱说。知识库里可以查，也可以问专家：`,
  ['知识库', '/pages/knowledge/knowledge-base/knowledge-base', '去查查'], ['陌上问诊', '/pages/medical/medical', '问专家'],
)

/** Nobody should read on here before they have called for help. */
export const helpPoisoned: Thought = ({ text }) =>
  (/中毒|喝了?农药|误服|晕倒|昏迷/.test(text)
    ? {
        itemType: 'tips',
        cont: '请马上拨打120！把人移到通风的地方，脱掉沾药的衣服，用清水和肥皂冲洗皮肤，眼睛进药用清水冲15分钟。带上农药瓶去医院，人不清醒时不要催吐、不要喂水。',
      }
    : undefined)
