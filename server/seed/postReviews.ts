import { PostState, type ReviewRecord, ReviewState } from '../../src/domain/circle'
import { deletedWithAccount } from '../core/closing'
import { seed } from '../core/database'
import type { StoredPost } from './circle'
import { people } from './users'

/** A review as the server stores it. The author's name and phone number are added when it is read. */
export type StoredPostReview = Omit<ReviewRecord, 'realname' | 'phone'>

declare module '../core/database' {
  interface Database {
    /** the newest first */
    postReviews: StoredPostReview[]
  }
}

export const newReview = (id: string, { id: dataId, createBy, content, images, videos }: StoredPost, createTime: string): StoredPostReview =>
  ({ id, dataId, createBy, content, images, videos, state: ReviewState.waiting, approvalOpinion: '', approverName: '', approvalTime: '', createTime })

seed('postReviews', ({ posts }) => posts.map((post, index): StoredPostReview => {
  const review = newReview(`189000000000000${String(9999 - index)}`, post, post.createTime)
  if (post.state === PostState.reviewed) return review
  return {
    ...review,
    state: post.state === PostState.rejected ? ReviewState.rejected : ReviewState.passed,
    approvalOpinion: post.reviewComments,
    approverName: people.operator.name,
    approvalTime: post.releaseTime || post.createTime,
  }
}))
deletedWithAccount('postReviews')
