import { PostState, type ReviewRecord, ReviewState } from '../../src/domain/circle'
import { type Fields, refuse, paged } from '../core/on'
import { handIn, operatorTime } from '../core/review'
import { db as village, newId, stamp, type Village } from '../core/village'
import { onOperator } from '../rules/operators'
import { advertises, type KeptPost } from '../seed/circle'
import { type KeptReview, newReview } from '../seed/postReviews'

const reviews = 'system/reviewRecordNongyouCircle'
const { waiting, passed, rejected } = ReviewState

/** Settles a review, and with the newest one of a post what becomes of that. */
function decide(db: Village, review: KeptReview, state: ReviewState, approvalOpinion: string, approverName: string) {
  const before = review.state
  Object.assign(review, { state, approvalOpinion, approverName, approvalTime: stamp() })
  const post = db.posts.find(one => one.id === review.dataId)
  if (!post || db.postReviews.find(one => one.dataId === post.id) !== review) return
  if (state === rejected) Object.assign(post, { state: PostState.rejected, reviewComments: approvalOpinion, releaseTime: '' })
  // It may have been taken down since it passed
  else if (before !== passed) Object.assign(post, { state: PostState.visible, reviewComments: '', releaseTime: stamp() })
}

/** Lays a post before the operators, as it now stands. */
export function handInPost(db: Village, post: KeptPost) {
  const review = newReview(newId(), post, stamp())
  db.postReviews = [review, ...db.postReviews.filter(one => one.dataId !== post.id || one.state !== waiting)]
  handIn('postReviews', review.id, {
    isWaiting: one => one.state === waiting,
    objection: one => (advertises(one.content) ? '内容含有广告信息' : ''),
    decide: (one, objection) => decide(village(), one, objection ? rejected : passed, objection, '系统审核'),
    patience: operatorTime,
  })
}

/** Whether a record passes the filter over the operators' lists. The times name minutes, and the last one counts. */
export function isWanted(db: Village, record: Pick<KeptReview, 'content' | 'createBy' | 'createTime'> & { state: number; dataId: string }, asked: Fields) {
  const [begin, end, content, dataId, createBy, phone] = ['createTimeBegin', 'createTimeEnd', 'content', 'dataId', 'createBy', 'phone']
    .map(name => String(asked[name] ?? '').trim()) as [string, string, string, string, string, string]
  return record.createTime >= begin && (!end || record.createTime.slice(0, end.length) <= end)
    && (!asked.state || record.state === Number(asked.state))
    && record.content.includes(content)
    && (!dataId || record.dataId === dataId)
    && (!createBy || record.createBy === createBy)
    && (!phone || Boolean(db.users.find(one => one.id === record.createBy)?.phone.includes(phone)))
}

function shown(db: Village, review: KeptReview): ReviewRecord {
  const author = db.users.find(one => one.id === review.createBy)
  return { ...review, realname: author?.realname ?? '', phone: author?.phone ?? '' }
}

const reviewOf = (db: Village, id: unknown) => db.postReviews.find(one => one.id === id) ?? refuse('该审核记录已被删除')

onOperator(`GET ${reviews}/unprocessedTasks`, ({ db }) => ({ nongYouCircleNumber: db.postReviews.filter(one => one.state === waiting).length }))

onOperator(`GET ${reviews}/list`, ({ data, db }) => {
  const page = paged(db.postReviews.filter(one => isWanted(db, one, data)), data)
  return { ...page, records: page.records.map(one => shown(db, one)) }
})

onOperator(`GET ${reviews}/queryById`, ({ data, db }) => shown(db, reviewOf(db, data.id)))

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
