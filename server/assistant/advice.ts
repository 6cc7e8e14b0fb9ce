import { cropIn } from '../../src/domain/crops'
import { farmingAdvice } from '../seed/farmingAdvice'
import { say, type Thought } from './question'

const asksHow = /什么时候|啥时候|几月|几号|几点|几天|几水|怎么|怎样|如何|咋|为什么|为啥|多少|能不能|要不要|该不该|防治|注意|什么|啥|吗|病|虫|黄|烂|霉|斑|锈|枯|蔫|卷|旱|涝|冻|倒了|除草|施肥|浇水|修剪|管理|技术/
const wantsSomebody = /租|雇|买|卖|找|哪里有|哪儿有|附近|多少钱|价/

/** Advice for the very crop comes before what holds for all. */
export const advise: Thought = ({ text }) => {
  // A bare "浇地" asks as well
  if ((!asksHow.test(text) && text.length > 3) || wantsSomebody.test(text)) return undefined
  const crop = cropIn(text)
  const fitting = farmingAdvice.filter(one => one.about.test(text))
  const advice = fitting.find(one => crop && one.crop === crop) ?? fitting.find(one => !one.crop)
  return advice && say(advice.text + (crop ? '' : advice.askBack ?? ''))
}

/** Nobody should read on here before they have called for help. */
export const helpPoisoned: Thought = ({ text }) =>
  (/中毒|喝了?农药|误服|晕倒|昏迷/.test(text)
    ? {
        itemType: 'tips',
        cont: '请马上拨打120！把人移到通风的地方，脱掉沾药的衣服，用清水和肥皂冲洗皮肤，眼睛进药用清水冲15分钟。带上农药瓶去医院，人不清醒时不要催吐、不要喂水。',
      }
    : undefined)
