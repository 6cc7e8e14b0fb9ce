// Farmers' circle: who sees a post, and what is deleted with it.
import { PostState, ApprovalState } from '../../src/domain/circle'
import { onClosing } from '../core/closing'
import type { Database } from '../core/database'
import type { StoredComment, StoredPost } from '../seed/circle'
import type { User } from '../seed/users'
import { isOperator } from './operators'

/** What the demo server takes for advertising when it decides on a post. */
export const advertises = (text: string) => /加微信|加我微信|微信号|扫码|代理|批发价|特价|转发领|优惠券|包邮/.test(text)

/** Deletes a post with its comments, likes and favourites. */
export function removePost(db: Database, id: string) {
  db.posts = db.posts.filter(one => one.id !== id)
  db.postApprovals = db.postApprovals.filter(one => one.dataId !== id || one.state !== ApprovalState.waiting)
  const gone = new Set([id, ...db.postComments.filter(one => one.articleId === id).map(one => one.id)])
  db.postComments = db.postComments.filter(one => one.articleId !== id)
  db.likes = db.likes.filter(one => !gone.has(one.id))
  db.favourites = db.favourites.filter(one => !gone.has(one.id))
}

export function removeComment(db: Database, { id }: StoredComment) {
  db.postComments = db.postComments.filter(one => one.id !== id)
  db.likes = db.likes.filter(one => one.id !== id)
}

/** A post that isn't published is visible to its author and to operators only. */
export const maySee = ({ state, createBy }: StoredPost, viewer?: User) =>
  state === PostState.visible || createBy === viewer?.id || isOperator(viewer)

/** The text of a post or a comment, if the viewer may see it. */
export function textOf({ posts, postComments }: Database, id: string, viewer?: User) {
  const comment = postComments.find(one => one.id === id)
  const post = posts.find(one => one.id === (comment?.articleId ?? id))
  return post && maySee(post, viewer) ? (comment?.comment ?? post.content) : undefined
}

/** Handles a reported post or comment: advertising is taken down. */
export function handleReported(db: Database, id: string) {
  const post = db.posts.find(one => one.id === id)
  if (post?.state === PostState.visible && advertises(post.content)) post.state = PostState.takenDown
  const comment = db.postComments.find(one => one.id === id)
  if (comment && advertises(comment.comment)) removeComment(db, comment)
}

onClosing(({ user, db }) => {
  for (const one of db.posts.filter(post => post.createBy === user.id)) removePost(db, one.id)
  for (const one of db.postComments.filter(comment => comment.createBy === user.id)) removeComment(db, one)
})
