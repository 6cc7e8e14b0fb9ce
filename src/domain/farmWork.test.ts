import { expect, test } from 'vitest'
import { workButtons, WorkState } from './farmWork'

const { inReview, published, ended, cancelled, rejected } = WorkState

test.each([
  ['nobody has signed up', published, 0, '取消发布', '查看已报名'],
  ['somebody has', published, 1, '', '查看已报名'],
  ['it is over, with workers', ended, 2, '', '查看已报名'],
  ['it is over, without', ended, 0, '', '已结束'],
  ['it is called off', cancelled, 0, '', '已取消'],
  ['it waits for its review', inReview, 0, '', ''],
  ['it did not pass', rejected, 0, '', ''],
])('a publisher whose work stands so: %s', (_, farmState, registered, left, right) => {
  expect(workButtons({ farmState, isPublisher: 1, isSignUp: 1, workQuotation: '150' }, registered)).toEqual({ left, right })
})

test.each([
  ['can sign up', published, 1, '150', '电话联系', '立即报名'],
  ['has done so', published, 2, '150', '电话联系', '已报名'],
  ['finds no price', published, 1, '', '电话联系', ''],
  ['comes too late', ended, 1, '150', '', '已结束'],
  ['comes too late for one that was called off', cancelled, 2, '150', '', '已取消'],
])('somebody else %s', (_, farmState, isSignUp, workQuotation, left, right) => {
  expect(workButtons({ farmState, isPublisher: 2, isSignUp, workQuotation }, 1)).toEqual({ left, right })
})
