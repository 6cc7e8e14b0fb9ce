import { PostState, type ReviewRecord, ReviewState } from '../../src/domain/circle'
import { removedOnClosing } from '../core/closing'
import { seed } from '../core/village'
import type { KeptPost } from './circle'
import { people } from './users'

/** A review as the server stores it. The author's name and phone number are added when it is read. */
export type KeptReview = Omit<ReviewRecord, 'realname' | 'phone'>

declare module '../core/village' {
  interface Village {
    /** the newest first */
    postReviews: KeptReview[]
  }
}

export const newReview = (id: string, { id: dataId, createBy, content, images, videos }: KeptPost, createTime: string): KeptReview =>
  ({ id, dataId, createBy, content, images, videos, state: ReviewState.waiting, approvalOpinion: '', approverName: '', approvalTime: '', createTime })

seed('postReviews', ({ posts }) => posts.map((post, index): KeptReview => {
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
removedOnClosing('postReviews')
