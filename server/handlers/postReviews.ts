import { type ReviewRecord, ReviewState } from '../../src/domain/circle'
import { paged, refuse } from '../core/on'
import type { Database } from '../core/database'
import { onOperator } from '../rules/operators'
import { decide, matchesFilter } from '../rules/postReviews'
import type { StoredPostReview } from '../seed/postReviews'

const reviews = 'system/reviewRecordNongyouCircle'
const { waiting, passed, rejected } = ReviewState

function toReviewRecord(db: Database, review: StoredPostReview): ReviewRecord {
  const author = db.users.find(one => one.id === review.createBy)
  return { ...review, realname: author?.realname ?? '', phone: author?.phone ?? '' }
}

const reviewOf = (db: Database, id: unknown) => db.postReviews.find(one => one.id === id) ?? refuse('该审核记录已被删除')

onOperator(`GET ${reviews}/list`, ({ data, db }) => {
  const page = paged(db.postReviews.filter(one => matchesFilter(db, one, data)), data)
  return { ...page, records: page.records.map(one => toReviewRecord(db, one)) }
})

onOperator(`GET ${reviews}/queryById`, ({ data, db }) => toReviewRecord(db, reviewOf(db, data.id)))

onOperator<Partial<ReviewRecord>>(`PUT ${reviews}/edit`, ({ data, user, db }) => {
  const review = reviewOf(db, data.id)
  const state = Number(data.state)
  if (state !== passed && state !== rejected) return refuse('请选择是否通过审核')
  if (state === rejected && !data.approvalOpinion) return refuse('请输入审批意见')
  decide(db, review, state, data.approvalOpinion ?? '', user.realname)
})

onOperator(`DELETE ${reviews}/delete`, ({ data, db }) => {
  const review = db.postReviews.find(one => one.id === data.id)
  if (review?.state === waiting) refuse('还没有审核，不能删除')
  db.postReviews = db.postReviews.filter(one => one !== review)
  return '删除成功'
})
