import { PostState, ReviewState } from '../../src/domain/circle'
import { onClosing } from '../core/closing'
import type { Village } from '../core/village'
import type { KeptComment, KeptPost } from '../seed/circle'
import type { User } from '../seed/users'
import { isOperator } from './operators'

/** Words by which the village's operator knows advertising. */
export const advertises = (text: string) => /加微信|加我微信|微信号|扫码|代理|批发价|特价|转发领|优惠券|包邮/.test(text)

/** Takes a post away, and all that hangs on it. */
export function removePost(db: Village, id: string) {
  db.posts = db.posts.filter(one => one.id !== id)
  db.postReviews = db.postReviews.filter(one => one.dataId !== id || one.state !== ReviewState.waiting)
  const gone = new Set([id, ...db.postComments.filter(one => one.articleId === id).map(one => one.id)])
  db.postComments = db.postComments.filter(one => one.articleId !== id)
  db.likes = db.likes.filter(one => !gone.has(one.id))
  db.favourites = db.favourites.filter(one => !gone.has(one.id))
}

export function removeComment(db: Village, { id }: KeptComment) {
  db.postComments = db.postComments.filter(one => one.id !== id)
  db.likes = db.likes.filter(one => one.id !== id)
}

/** What is not out yet, or no longer, is seen by its author and by operators. */
export const maySee = ({ state, createBy }: KeptPost, viewer?: User) =>
  state === PostState.visible || createBy === viewer?.id || isOperator(viewer)

/** What a post or a comment says, to whoever sees it. */
export function wordsOf({ posts, postComments }: Village, id: string, viewer?: User) {
  const comment = postComments.find(one => one.id === id)
  const post = posts.find(one => one.id === (comment?.articleId ?? id))
  return post && maySee(post, viewer) ? (comment?.comment ?? post.content) : undefined
}

/** What becomes of a post or a comment that somebody has reported: advertising goes. */
export function judge(db: Village, id: string) {
  const post = db.posts.find(one => one.id === id)
  if (post?.state === PostState.visible && advertises(post.content)) post.state = PostState.takenDown
  const comment = db.postComments.find(one => one.id === id)
  if (comment && advertises(comment.comment)) removeComment(db, comment)
}

onClosing(({ user, db }) => {
  for (const one of db.posts.filter(post => post.createBy === user.id)) removePost(db, one.id)
  for (const one of db.postComments.filter(comment => comment.createBy === user.id)) removeComment(db, one)
})
