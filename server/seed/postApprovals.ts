import { PostState, type ApprovalRecord, ApprovalState } from '../../src/domain/circle'
import { deletedWithAccount } from '../core/closing'
import { seed } from '../core/database'
import type { StoredPost } from './circle'
import { people } from './users'

/** An approval as the server stores it. The author's name and phone number are added when it is read. */
export type StoredPostApproval = Omit<ApprovalRecord, 'realname' | 'phone'>

declare module '../core/database' {
  interface Database {
    /** the newest first */
    postApprovals: StoredPostApproval[]
  }
}

export const newApproval = (id: string, { id: dataId, createBy, content, images, videos }: StoredPost, createTime: string): StoredPostApproval =>
  ({ id, dataId, createBy, content, images, videos, state: ApprovalState.waiting, approvalOpinion: '', approverName: '', approvalTime: '', createTime })

seed('postApprovals', ({ posts }) => posts.map((post, index): StoredPostApproval => {
  const approval = newApproval(`189000000000000${String(9999 - index)}`, post, post.createTime)
  if (post.state === PostState.inReview) return approval
  return {
    ...approval,
    state: post.state === PostState.rejected ? ApprovalState.rejected : ApprovalState.passed,
    approvalOpinion: post.reviewComments,
    approverName: people.operator.name,
    approvalTime: post.releaseTime || post.createTime,
  }
}))
deletedWithAccount('postApprovals')
