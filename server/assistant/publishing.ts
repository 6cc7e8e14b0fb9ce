import { command, lead, type Thought } from './question'

/** Who has not proved who they are is led there before they write a farm work. */
export const publishWork: Thought = ({ user }) => (user?.verified
  ? { itemType: 'others', cont: '农活' }
  : command('发布农活要先通过实名认证，一两分钟就好。', {
      commandType: '发布农活', commandName: '发布农活', page: '/pages/farmWork/farmWork', certification: 0,
    }))

export const publishMachine: Thought = () => ({ itemType: 'others', cont: '农机' })
export const publishResume: Thought = () => ({ itemType: 'others', cont: '简历' })
export const publishAnything: Thought = () => ({ itemType: 'others', cont: '发布' })

/** For somebody who wants a machine to come. */
export const publishMachineWork: Thought = () =>
  lead('写清楚作物、亩数和日子，机手会联系您：', ['发布农机作业', '/pages/secondaryPage/pubOperations/pubOperations'])

export const sellGoods: Thought = () => lead(
  '先办商家入驻，再到农资管理里上架，乡亲们就能买到。',
  ['商家入驻', '/pages/settleIn/settleIn'],
  ['农资管理', '/pages/agriculturalMaterialManagement/agriculturalMaterialManagement'],
)
