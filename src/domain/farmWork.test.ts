/*
 * Checks what publishers and workers see of a farm work: the two buttons at the bottom of its
 * page, the workload as text, the pay and the tags.
 */
import { expect, test } from 'vitest'
import { EnrolmentState } from './enrolment'
import { payOf, workButtons, workload, WorkState, workTags } from './farmWork'

const { inReview, published, ended, cancelled, rejected } = WorkState

// Cancelling is offered only while the work is published and has no enrolments. An ended work
// still leads to its enrolments if it has some.
test.each([
  ['nobody has signed up', published, 0, '取消发布', '查看已报名'],
  ['somebody has signed up', published, 1, '', '查看已报名'],
  ['the work has ended with workers', ended, 2, '', '查看已报名'],
  ['the work has ended without workers', ended, 0, '', '已结束'],
  ['the work is cancelled', cancelled, 0, '', '已取消'],
  ['the work is in review', inReview, 0, '', '待审核'],
  ['the work is rejected', rejected, 0, '', '已驳回'],
])('buttons for the publisher when %s', (_, farmState, registered, left, right) => {
  expect(workButtons({ farmState, isPublisher: 1, isSignUp: 1, workQuotation: '150' }, registered)).toEqual({ left, right })
})

// The state of the work is checked before the worker's own enrolment, so a cancelled work shows
// its state even to someone who has signed up.
test.each([
  ['can sign up', {}, undefined, '电话联系', '立即报名'],
  ['has signed up', { isSignUp: 2 }, EnrolmentState.signedUp, '电话联系', '已报名'],
  ['is invited, which is no sign-up', {}, EnrolmentState.invited, '电话联系', '查看邀请'],
  ['sees neither price nor phone number', { workQuotation: undefined, contactPhone: undefined }, undefined, '在线沟通', ''],
  ['sees a price but no workload', { workloadMu: undefined }, undefined, '电话联系', ''],
  ['opens an ended work', { farmState: ended }, undefined, '', '已结束'],
  ['opens a cancelled work', { farmState: cancelled, isSignUp: 2 }, EnrolmentState.signedUp, '', '已取消'],
])('buttons for a worker who %s', (_, changes, own, left, right) => {
  // `changes` comes last so that an explicit undefined in a case removes the default.
  const work = { farmState: published, isPublisher: 2, isSignUp: 1, workQuotation: '150', workloadMu: '1', contactPhone: '13800000001', ...changes }
  expect(workButtons(work, 1, own)).toEqual({ left, right })
})

// Pay uses the unrounded workload: 100 × 3.333333 gives 333.33, though the text says 3.33亩. 0.67 ×
// 1.5 is 1.005, which rounds up to 1.01. An empty unit means mu.
test.each([
  ['90', '3', 1, '3天', 270],
  ['60', '2.5', 2, '2.5亩', 150],
  ['0.67', '1.5', '', '1.5亩', 1.01],
  ['100', '3.333333', 2, '3.33亩', 333.33],
  // Without a workload, the price of one unit
  ['90', '', 1, '', 90],
] as const)('at %s yuan, a workload of %s in unit "%s" is shown as %s and pays %s', (workQuotation, workloadMu, workloadUnit, size, pay) => {
  const work = { workQuotation, workloadMu, workloadUnit }
  expect([workload(work), payOf(work)]).toEqual([size, pay])
})

test('tags of a farm work leave out what is missing or unknown', () => {
  // "采棉" is no code, so it becomes an empty text that `workTags` drops.
  const work = { industryRequired: '1,3', industryProfession: '0009,采棉', provideTransportation: '2', settlementMethod: '2', peopleNumber: '3', provideMeals: 1 }
  expect(workTags(work, 'industry', 'job', 'transport', 'settlement', 'settlementInFull', 'requirement', 'people', 'provided', 'providedOrNot'))
    .toEqual(['种植业', '渔业', '收割', '只送不接', '完工结', '完工结算', '3人', '提供餐食', '提供餐食'])
  // Without meals 'provided' gives no tag, while 'providedOrNot' says so.
  expect(workTags({ provideMeals: 0 }, 'industry', 'people', 'provided', 'providedOrNot')).toEqual(['无餐食'])
})
