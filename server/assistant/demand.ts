import { isPublishableDemand, isUncertain } from '../../src/domain/assistant'
import { chinaTime } from '../../src/domain/time'
import { cutText } from '../reading/cutText'
import { readDemand, describeDemand, demandTitle } from '../reading/demand'
import { termsIn } from '../reading/terms'
import { sayWithLinks, quote, type AnswerFunction } from './question'

/** Words of somebody who offers work, judges a wage or wants something else: "我们5个人会剪枝", "一天150就去", "一天150太贵" */
const isOther = /我们(?!家)|我[和跟俩\d两三四五六七八九十]|就去|[会能想活买卖租机贵低够值]|高(?!粱)|还是|几(?!个)|求职|应聘|(?:找|(?<!要)求)[个份]?工作(?![^，]*的)|(?<![找招雇请要缺来][人\d俩两二三四五六七八九十几].{0,9})打[零短小]?工(?!的)|的工钱/

/** Whether a text names workers and their pay for a day, as a short demand does: "羊圈出粪，俩人，一天150". */
function namesTerms(text: string) {
  const { people, price } = termsIn(text, chinaTime())
  return people !== undefined && price !== undefined && /[一1每/](?:天|个?[人工])/.test(text) && !isUncertain(text) && !isOther.test(text)
}

/**
 * Answers a spoken demand for workers. The app posts some of them by itself at the same time, if the user is a merchant. For all others
 * the answer links to the form, filled with the user's words.
 */
export const answerSpokenDemand: AnswerFunction = ({ text, plain, db, user }) => {
  const demand = readDemand(text)
  const isPosted = isPublishableDemand(text) && db.identities.some(one => one.userId === user?.id)
  const isSure = isPosted || demand?.isWanted
  if (!isSure && !namesTerms(plain)) return undefined
  const title = demand ? demandTitle(demand) : cutText(text, 20)
  const form: [string, string, string] = [
    '发布需求', `/pages/farmWork/newFarmWork?title=${encodeURIComponent(title)}&content=${encodeURIComponent(text)}`, '去填写',
  ]
  if (!isSure) return sayWithLinks('您是要找人干活吧？点下面核对一下，就能发布：', form)
  const summary = demand ? `我听到的是：${describeDemand({ ...demand, work: quote(demand.work) })}，其他的照您的原话。` : ''
  if (!isPosted) return sayWithLinks(`${summary}这条农活还没有发布，点下面核对一下，就能发布：`, form)
  // The server can't tell here whether the app's post succeeds, so the answer says how to check before posting again
  return sayWithLinks(
    `${summary}看到“发布成功”的提示后，平台审核通过，附近的农人就能看到，请保持手机畅通。没有看到提示的话，先到“我的农活”里看看，没有再发布：`,
    ['我的农活', '/pages/MyFarm/MyFarm', '看看'], form,
  )
}
