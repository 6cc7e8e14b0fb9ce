import { commentTime, type NongyouCircle, releaseTime, truncateStringByCommas } from '@/domain/circle'
import { recordsOf } from '@/utils/records'
import { storedUrls } from '@/utils/stored'

/** A post as a page shows it: the times of its comments in words, its pictures as full addresses. */
export type ShownPost = NongyouCircle & { imagesList: string[] }

export const shownPost = (post: NongyouCircle, timeOf = commentTime): ShownPost => ({
  ...post,
  state: Number(post.state),
  imagesList: post.videos ? [] : storedUrls(post.images),
  userList: recordsOf(post.userList),
  commentList: recordsOf<NongyouCircle['commentList'][number]>(post.commentList).map(one => ({ ...one, createTime: timeOf(one.createTime ?? '') })),
})

/** In the feed the post's own time is in words too, and not all who like it are named. */
export const feedPost = (post: NongyouCircle): ShownPost => ({
  ...shownPost(post),
  releaseTime: releaseTime(post.releaseTime),
  realnames: truncateStringByCommas(post.realnames),
})
