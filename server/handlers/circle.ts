/*
 * Shows users' posts with their comments and likes, and takes in new posts, changes and comments.
 * A new post is stored in review and handed to `submitPost`, and others see it once its state is
 * visible. After a rejection its author can correct it and submit it again, while taking down and
 * publishing again is left to operators. Posts and comments are stored with the ids of people, and
 * `postFor` looks up names, pictures and counts for each request.
 */
import { type ManagedPost, type NongyouCircle, type NongyouCircleComment, type PostForm, type PostGroup, PostState, ApprovalState } from '../../src/domain/circle'
import { type PublicCall, on, onPublic, paged, refuse } from '../core/on'
import { newId, stamp, type Database } from '../core/database'
import { maySee, removeComment, removePost } from '../rules/circle'
import { addView, viewsOf } from '../rules/counts'
import { checkWords } from '../rules/forbiddenWords'
import { fits } from '../rules/listFilter'
import { hasMarked } from '../rules/marks'
import { isOperator, onOperator } from '../rules/operators'
import { submitPost, matchesFilter } from '../rules/postApprovals'
import type { StoredPost } from '../seed/circle'
import type { User } from '../seed/users'

const { inReview, visible, rejected, takenDown } = PostState

/** A post with its author, comments and likes. `viewer` decides which likes and favourites are marked as own. */
function postFor(db: Database, post: StoredPost, viewer?: User): NongyouCircle {
  const personOf = (id: string) => db.users.find(one => one.id === id)
  const author = personOf(post.createBy)
  // Likes of users who no longer exist are dropped here, so the count, names and pictures agree.
  // Three likes with one such user give a `number` of 2.
  const likers = db.likes.filter(one => one.id === post.id).flatMap(one => personOf(one.createBy) ?? [])
  return {
    ...post,
    realName: author?.realname ?? '',
    avatar: author?.avatar,
    pageView: viewsOf(db, post.id),
    number: likers.length,
    realnames: likers.map(one => one.realname).reverse().join('、'),
    userList: likers.map(({ id, avatar }) => ({ id, avatar })),
    likeLogo: Number(hasMarked(db.likes, viewer, post.id)),
    collectLogo: Number(hasMarked(db.favourites, viewer, post.id)),
    commentList: db.postComments.filter(one => one.articleId === post.id).map((one): NongyouCircleComment => {
      const writer = personOf(one.createBy)
      return {
        id: one.id,
        articleId: one.articleId,
        replyId: one.replyId,
        comment: one.comment,
        commentator: writer?.realname ?? '',
        commentatorAvatar: writer?.avatar,
        replyPersonId: one.createBy,
        replyPerson: personOf(one.answered)?.realname ?? '',
        commentLikeLogo: Number(hasMarked(db.likes, viewer, one.id)),
        createTime: one.createTime,
      }
    }),
  }
}

/**
 * A missing post and one that the user may not see are refused with the same words. Comments pass
 * `articleId` as `id`, since their own `data.id` is that of the comment.
 */
function visiblePost({ data, user, db }: Pick<PublicCall<{ id?: string }>, 'data' | 'user' | 'db'>, id = data.id) {
  const post = db.posts.find(one => one.id === id)
  return post && maySee(post, user) ? post : refuse('该内容已被删除或下架')
}

/**
 * Visibility is checked first, so somebody else learns that a post belongs to another user only if
 * they may see it.
 */
function ownPost(call: { data: { id?: string }; user: User; db: Database }) {
  const post = visiblePost(call)
  return post.createBy === call.user.id || isOperator(call.user) ? post : refuse('只能修改自己发布的农友圈')
}

// Filters before paging, as pages would otherwise come out short. Authors see their own posts in
// every state.
on('GET system/nongyouCircleComment/queryList', ({ data, user, db }) =>
  paged(db.posts.filter(one => one.state === visible || one.createBy === user.id), data).records.map(one => postFor(db, one, user)))

// Open to visitors, for shared links
onPublic('GET system/nongyouCircle/selectNongyouCircleById', call => {
  const post = visiblePost(call)
  // Visits of operators don't count as views. The view is added before `postFor` reads the number.
  if (!isOperator(call.user)) addView(call.db, post.id)
  return postFor(call.db, post, call.user)
})

// Open to visitors, who may look at a publisher's posts
onPublic('GET system/nongyouCircle/farmerCircleGroupingList', ({ data, user, db }) => {
  // Without `createBy`, users get their own posts.
  const author = data.createBy || user?.id
  const [year = '', month = ''] = String(data.createDate ?? '').split('-')
  // `2025-3` becomes `2025-03`. Without a month this is an empty string, with which every time
  // starts, so nothing is filtered out.
  const from = month && `${year}-${month.padStart(2, '0')}`
  const posts = db.posts.filter(one => one.createBy === author && maySee(one, user) && one.createTime.startsWith(from)
    && fits(one.state, data.state))
  // The first ten characters of a time are its day. A set keeps the order of first occurrence, so
  // the days are in the same order as the posts.
  const days = [...new Set(posts.map(one => one.createTime.slice(0, 10)))]
  // Pages count days and not posts, so the posts of one day are never split between two pages.
  return paged(days.map((createTime): PostGroup => ({
    createTime,
    nongyouCircleList: posts.filter(one => one.createTime.startsWith(createTime)),
  })), data)
})

/**
 * Picks the fields that a user may set, so an id, author or state in the request can't reach the
 * stored post. Fields left out become empty strings, which means that a change without `images`
 * removes the pictures.
 */
function readForm({ content, images, videos, position, longitude, latitude }: Partial<PostForm>) {
  if (!content) refuse('请输入内容')
  if (images && images.split(',').length > 9) refuse('最多上传9张图片')
  return { content, images: images ?? '', videos: videos ?? '', position: position ?? '', longitude: longitude ?? '', latitude: latitude ?? '' }
}

on('POST system/nongyouCircle/add', ({ data, user, db }) => {
  const post = { id: newId(), createBy: user.id, ...readForm(data), state: inReview, reviewComments: '', releaseTime: '', createTime: stamp() }
  // Added at the front, because the lists show posts in stored order, newest first.
  db.posts.unshift(post)
  submitPost(db, post)
  return '发布成功'
})

/** Users may change a post only after a rejection, so that a published post stays as it was approved. */
function changePost(call: { data: Partial<PostForm>; user: User; db: Database }) {
  const post = ownPost(call)
  if (post.state !== rejected && !isOperator(call.user)) refuse('只有审核失败的农友圈可以修改')
  return Object.assign(post, readForm(call.data))
}

on('POST system/nongyouCircle/edit', call => {
  const { data, user, db } = call
  // A request without content comes from the operators' list, where posts are taken down and published again
  if (!isOperator(user) || data.content !== undefined) {
    const { id, content, images, videos } = changePost(call)
    // The approval has its own copy of the content, so a waiting one has to follow the change, or
    // the old text would be reviewed.
    const waiting = db.postApprovals.find(one => one.dataId === id && one.state === ApprovalState.waiting)
    if (waiting) Object.assign(waiting, { content, images, videos })
    return '编辑成功'
  }
  const post = ownPost(call)
  // Both the present and the requested state must be one of these two, so a post in review or
  // rejected can't be published this way. A missing state becomes `NaN` and is refused too.
  if (![visible, takenDown].includes(post.state) || ![visible, takenDown].includes(Number(data.state))) refuse('只有审核通过的农友圈可以上架或下架')
  post.state = Number(data.state)
  return post.state === visible ? '上架成功' : '下架成功'
})
on('POST system/nongyouCircle/reApprove', call => {
  // Has to come before the new state is set, as it lets authors change only posts that are still
  // marked as rejected.
  const post = changePost(call)
  post.state = inReview
  submitPost(call.db, post)
})

onOperator('GET system/nongyouCircle/list', ({ data, db }) => {
  // `matchesFilter` expects the post's id as `dataId`, the name that approvals use for it.
  const page = paged(db.posts.filter(one => matchesFilter(db, { ...one, dataId: one.id }, data)), data)
  return {
    ...page,
    records: page.records.map((one): ManagedPost => ({
      ...one,
      phone: db.users.find(({ id }) => id === one.createBy)?.phone ?? '',
      approvalTime: db.postApprovals.find(({ dataId }) => dataId === one.id)?.approvalTime ?? '',
    })),
  }
})

on('DELETE system/nongyouCircle/delete', call => {
  // `ownPost` refuses before anything is removed, so only the author or an operator gets this far.
  removePost(call.db, ownPost(call).id)
  return '删除成功'
})

on('POST system/nongyouCircleComment/add', ({ data, user, db }) => {
  checkWords(data.comment)
  const post = visiblePost({ data, user, db }, data.articleId)
  // The answered comment must stand under the same post; an id from elsewhere is treated as
  // deleted.
  const answered = db.postComments.find(one => one.id === data.replyId && one.articleId === post.id)
  if (data.replyId && !answered) refuse('这条评论已被删除')
  // The phone makes the id. It must contain a letter, as ids of digits belong to posts
  if (!data.id || !/\D/.test(data.id) || db.postComments.some(one => one.id === data.id)) refuse('评论失败，请重试')
  // Added at the end, so comments run from old to new, unlike posts. `answered` keeps the id of
  // the person and not only of the comment, so a reply can still name that person after the
  // comment is deleted.
  db.postComments.push({
    id: data.id, articleId: post.id, replyId: answered?.id ?? '', comment: data.comment!, createBy: user.id, answered: answered?.createBy ?? '', createTime: stamp(),
  })
})

on('DELETE system/nongyouCircleComment/delete', ({ data, user, db }) => {
  const comment = db.postComments.find(one => one.id === data.id)
  // If the comment is gone already, the request succeeds
  if (comment && comment.createBy !== user.id && !isOperator(user)) refuse('只能删除自己的评论')
  if (comment) removeComment(db, comment)
  return '删除成功'
})
