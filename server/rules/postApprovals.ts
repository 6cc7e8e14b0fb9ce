// Operators' approval of posts in the farmers' circle.
import { ApprovalState, type CircleFilter, PostState } from '../../src/domain/circle'
import { submitForApproval, operatorDelay } from '../core/approval'
import { newId, stamp, type Database, db as database } from '../core/database'
import type { Received } from '../core/data'
import type { StoredPost } from '../seed/circle'
import { type StoredPostApproval, newApproval } from '../seed/postApprovals'
import { advertises } from './circle'

const { waiting, passed, rejected } = ApprovalState

/** Stores a decision. If it is about the post's latest version, the post is published or rejected. */
export function decide(db: Database, approval: StoredPostApproval, state: ApprovalState, approvalOpinion: string, approverName: string) {
  const before = approval.state
  Object.assign(approval, { state, approvalOpinion, approverName, approvalTime: stamp() })
  const post = db.posts.find(one => one.id === approval.dataId)
  if (!post || db.postApprovals.find(one => one.dataId === post.id) !== approval) return
  if (state === rejected) Object.assign(post, { state: PostState.rejected, reviewComments: approvalOpinion, releaseTime: '' })
  // If the post had been approved before, it may have been taken down meanwhile, and must stay hidden
  else if (before !== passed) Object.assign(post, { state: PostState.visible, reviewComments: '', releaseTime: stamp() })
}

/** Submits a post for approval. If no operator decides in time, the server does. */
export function submitPost(db: Database, post: StoredPost) {
  const approval = newApproval(newId(), post, stamp())
  db.postApprovals = [approval, ...db.postApprovals.filter(one => one.dataId !== post.id || one.state !== waiting)]
  submitForApproval('postApprovals', approval.id, {
    isWaiting: one => one.state === waiting,
    objection: one => (advertises(one.content) ? '内容含有广告信息' : ''),
    decide: (one, objection) => decide(database(), one, objection ? rejected : passed, objection, '系统审核'),
    delay: operatorDelay,
  })
}

/** Whether a record matches the filter of the operators' lists. The end time includes its last minute. */
export function matchesFilter(
  db: Database, record: Pick<StoredPostApproval, 'content' | 'createBy' | 'createTime'> & { state: number; dataId: string }, asked: Received<Partial<CircleFilter>>,
) {
  const [begin, end, content, dataId, createBy, phone] = (['createTimeBegin', 'createTimeEnd', 'content', 'dataId', 'createBy', 'phone'] as const)
    .map(name => String(asked[name] ?? '').trim()) as [string, string, string, string, string, string]
  return record.createTime >= begin && (!end || record.createTime.slice(0, end.length) <= end)
    && (!asked.state || record.state === Number(asked.state))
    && record.content.includes(content)
    && (!dataId || record.dataId === dataId)
    && (!createBy || record.createBy === createBy)
    && (!phone || Boolean(db.users.find(one => one.id === record.createBy)?.phone.includes(phone)))
}
