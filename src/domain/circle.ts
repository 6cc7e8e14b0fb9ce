import type { Dayjs } from 'dayjs'
import { chinaTime } from './time'

export enum PostState {
  reviewed = 1,
  visible,
  rejected,
  takenDown,
}

/** A comment on a post, or the answer to one: both stand in one list. */
export interface NongyouCircleComment {
  /** made by the app that sends it */
  id: string
  /** the post's id */
  articleId: string
  /** the answered comment's id, or empty */
  replyId: string
  comment: string
  /** name and stored picture of the writer */
  commentator: string
  commentatorAvatar?: string | null
  /** sent: user id of the person answered; listed: that of the writer */
  replyPersonId: string
  /** name of the person answered, or empty */
  replyPerson: string
  /** 1: the person who looks at it likes it */
  commentLikeLogo: number
  createTime?: string
}

/** What the author writes. */
export interface PostForm {
  /** only of a post that is mended */
  id?: string
  createBy?: string
  content: string
  /** stored paths joined by "," */
  images: string
  /** stored path of a single video, which goes before pictures */
  videos: string
  position: string
  /** where the phone was when the place was set */
  longitude: number | ''
  latitude: number | ''
  state: PostState
}

export interface NongyouCircle extends PostForm {
  id: string
  createBy: string
  realName: string
  avatar?: string | null
  /** why it was rejected */
  reviewComments?: string
  releaseTime: string
  createTime: string
  pageView?: number
  /** how many like it */
  number: number
  /** their names, joined by "、" */
  realnames: string | null
  /** who likes it; only of a single post */
  userList?: { id: string; avatar?: string | null }[]
  /** 1: the person who looks at it likes it, and keeps it among their favourites */
  likeLogo: number
  collectLogo: number
  commentList: NongyouCircleComment[]
}

/** The posts of one day in a person's own list. */
export interface PostGroup {
  createTime: string
  nongyouCircleList: NongyouCircle[]
}

export enum ReviewState {
  waiting = 1,
  passed,
  rejected,
}

/** What operators read of a review and of a post. */
export const reviewStates: Record<ReviewState, string> = { [ReviewState.waiting]: '待审核', [ReviewState.passed]: '通过', [ReviewState.rejected]: '驳回' }
export const managedPostStates: Record<PostState, string> = {
  [PostState.reviewed]: '待审核', [PostState.visible]: '审核通过', [PostState.rejected]: '已驳回', [PostState.takenDown]: '已下架',
}

/** A post as it was handed in for review, and what its reviewer has said. A post that is mended comes up again with a record of its own. */
export interface ReviewRecord extends Pick<NongyouCircle, 'createBy' | 'content' | 'images' | 'videos' | 'createTime'> {
  id: string
  /** the post's id */
  dataId: string
  state: ReviewState
  approvalOpinion: string
  /** empty until somebody decides */
  approverName: string
  approvalTime: string
  /** of the author */
  realname: string
  phone: string
}

/** A post as operators manage it. */
export interface ManagedPost extends NongyouCircle {
  /** of the author */
  phone: string
  /** of its last review */
  approvalTime: string
}

/** What narrows the operators' lists of posts and reviews; an empty field narrows nothing. */
export interface CircleFilter {
  createTimeBegin: string
  createTimeEnd: string
  state: ReviewState | ''
  content: string
  /** the post's id */
  dataId: string
  createBy: string
  phone: string
}

/** A post that a person likes or keeps. */
export interface KeptPost extends Pick<NongyouCircle, 'avatar' | 'realName' | 'position' | 'createTime' | 'content' | 'images' | 'videos'> {
  nongyouCircleId: string
}

const daysSince = (time: Dayjs, now: Dayjs) => now.endOf('day').diff(time, 'day')
const longAgo = (days: number) => {
  if (days < 30) return `${days}天前`
  return days < 365 ? `${Math.floor(days / 30)}月前` : `${Math.floor(days / 365)}年前`
}

/** How long a post has been out. */
export function releaseTime(text = '', now = chinaTime()): string {
  if (!text) return ''
  const days = daysSince(chinaTime(text), now)
  return ['今天', '昨天', '前天'][days] ?? longAgo(days)
}

/** How old a comment is. The hour that has begun counts whole. */
export function commentTime(text = '', now = chinaTime()): string {
  if (!text) return ''
  const time = chinaTime(text)
  const minutes = now.diff(time, 'minute')
  if (minutes < 1) return '刚刚'
  if (minutes < 60) return `${minutes}分钟前`
  const hours = now.diff(time, 'hour')
  // Written just after midnight and read just before the next, it is still of today
  return hours < 23 || !daysSince(time, now) ? `${hours + 1}小时前` : longAgo(daysSince(time, now))
}

/** The same where a post is shown outside the app: nothing is younger than an hour. */
export const sharedCommentTime = (text = '', now = chinaTime()) => (text && now.diff(chinaTime(text), 'hour') < 1 ? '1小时前' : commentTime(text, now))

/** Names up to the fifth. */
export function truncateStringByCommas(names: unknown): string | null {
  if (typeof names !== 'string') return null
  const all = names.split('、')
  return all.length > 5 ? `${all.slice(0, 5).join('、')}...` : names
}

export const addName = (names: string | null, name: string) => (names ? `${names}、${name}` : name)

/** Takes a name out, never a part of a longer one. */
export function removeName(names: string | null, name: string): string | null {
  if (!names) return names
  // Before the cut there may be the name as well as after it
  const all = names.split('、')
  const place = all.findIndex(one => one === name || one === `${name}...`)
  if (place < 0) return names
  if (all[place] !== name) all[place - 1] += '...'
  return all.toSpliced(place, 1).join('、')
}
