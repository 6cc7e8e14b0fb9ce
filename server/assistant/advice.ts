import { cropIn } from '../reading/crops'
import { farmingAdvice } from '../seed/farmingAdvice'
import { type ParsedQuestion, sayWithLinks, quote, say, type AnswerFunction } from './question'

/** "白粉病", but not "什么病" */
const namesIllness = /[^，。什么啥何哪的了是有得生个治]{2}病/

/** Yellow powder on the leaves is rust. Leaves that are only yellow lack water or nitrogen. */
const showsRust = /黄[色的]{0,2}(?:粉(?!虫)|面[儿子])|锈/

/** Mould that isn't there: "没发霉", "怎么存不发霉", "别让饲料发霉" */
const noMould = /(?:[没无不防脱]|没有|不会)(?:[发长生]?霉|长毛(?!的))|(?:[防免]|怕(?!是)|[别不]让)[^，的吃]{0,4}(?:发霉|霉变)(?![了的]|.*[能毒死行])/g
/** Mould on food and feed. Most illnesses such as "灰霉病" only harm the plant. Bread gets "hairs", but so do chicks. */
const mould = /(?<!抗)赤霉病(?!.*[药防种])|(?<![灰霜倒赤]|草(?!霉了))霉(?![素病])|(?<![鸡鸭鹅鸽兔羊猪牛][子羔娃苗仔崽刚才快光开始多大换毛]{0,4})长[^，]{0,3}毛(?![毛虫兔病]|.*[吃喂][点料]?[啥什])/
const poisonous = say(
  '别吃，也别喂牲口和鸡鸭。发霉的粮食、饭菜和饲料可能有毒：黄曲霉毒素伤肝、能致癌，挑、洗、晒、炒、煮都去不净。已经吃了的，人不舒服马上去医院；牲口赶快停喂，不对劲就找兽医。',
)

/** Gives advice for the crop in the question, or else general advice. An illness that the question names tells more than a colour. */
export const advise: AnswerFunction = question => {
  // "玉米怎么存不发霉" asks how to store it, but "草莓怎么防霉" asks about an illness of the plant
  const plain = /[吃喂存晒贮]|[饲草]料/.test(question.plain) ? question.plain.replace(noMould, '') : question.plain
  if (mould.test(plain) && /饲料|草料|青贮/.test(plain)) return poisonous
  const crop = cropIn(plain.replace('蒜薹', '大蒜'))
  const asked = showsRust.test(plain) ? `${plain.replaceAll('黄', '')}锈`
    : namesIllness.test(plain) ? plain.replace(/发黄|变黄|黄[叶尖了]|叶子?黄/g, '') : plain
  const fitting = farmingAdvice.filter(one => one.about.test(asked))
  const advice = fitting.find(one => crop && one.crop === crop) ?? fitting.find(one => !one.crop)
  return advice && say(advice.text + (crop ? '' : advice.askBack ?? ''))
}

/** Warns of mouldy food and feed, before any advice for mould on a plant in the field. Reads the user's own words: in `plain`, "草霉了" has become "草莓了". */
export const warnOfMould: AnswerFunction = ({ text }) =>
  (mould.test(text.replace(noMould, '')) && /[吃喝喂煮炒磨]|猪食|榨油/.test(text) ? poisonous : undefined)

export const suggestLibrary = ({ text }: ParsedQuestion) => sayWithLinks(
  `“${quote(text)}”，我手头没有现成的答案，不敢乱说。知识库里可以查，也可以问专家：`,
  ['知识库', '/pages/knowledge/knowledge-base/knowledge-base', '去查查'], ['陌上问诊', '/pages/medical/medical', '问专家'],
)
