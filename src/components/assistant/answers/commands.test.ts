import { expect, test } from 'vitest'
import type { AssistantCommand } from '@/domain/assistant'
import { addressOf, viewOf } from './commands'

const one = (commandType: string, more: Partial<AssistantCommand> = {}) => [{ commandType, ...more }]
const records = { dataList: [{}] }
const nothing = { dataList: [] }

test.each<[string, AssistantCommand[], string]>([
  ['no command', [], ''],
  ['the tutorial of the water card', one('页面', { commandName: '水卡' }), 'waterCard'],
  ['irrigation', one('灌溉'), 'deviceMap'],
  ['prices', one('农产品', records), 'prices'],
  ['machines', one('农机', records), 'results'],
  ['no machines', one('农机', nothing), ''],
  ['articles', one('农业资讯', records), 'results'],
  ['no articles', one('农业资讯', nothing), 'rows'],
  ['a page', one('页面', { commandName: '设置' }), 'rows'],
  ['publishing, not verified', one('发布农活', { commandName: '发布农活', certification: 0 }), 'verify'],
  ['publishing', one('发布农活', { commandName: '发布农活', certification: 1 }), ''],
  ['several, the first with records', [...one('农机', { ...records, certification: 0 }), ...one('页面')], 'rows,verify'],
])('%s', (_, command, shown) => {
  expect(Object.entries(viewOf({ command })).filter(([, shows]) => shows).map(([name]) => name).join()).toBe(shown)
})

test.each<[Partial<AssistantCommand>, string]>([
  [{ commandType: '页面', page: '/pages/mine/mine' }, '/pages/mine/mine'],
  [{ commandType: '页面', page: '/pages/searchCommon/searchCommon' }, '/pages/searchCommon/searchCommon?searchText=玉米'],
  [{ commandType: '农机', page: '/pages/searchCommon/searchCommon' }, '/pages/searchCommon/searchCommon?searchText=玉米?searchText=玉米'],
  [{ commandType: '农活', page: '/pages/secondaryPage/busyFarming' }, '/pages/secondaryPage/busyFarming?searchType=2&searchText=玉米'],
])('%j opens %s', (command, address) => {
  expect(addressOf({ commandEntity: '玉米', ...command } as AssistantCommand)).toBe(address)
})
