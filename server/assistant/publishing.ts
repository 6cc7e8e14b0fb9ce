import { command, sayWithLinks, type AnswerFunction } from './question'

/** Users without a checked identity are sent to the identity check first. */
export const publishWork: AnswerFunction = ({ user }) => (user?.verified
  ? { itemType: 'others', cont: '农活' }
  : command('发布农活要先通过实名认证，一两分钟就好。', {
      commandType: '发布农活', commandName: '发布农活', page: '/pages/farmWork/farmWork', certification: 0,
    }))

export const publishMachine: AnswerFunction = () => ({ itemType: 'others', cont: '农机' })
export const publishResume: AnswerFunction = () => ({ itemType: 'others', cont: '简历' })
export const publishAnything: AnswerFunction = () => ({ itemType: 'others', cont: '发布' })

export const publishMachineWork: AnswerFunction = () =>
  sayWithLinks('写清楚作物、亩数和日子，机手会联系您：', ['发布农机作业', '/pages/secondaryPage/pubOperations/pubOperations'])

export const sellGoods: AnswerFunction = () => sayWithLinks(
  '先办商家入驻，再到“我的商品”里上架，乡亲们就能买到。',
  ['商家入驻', '/pages/settleIn/settleIn'],
  ['我的商品', '/pages/agriculturalMaterialManagement/agriculturalMaterialManagement'],
)
