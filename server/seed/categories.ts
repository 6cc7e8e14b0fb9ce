/*
 * Builds a flat list of categories in two levels from one nested table. A group's key is its code,
 * and its entries get codes made from that key and their position. Ids and parent links are then
 * computed from the codes, so the code is what holds the tree together.
 */
import { allProduce } from '../../src/domain/produce'
import { seed } from '../core/database'

export interface Category {
  id: string
  /** begins with the parent's code */
  code: string
  name: string
  /** stored path */
  picture: string
  /** the parent's code */
  parent: string
}

declare module '../core/database' {
  interface Database {
    categories: Category[]
  }
}

/** Machine kinds (C06), supplies (C07) and crops (C08): each group with its entries and their pictures. */
const groups: Record<string, { name: string; picture: string; entries: Record<string, string> }> = {
  C06A04: {
    name: '农机',
    picture: '/machines/tractor.svg',
    entries: {
      小麦收割机: '/machines/wheat-harvester.svg',
      玉米收割机: '/machines/corn-harvester.svg',
      拖拉机: '/machines/tractor.svg',
      旋耕机: '/machines/rotary-tiller.svg',
      播种机: '/machines/seeder.svg',
      插秧机: '/machines/rice-transplanter.svg',
      打药机: '/machines/sprayer.svg',
      打捆机: '/machines/baler.svg',
    },
  },
  C06A05: {
    name: '无人机',
    picture: '/machines/drone.svg',
    entries: { 植保无人机: '/machines/drone-spraying.svg', 播撒无人机: '/machines/drone.svg' },
  },
  C06A06: {
    name: '农具与运输',
    picture: '/machines/plough.svg',
    entries: { 翻转犁: '/machines/plough.svg', 农用拖车: '/machines/trailer.svg', 挖掘机: '/machines/excavator.svg' },
  },
  C07A07: {
    name: '农资',
    picture: '/supplies/compound-fertilizer.svg',
    entries: {
      种子: '/supplies/wheat-seed.svg',
      肥料: '/supplies/compound-fertilizer.svg',
      农药: '/supplies/pesticide.svg',
      除草剂: '/supplies/herbicide.svg',
      地膜: '/supplies/mulch-film.svg',
      灌溉器材: '/supplies/drip-tape.svg',
      农具: '/supplies/hoe.svg',
      植保器械: '/supplies/knapsack-sprayer.svg',
      饲料: '/supplies/feed.svg',
    },
  },
  C07A06: {
    name: '农产品',
    picture: '/produce/cabbage.svg',
    entries: {
      粮油: '/produce/wheat.svg',
      蔬菜: '/produce/cabbage.svg',
      水果: '/produce/apple.svg',
      瓜类: '/produce/watermelon.svg',
      葱姜蒜: '/produce/garlic.svg',
      禽蛋: '/produce/egg.svg',
      肉类: '/produce/pork.svg',
      花卉: '/produce/peony.svg',
    },
  },
  C08A01: {
    name: '粮食作物',
    picture: '/produce/wheat.svg',
    entries: { 小麦: '/produce/wheat.svg', 玉米: '/produce/corn.svg', 水稻: '/produce/rice.svg', 大豆: '/produce/soybean.svg', 谷子: '', 甘薯: '' },
  },
  C08A02: {
    name: '经济作物',
    picture: '/produce/peony.svg',
    entries: { 棉花: '', 花生: '', 大蒜: '/produce/garlic.svg', 牡丹: '/produce/peony.svg', 芝麻: '' },
  },
  C08A03: {
    name: '蔬菜',
    picture: '/produce/cabbage.svg',
    entries: {
      白菜: '/produce/cabbage.svg',
      土豆: '/produce/potato.svg',
      洋葱: '/produce/onion.svg',
      辣椒: '/produce/chilli.svg',
      番茄: '/produce/tomato.svg',
      黄瓜: '/produce/cucumber.svg',
    },
  },
  C08A04: {
    name: '果树与瓜果',
    picture: '/produce/apple.svg',
    entries: {
      苹果: '/produce/apple.svg',
      桃: '/produce/peach.svg',
      葡萄: '/produce/grape.svg',
      草莓: '/produce/strawberry.svg',
      西瓜: '/produce/watermelon.svg',
    },
  },
}

/**
 * Cutting the last three characters off a code gives the parent: C06A04A01 belongs to C06A04. A
 * group's own parent, such as C06, is only a prefix here and has no category in the list.
 */
function toCategory(code: string, name: string, picture: string): Category {
  // The digits of the code are padded with zeros at the end to nine: C06A04 gives 060400000 and
  // C06A04A01 gives 060401000. Numbering entries from 01 keeps the first entry's id apart from its
  // group's. C07A06 takes the shared constant instead, so that code which compares with
  // `allProduce` finds this group.
  const id = code === 'C07A06' ? allProduce : `1888041633${code.replace(/\D/g, '').padEnd(9, '0')}`
  return { id, code, name, picture, parent: code.slice(0, -3) }
}

// The position of an entry decides its code and id, so a new entry belongs at the end of its
// group; put in the middle, it would renumber those after it. Two digits allow 99 entries, because
// a longer number would break the cut that finds the parent.
seed('categories', () =>
  Object.entries(groups).flatMap(([code, { name, picture, entries }]) => [
    toCategory(code, name, picture),
    ...Object.entries(entries).map(([entry, drawn], index) => toCategory(`${code}A${String(index + 1).padStart(2, '0')}`, entry, drawn)),
  ]),
)
