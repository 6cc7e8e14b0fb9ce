// Reviews of posts in the farmers' circle by operators.
import { PostState, ReviewState } from '../../src/domain/circle'
import type { Fields } from '../core/on'
import { submitForReview, operatorReviewTime } from '../core/review'
import { newId, stamp, type Database, db as database } from '../core/database'
import type { StoredPost } from '../seed/circle'
import { type StoredPostReview, newReview } from '../seed/postReviews'
import { advertises } from './circle'

const { waiting, passed, rejected } = ReviewState

/** Stores the decision on a review. If it is the post's latest review, the post is published or rejected. */
export function decide(db: Database, review: StoredPostReview, state: ReviewState, approvalOpinion: string, approverName: string) {
  const before = review.state
  Object.assign(review, { state, approvalOpinion, approverName, approvalTime: stamp() })
  const post = db.posts.find(one => one.id === review.dataId)
  if (!post || db.postReviews.find(one => one.dataId === post.id) !== review) return
  if (state === rejected) Object.assign(post, { state: PostState.rejected, reviewComments: approvalOpinion, releaseTime: '' })
  // If the review had passed before, the post may have been taken down meanwhile, and must stay hidden
  else if (before !== passed) Object.assign(post, { state: PostState.visible, reviewComments: '', releaseTime: stamp() })
}

/** Submits a post for review. If no operator decides in time, the server does. */
export function submitPost(db: Database, post: StoredPost) {
  const review = newReview(newId(), post, stamp())
  db.postReviews = [review, ...db.postReviews.filter(one => one.dataId !== post.id || one.state !== waiting)]
  submitForReview('postReviews', review.id, {
    isWaiting: one => one.state === waiting,
    objection: one => (advertises(one.content) ? '内容含有广告信息' : ''),
    decide: (one, objection) => decide(database(), one, objection ? rejected : passed, objection, '系统审核'),
    delay: operatorReviewTime,
  })
}

/** Whether a record matches the filter of the operators' lists. The end time includes its last minute. */
export function matchesFilter(db: Database, record: Pick<StoredPostReview, 'content' | 'createBy' | 'createTime'> & { state: number; dataId: string }, asked: Fields) {
  const [begin, end, content, dataId, createBy, phone] = ['createTimeBegin', 'createTimeEnd', 'content', 'dataId', 'createBy', 'phone']
    .map(name => String(asked[name] ?? '').trim()) as [string, string, string, string, string, string]
  return record.createTime >= begin && (!end || record.createTime.slice(0, end.length) <= end)
    && (!asked.state || record.state === Number(asked.state))
    && record.content.includes(content)
    && (!dataId || record.dataId === dataId)
    && (!createBy || record.createBy === createBy)
    && (!phone || Boolean(db.users.find(one => one.id === record.createBy)?.phone.includes(phone)))
}
