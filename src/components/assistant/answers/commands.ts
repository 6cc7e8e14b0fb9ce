import { isQuestion, type AssistantAnswer, type AssistantCommand, type ConversationItem } from '@/domain/assistant'
import { recordsOf } from '@/kit/records'

/** Which parts the card of a command answer shows beside its text. */
interface CommandView {
  waterCard: boolean
  deviceMap: boolean
  prices: boolean
  /** one row per command, opens the command's page */
  commandRows: boolean
  /** one row per record that was found */
  resultRows: boolean
  /** button to the real-name page */
  verifyButton: boolean
}

const searchTypes = ['农机', '农资', '农人', '农活']
const typesWithResults = [...searchTypes, '农业资讯', '农友圈']

export function viewOf({ command }: Pick<AssistantAnswer, 'command'>): CommandView {
  const [first, ...others] = recordsOf<AssistantCommand>(command)
  const only = first && !others.length ? first : undefined
  const waterCard = only?.commandType === '页面' && only.commandName === '水卡'
  const deviceMap = only?.commandType === '灌溉'
  const prices = only?.commandType === '农产品'
  const publishesWork = only?.commandType === '发布农活'
  const foundNothing = Boolean(only?.dataList && !only.dataList.length && ![...searchTypes, '发布农活'].includes(only.commandType))
  return {
    waterCard,
    deviceMap,
    prices,
    commandRows: others.length > 0
      || Boolean(only && !waterCard && !deviceMap && !prices && only.commandName !== '发布农活' && (!only.dataList || foundNothing)),
    resultRows: Boolean(only?.dataList?.length && typesWithResults.includes(only.commandType)),
    verifyButton: Boolean(first && (others.length || publishesWork) && first.certification === 0),
  }
}

/** Whether an answer shows the "再次寻找" button, which loads other records. */
export const canFindAgain = (item: ConversationItem) => {
  const commands = isQuestion(item) ? undefined : item.command
  return commands?.length === 1 && searchTypes.includes(commands[0]!.commandType) && Boolean(commands[0]!.dataList?.length)
}

/** Address that a command opens, with the search word in its query. */
export function addressOf({ page = '', commandType, commandEntity = '' }: AssistantCommand): string {
  const search = page === '/pages/searchCommon/searchCommon' ? `?searchText=${commandEntity}` : ''
  const more = { 农资: '&searchText=', 农活: '?searchType=2&searchText=', 农机: '?searchText=' }[commandType]
  return page + search + (more ? more + commandEntity : '')
}

/** Main pages, which replace the whole page stack when they open. */
export const isMainPage = (address: string) => [
  '/pages/index/index', '/pages/order-details-list/order-details-list', '/TUIKit/components/TUIConversation/index', '/pages/mine/mine',
].includes(address)
