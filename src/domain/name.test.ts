import { expect, test } from 'vitest'
import { nameFault, userNameFault } from './name'

test.each([
  ['赵春生', '', ''],
  ['上官方圆', '', ''],
  ['买买提·吐尔逊', '', ''],
  ['王䶮', '', ''],
  ['武𬱖', '', ''],
  ['一〇三团', '', ''],
  ['𬱖'.repeat(15), '', ''],
  ['𬱖'.repeat(51), '姓名只能', '名称最多'],
  ['牡丹区大力农机专业合作社（普通合伙）', '姓名只能', ''],
  ['菏泽青垄禾农业科技有限公司', '', ''],
  ['青垄禾官方客服', '不能用', '不能用'],
  ['青垄禾小助手', '不能用', '不能用'],
  ['在线 客服', '姓名只能', '不能用'],
  ['客·服', '不能用', '不能用'],
  ['青垄禾官方客服\u200b', '姓名只能', '名称只能'],
  ['客\u3164服', '姓名只能', '名称只能'],
  ['\u2ED8垄禾', '姓名只能', '名称只能'],
  ['赵\n春生', '姓名只能', '名称只能'],
  ['春'.repeat(51), '姓名只能', '名称最多'],
])('the name %j is checked for a user and for a shop', (name, asUser, asShop) => {
  expect([userNameFault(name), nameFault(name)]).toEqual([asUser, asShop].map(fault => (fault ? expect.stringContaining(fault) : '')))
})
