import { readDemand, tellDemand, titleOf } from '../../src/domain/demand'
import { quote, type Thought } from './question'

export { readDemand }

/** The app posts a clear demand of a merchant by itself while it asks. Whatever is not posted is led to the form, with its words in it. */
export const hearDemand: Thought = ({ text, db, user }) => {
  const demand = readDemand(text)
  if (!demand?.isWanted) return undefined
  const isPosted = demand.isClear && db.identities.some(one => one.userId === user?.id)
  const next = isPosted
    ? '看到“发布成功”的提示后，平台审核通过，附近的农人就能看到，请保持手机畅通。没有看到提示的话，点下面发布：'
    : '这条农活还没有发布，点下面核对一下，就能发布：'
  const page = `/pages/farmWork/newFarmWork?title=${encodeURIComponent(titleOf(demand))}&content=${encodeURIComponent(text)}`
  return {
    itemType: 'command',
    cont: `我听到的是：${tellDemand({ ...demand, work: quote(demand.work) })}。${next}`,
    command: [{ commandType: '页面', commandName: '发布需求', commandWord: '去填写', page }],
  }
}
