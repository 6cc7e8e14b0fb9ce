import { type NongyouCircle, truncateStringByCommas } from '@/domain/circle'
import { recordsOf } from '@/kit/records'
import { storedUrls } from '@/utils/stored'

/** A post ready to show, with its pictures as full URLs. */
export type ShownPost = NongyouCircle & { imagesList: string[] }

export const shownPost = (post: NongyouCircle): ShownPost => ({
  ...post,
  state: Number(post.state),
  imagesList: post.videos ? [] : storedUrls(post.images),
  userList: recordsOf(post.userList),
  commentList: recordsOf(post.commentList),
})

/** A post of the feed, which names only the first users who like it. */
export const feedPost = (post: NongyouCircle): ShownPost => ({
  ...shownPost(post),
  realnames: truncateStringByCommas(post.realnames),
})
