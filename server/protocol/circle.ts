/*
 * Declares the requests for posts and comments, first those for users and then those for
 * operators, who list posts and handle the review records. `form` is what an author fills in, and
 * `post` puts it together with the author, the counters and the comments.
 */
import { protocol } from '../core/protocol'

/**
 * Used in two directions: as part of `post` in replies, and as the whole request when a comment is
 * added.
 */
const comment = `id articleId replyId comment commentator commentatorAvatar replyPersonId replyPerson commentLikeLogo`
const form = 'content images videos position longitude latitude state'
/**
 * The comment's names follow `commentList` in the same flat list, so `id` occurs twice: once for
 * the post and once for a comment.
 */
const post = `id createBy realName avatar ${form} reviewComments releaseTime createTime pageView number likeLogo collectLogo realnames
  commentList ${comment}` as const
const approval = `id dataId state approvalOpinion approverName approvalTime createBy realname phone content images videos createTime`
/**
 * Shared by the operators' two lists, so posts and review records take the same search fields.
 */
const filter = 'createTimeBegin createTimeEnd state content dataId createBy phone'

protocol('GET system/nongyouCircleComment/queryList', { takes: 'createBy', answers: post })
protocol('GET system/nongyouCircle/selectNongyouCircleById', { takes: 'id userId', answers: `${post} userList` })
protocol('GET system/nongyouCircle/farmerCircleGroupingList', {
  takes: 'createBy createDate state', answers: 'createTime nongyouCircleList id content images videos',
})
protocol('POST system/nongyouCircle/add', { takes: form })
// Editing and sending in again take the same names: the seven of `form`, with `id` and `createBy`
// in front.
protocol('POST system/nongyouCircle/edit', { takes: `id createBy ${form}` })
protocol('POST system/nongyouCircle/reApprove', { takes: `id createBy ${form}` })
protocol('DELETE system/nongyouCircle/delete', { takes: 'id' })
protocol('POST system/nongyouCircleComment/add', { takes: comment })
protocol('DELETE system/nongyouCircleComment/delete', { takes: 'id' })

// For operators
protocol('GET system/nongyouCircle/list', { takes: filter, answers: 'id state content images videos phone approvalTime createTime' })
protocol('GET system/reviewRecordNongyouCircle/list', { takes: filter, answers: approval })
protocol('GET system/reviewRecordNongyouCircle/queryById', { takes: 'id', answers: approval })
protocol('PUT system/reviewRecordNongyouCircle/edit', { takes: 'id dataId approvalOpinion state' })
protocol('DELETE system/reviewRecordNongyouCircle/delete', { takes: 'id' })
