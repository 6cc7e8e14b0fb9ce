import type { AssistantAnswer, AssistantCommand } from '@/domain/assistant'
import { recordsOf } from '@/utils/records'

/** What a command answer shows beside its text. */
export interface CommandView {
  waterCard: boolean
  deviceMap: boolean
  prices: boolean
  /** one row for each command */
  rows: boolean
  /** one row for each record that was found */
  results: boolean
  /** the way to the real-name page */
  verify: boolean
}

const searches = ['农机', '农资', '农人', '农活']
const withResults = [...searches, '农业资讯', '农友圈']

export function viewOf({ command }: Pick<AssistantAnswer, 'command'>): CommandView {
  const [first, ...others] = recordsOf<AssistantCommand>(command)
  const alone = first && !others.length ? first : undefined
  const is = (type: string, name?: string) => alone?.commandType === type && (name === undefined || alone.commandName === name)
  const waterCard = is('页面', '水卡')
  const deviceMap = is('灌溉')
  const prices = is('农产品')
  const publishes = is('发布农活')
  const findsNothing = Boolean(alone?.dataList && !alone.dataList.length && ![...searches, '发布农活'].includes(alone.commandType))
  return {
    waterCard,
    deviceMap,
    prices,
    rows: others.length > 0
      || Boolean(alone && !waterCard && !deviceMap && !prices && alone.commandName !== '发布农活' && (!alone.dataList || findsNothing)),
    results: Boolean(alone?.dataList?.length && withResults.includes(alone.commandType)),
    verify: Boolean(first && (others.length || publishes) && first.certification === 0),
  }
}

/** The address behind a command; searches take their word along. */
export function addressOf({ page = '', commandType, commandEntity = '' }: AssistantCommand): string {
  const search = page === '/pages/searchCommon/searchCommon' ? `?searchText=${commandEntity}` : ''
  const more = { 农资: '&searchText=', 农活: '?searchType=2&searchText=', 农机: '?searchText=' }[commandType]
  return page + search + (more ? more + commandEntity : '')
}

/** These take the place of all pages. */
export const relaunches = (address: string) => [
  '/pages/index/index', '/pages/order-details-list/order-details-list', '/TUIKit/components/TUIConversation/index', '/pages/mine/mine',
].includes(address)
