// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import type { AssistantCommand } from '@/domain/assistant'
import { addressOf, viewOf } from './commands'
import { toRow } from './resultRows'

/**
 * Returns an array with one command, so that a row of the table can spread two calls to get an
 * answer with several commands.
 */
const command = (commandType: string, more: Partial<AssistantCommand> = {}) => [{ commandType, ...more }]
/**
 * One empty record is enough, because `viewOf` looks at the length of `dataList` and not at what
 * is in it.
 */
const found = { dataList: [{}] }
/**
 * An empty list is not the same as a missing `dataList`: for 农机 the empty list hides
 * `commandRows`, while a 页面 command without the field shows them.
 */
const nothingFound = { dataList: [] }

test.each<[string, AssistantCommand[], string]>([
  ['no command', [], ''],
  ['the water card tutorial', command('页面', { commandName: '水卡' }), 'waterCard'],
  ['irrigation', command('灌溉'), 'deviceMap'],
  ['product prices', command('农产品', found), 'prices'],
  ['a search that found machines', command('农机', found), 'resultRows'],
  ['a search that found no machines', command('农机', nothingFound), ''],
  ['a search that found articles', command('农业资讯', found), 'resultRows'],
  ['a search that found no articles', command('农业资讯', nothingFound), 'commandRows'],
  ['a page', command('页面', { commandName: '设置' }), 'commandRows'],
  ['publishing farm work, user not verified', command('发布农活', { commandName: '发布农活', certification: 0 }), 'verifyButton'],
  ['publishing farm work, user verified', command('发布农活', { commandName: '发布农活', certification: 1 }), ''],
  ['several commands, the first with records', [...command('农机', { ...found, certification: 0 }), ...command('页面')], 'commandRows,verifyButton'],
])('the card of a command answer shows the right parts for %s', (_, commands, shownParts) => {
  // The names come out in the order in which `viewOf` writes its properties, so a row with two
  // parts, such as `commandRows,verifyButton`, fails if that order changes.
  expect(Object.entries(viewOf({ command: commands })).filter(([, isShown]) => isShown).map(([part]) => part).join()).toBe(shownParts)
})

// The suffix depends on the page and on the type. 农活 with the busyFarming page gets only the
// type's part, `?searchType=2&searchText=` plus 玉米; 页面 with the mine page gets neither, so the
// word is dropped.
test.each<[Partial<AssistantCommand>, string]>([
  [{ commandType: '页面', page: '/pages/mine/mine' }, '/pages/mine/mine'],
  [{ commandType: '页面', page: '/pages/searchCommon/searchCommon' }, '/pages/searchCommon/searchCommon?searchText=玉米'],
  [{ commandType: '农机', page: '/pages/searchCommon/searchCommon' }, '/pages/searchCommon/searchCommon?searchText=玉米?searchText=玉米'],
  [{ commandType: '农活', page: '/pages/secondaryPage/busyFarming' }, '/pages/secondaryPage/busyFarming?searchType=2&searchText=玉米'],
])('the command %j opens %s', (fields, address) => {
  expect(addressOf({ commandEntity: '玉米', ...fields } as AssistantCommand)).toBe(address)
})

test('a farm work that a search has found has a daily wage', () => {
  // `toMatchObject` compares only the fields named here; the row's place, address and query are
  // not checked.
  expect(toRow.农活!({ farmWorkId: '7', workTitle: '掰玉米', chineseAddress: '青禾村', workQuotation: 150 })).toMatchObject({ title: '掰玉米', price: 150, unit: '天' })
})
