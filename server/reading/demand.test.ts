import { expect, test } from 'vitest'
import { chinaTime } from '../../src/domain/time'
import { readDemand, describeDemand } from './demand'

/** A Thursday morning */
const now = chinaTime('2026-03-05 10:00:00')

test.each([
  ['找3个人收白菜，后天，每人每天150元', '找3个人收白菜，后天，每人每天150元'],
  ['找两个人明天浇地，每人一百五一天', '找2个人浇地，明天，每人每天150元'],
  ['要4个人，从28号干到30号，剪果枝，一天120', '找4个人剪果枝，3月28日，干3天，每人每天120元'],
  ['我家租了20亩地种玉米，明天找5个人掰棒子，每人每天150元', '找5个人掰棒子，明天，每人每天150元'],
  ['收割机进不去，找5个人收10亩玉米，每亩90元', '找5个人收玉米，10亩，每亩90元'],
  ['明天雇3个小工盖大棚，每人每天150元', '找3个人盖大棚，明天，每人每天150元'],
  ['找5个人下周收白菜，每人每天140', '找5个人收白菜，每人每天140元'],
  ['掰玉米招人', '找人掰玉米'],
  ['种了15亩蒜，给我喊五个人来挖蒜', '找5个人挖蒜'],
])('"%s" is understood as "%s"', (text, understood) => {
  const demand = readDemand(text, now)!
  expect(describeDemand(demand, now)).toBe(understood)
  expect(demand.isWanted).toBe(true)
})

test.each([
  '谁家要3个人收花生，一天150我就去', '我想找一个收玉米的活，一天150', '收玉米的5个人找够了，一天150', '找5个人收玉米每天多少钱合适', '找两台收割机收20亩玉米每亩80',
])('"%s" hires nobody', text => {
  expect(readDemand(text)?.isWanted).not.toBe(true)
})
