import { isPublishableDemand } from '../../src/domain/assistant'
import { readDemand, describeDemand, demandTitle } from '../reading/demand'
import { sayWithLinks, quote, type AnswerFunction } from './question'

/**
 * Answers a spoken demand for workers. The app posts some of them by itself at the same time, if the user is a merchant. For all others
 * the answer links to the form, filled with the user's words.
 */
export const answerSpokenDemand: AnswerFunction = ({ text, db, user }) => {
  const demand = readDemand(text)
  if (!demand?.isWanted) return undefined
  const isPosted = isPublishableDemand(text) && db.identities.some(one => one.userId === user?.id)
  const summary = `我听到的是：${describeDemand({ ...demand, work: quote(demand.work) })}，其他的照您的原话。`
  const form: [string, string, string] = [
    '发布需求', `/pages/farmWork/newFarmWork?title=${encodeURIComponent(demandTitle(demand))}&content=${encodeURIComponent(text)}`, '去填写',
  ]
  if (!isPosted) return sayWithLinks(`${summary}这条农活还没有发布，点下面核对一下，就能发布：`, form)
  // The server can't tell here whether the app's post succeeds, so the answer says how to check before posting again
  return sayWithLinks(
    `${summary}看到“发布成功”的提示后，平台审核通过，附近的农人就能看到，请保持手机畅通。没有看到提示的话，先到“我的农活”里看看，没有再发布：`,
    ['我的农活', '/pages/MyFarm/MyFarm', '看看'], form,
  )
}
