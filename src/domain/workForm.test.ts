/*
 * Covers the rules of the form for publishing farm work: reading the server's answer, storing job
 * types as one text and restoring them, finding a missing term, spotting a day in a text, and
 * computing the pay.
 */
import { expect, it } from 'vitest'
import { costOf, missingTerm, muPerPerson, namesDay, newWork, postRefusal, professionOf, readProfession } from './workForm'

it('a farm work is only published if the server answers "添加成功！"', () => {
  expect(['添加成功！', '添加成功', '', { success: true }, null].map(postRefusal)).toEqual(['', '添加成功', '发布失败', '发布失败', '发布失败'])
})

it.each([
  [['收割', '杂工'], '采棉', '0009,0001,采棉'],
  [['收割'], '', '0009'],
  [['建筑'], '砌墙,抹灰', '0015,砌墙,抹灰'],
])('job types %j and "%s" are stored as "%s" and read back', (chosen, other, profession) => {
  expect(professionOf(chosen, other)).toBe(profession)
  expect(readProfession(profession)).toEqual({ chosen, other })
})

// The price is a text, and "0" is truthy, whereas the workload goes through `Number`, where 0 is
// falsy. The empty `startTime` doesn't count as passed.
it('a price of 0 is accepted, a workload of 0 counts as missing', () => {
  const work = { ...newWork(), chineseAddress: '青禾村', workTitle: '收玉米' }
  expect(missingTerm({ ...work, workloadMu: 0, workQuotation: '0' })).toBe('请选择工作量')
  expect(missingTerm({ ...work, workloadMu: 2, workQuotation: '0' })).toBe('')
})

it.each([
  ['明早七点到地头', true], ['周三开始，干两天', true], ['25号收玉米', true], ['三天后打药', true], ['收玉米，每人每天150元，干3天', false],
])('"%s" names a day: %s', (text, names) => {
  expect(namesDay(text)).toBe(names)
})

// In the third row 10 / 3 is rounded to 3.333333 mu, which gives 333.33 each; three times that
// would be 999.99, not 1000.
it.each([
  ['30', 10, 4, 2.5, 75, 300],
  ['60.1', 3, 1, 3, 180.3, 180.3],
  // The whole field is paid even if its size can't be divided evenly
  ['100', 10, 3, 3.333333, 333.33, 1000],
  ['', 10, 3, 3.333333, 0, 0],
  ['.', '', '', 0, 0, 0],
] as const)('at %s yuan per mu, %s mu for %s workers are %s mu each, and cost %s each and %s in total', (workQuotation, workloadMu, peopleNumber, mu, each, all) => {
  const terms = { workQuotation, workloadMu, peopleNumber }
  expect([muPerPerson(terms), costOf(terms)]).toEqual([mu, { each, all }])
})
