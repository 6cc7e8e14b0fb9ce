import { areaList } from '@vant/area-data'
import { expect, it } from 'vitest'
import { readPastedAddress } from './pastedAddress'

// A county without its city gets the city through its code: "曹县" leads to "菏泽市". Urban districts
// are excluded from this because their names repeat between cities, so "山东省牡丹区" stays as it is,
// without details. "鲁西新区" isn't on the list and is cut at its ending instead.
it.each([
  ['a district', '山东省菏泽市牡丹区北城街道阳光小区3号楼', '山东省-菏泽市-牡丹区', '北城街道阳光小区3号楼'],
  ['parts with separators', '山东省 菏泽市 牡丹区\n北城街道 1号', '山东省-菏泽市-牡丹区', '北城街道 1号'],
  ['a county with an estate', '山东省菏泽市曹县磐石街道阳光小区3号楼', '山东省-菏泽市-曹县', '磐石街道阳光小区3号楼'],
  ['a county without its city', '山东省曹县磐石街道建设路超市旁', '山东省-菏泽市-曹县', '磐石街道建设路超市旁'],
  ['a county-level city', '河南省郑州市巩义市康店镇阳光小区', '河南省-郑州市-巩义市', '康店镇阳光小区'],
  ['a county-level city without its city', '河南省巩义市康店镇阳光小区', '河南省-郑州市-巩义市', '康店镇阳光小区'],
  ['a banner', '内蒙古自治区呼伦贝尔市鄂温克族自治旗巴彦托海镇', '内蒙古自治区-呼伦贝尔市-鄂温克族自治旗', '巴彦托海镇'],
  ['an autonomous region', '广西壮族自治区南宁市青秀区民族大道1号', '广西壮族自治区-南宁市-青秀区', '民族大道1号'],
  ['an autonomous prefecture', '四川省凉山彝族自治州西昌市北城街道', '四川省-凉山彝族自治州-西昌市', '北城街道'],
  ['a name that begins like an ending', '山东省济南市市中区经七路', '山东省-济南市-市中区', '经七路'],
  ['a district that is not on the list', '山东省菏泽市鲁西新区岳程街道', '山东省-菏泽市-鲁西新区', '岳程街道'],
  ['a municipality', '北京市朝阳区建国路1号阳光小区', '北京市朝阳区', undefined],
  ['a county without its province', '菏泽市曹县磐石街道阳光小区', '菏泽市曹县', undefined],
  ['no city', '山东省牡丹区北城街道', '山东省牡丹区', undefined],
  ['neither district nor county', '青禾村超市旁', undefined, undefined],
])('address in a pasted text: %s', (_, place, area, detailedAddress) => {
  // `toEqual` treats an undefined field like a missing one. The name is the text before the first
  // digit, which is why it keeps its space.
  expect(readPastedAddress(`张三 13800000001 ${place}`, areaList))
    .toEqual({ cargoReceiver: '张三 ', contactInformation: '13800000001', area, detailedAddress })
})

// A text that begins with the phone number gives nothing else, and seven digits don't count as a
// phone number, so the result is empty.
it.each([
  [
    '姓名：张三，手机号：13800000001\n收货地址：山东省/菏泽市/牡丹区/青禾村',
    { cargoReceiver: '张三，', contactInformation: '13800000001', area: '山东省-菏泽市-牡丹区', detailedAddress: '青禾村' },
  ],
  [
    '张三，13800000001，山东省，菏泽市，牡丹区，青禾村3号，东门',
    { cargoReceiver: '张三，', contactInformation: '13800000001', area: '山东省-菏泽市-牡丹区', detailedAddress: '青禾村3号，东门' },
  ],
  ['13800000001 山东省菏泽市牡丹区青禾村', { contactInformation: '13800000001' }],
  ['张三 1380000 山东省菏泽市牡丹区青禾村', {}],
])('only the parts that %j contains are filled in', (text, filled) => {
  expect(readPastedAddress(text, areaList)).toEqual(filled)
})

// The layouts differ in the order of the parts, in colons, tabs, brackets and line breaks, and in
// extensions or second numbers after the phone number. Labelled parts are sorted first, so the
// phone number may come before the name. An unlabelled address may come first only if it contains
// a province.
it.each([
  '收货人：张三\n手机号码：13800000001\n所在地区：山东省菏泽市牡丹区北城街道\n详细地址：阳光小区3号楼',
  '收货人: 张三\n手机号码: 13800000001\n所在地区: 山东省菏泽市牡丹区北城街道\n详细地址: 阳光小区3号楼',
  '收货人：张三\n所在地区：山东省 菏泽市 牡丹区\n详细地址：北城街道阳光小区3号楼\n手机号码：13800000001',
  '收货人：张三\n手机号码：13800000001\n省市区：山东省-菏泽市-牡丹区\n街道：北城街道\n详细地址：阳光小区3号楼\n邮政编码：274000',
  '收货人：张三\n联系电话：13800000001\n所在地区：山东省菏泽市牡丹区\n详细地址：山东省菏泽市牡丹区北城街道阳光小区3号楼',
  '收货人姓名：张三\n收货人手机号：13800000001\n收货人地址：山东省菏泽市牡丹区北城街道阳光小区3号楼',
  '收件人：张三 联系电话：13800000001 收件地址：山东省菏泽市牡丹区北城街道阳光小区3号楼',
  '收件人：张三手机：13800000001地址：山东省菏泽市牡丹区北城街道阳光小区3号楼',
  '姓名：张三 电话：138 0000 0001 地址：山东省菏泽市牡丹区北城街道阳光小区3号楼',
  '姓名：张三\n手机：13800000001\n备用电话：05301234567\n地址：山东省菏泽市牡丹区北城街道阳光小区3号楼',
  '收货地址：山东省菏泽市牡丹区北城街道阳光小区3号楼\n联系人：张三\n联系方式：+86 138-0000-0001',
  '送货地址：山东省菏泽市牡丹区北城街道阳光小区3号楼 收货人：张三 电话：13800000001',
  '手机号码：13800000001\n收货人：张三\n地址：山东省菏泽市牡丹区北城街道阳光小区3号楼',
  '收货人\n张三\n手机号码\n13800000001\n所在地区\n山东省菏泽市牡丹区\n详细地址\n北城街道阳光小区3号楼',
  '收货人\t张三\n手机号\t13800000001\n地区\t山东省 菏泽市 牡丹区\n详细地址\t北城街道阳光小区3号楼',
  '【收货人】张三【手机】13800000001【地址】山东省菏泽市牡丹区北城街道阳光小区3号楼',
  '收货信息：张三 13800000001 山东省菏泽市牡丹区北城街道阳光小区3号楼',
  '收货人：张三 13800000001\n收货地址：山东省菏泽市牡丹区北城街道阳光小区3号楼',
  '张三 13800000001\n地址：山东省菏泽市牡丹区北城街道阳光小区3号楼',
  '张三 13800000001\n山东省-菏泽市-牡丹区北城街道阳光小区3号楼',
  '张三 +8613800000001 山东省菏泽市牡丹区北城街道阳光小区3号楼',
  '张三 13800000001-1234 山东省菏泽市牡丹区北城街道阳光小区3号楼',
  '张三 13800000001转1234 山东省菏泽市牡丹区北城街道阳光小区3号楼',
  '山东省菏泽市牡丹区北城街道阳光小区3号楼 张三 13800000001',
  '山东省菏泽市牡丹区北城街道阳光小区3号楼，张三，13800000001',
])('an address copied from a shop or a chat: %j', text => {
  const { cargoReceiver, contactInformation, area, detailedAddress } = readPastedAddress(text, areaList)
  // A line break inside the address becomes a space, as in "北城街道 阳光小区3号楼". The first one is
  // removed here so that one expectation fits the whole table.
  expect([cargoReceiver?.trim(), contactInformation, area, detailedAddress?.replace(' ', '')])
    .toEqual(['张三', '13800000001', '山东省-菏泽市-牡丹区', '北城街道阳光小区3号楼'])
})

it('words of an address that are also labels stay in it', () => {
  // "地区" ends the name of a prefecture and "电话" begins "电话亭". Neither is followed by a colon or
  // stands as a word of its own, so neither is taken for a label.
  const text = '联系人：张三 电话：13800000001 地址：新疆维吾尔自治区 阿克苏地区 库车市 牙哈镇电话亭 旁边'
  expect(readPastedAddress(text, areaList)).toMatchObject({ area: '新疆维吾尔自治区-阿克苏地区-库车市', detailedAddress: '牙哈镇电话亭 旁边' })
})
