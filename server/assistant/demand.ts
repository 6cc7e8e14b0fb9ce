import { readDemand, tellDemand, titleOf } from '../../src/domain/demand'
import { lead, quote, type Thought } from './question'

/** The app posts a clear demand of a merchant by itself while it asks. Whatever is not posted is led to the form, with its words in it. */
export const hearDemand: Thought = ({ text, db, user }) => {
  const demand = readDemand(text)
  if (!demand?.isWanted) return undefined
  // Who looks for "个会电焊的" and says neither when nor for how much wants to see who there is
  if (/[找招雇请叫]个?会/.test(text) && !demand.isNamed && !demand.isPriced) return undefined
  const isPosted = demand.isClear && db.identities.some(one => one.userId === user?.id)
  const heard = `我听到的是：${tellDemand({ ...demand, work: quote(demand.work) })}。`
  const form: [string, string, string] = [
    '发布需求', `/pages/farmWork/newFarmWork?title=${encodeURIComponent(titleOf(demand))}&content=${encodeURIComponent(text)}`, '去填写',
  ]
  if (!isPosted) return lead(`${heard}这条农活还没有发布，点下面核对一下，就能发布：`, form)
  // Whether the post gets through is not known here, and nobody should post the same work twice
  return lead(
    `${heard}看到“发布成功”的提示后，平台审核通过，附近的农人就能看到，请保持手机畅通。没有看到提示的话，先到“我的农活”里看看，没有再发布：`,
    ['我的农活', '/pages/MyFarm/MyFarm', '看看'], form,
  )
}
