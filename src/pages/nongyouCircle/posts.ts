import { commentTime, type NongyouCircle, releaseTime, truncateStringByCommas } from '@/domain/circle'
import { recordsOf } from '@/utils/records'
import { storedUrls } from '@/utils/stored'

/** A post ready to show: the times of its comments as text, its pictures as full URLs. */
export type ShownPost = NongyouCircle & { imagesList: string[] }

export const shownPost = (post: NongyouCircle, timeOf = commentTime): ShownPost => ({
  ...post,
  state: Number(post.state),
  imagesList: post.videos ? [] : storedUrls(post.images),
  userList: recordsOf(post.userList),
  commentList: recordsOf<NongyouCircle['commentList'][number]>(post.commentList).map(one => ({ ...one, createTime: timeOf(one.createTime ?? '') })),
})

/** A post of the feed: its own time is text too, and only the first users who like it are named. */
export const feedPost = (post: NongyouCircle): ShownPost => ({
  ...shownPost(post),
  releaseTime: releaseTime(post.releaseTime),
  realnames: truncateStringByCommas(post.realnames),
})
