import type { Dayjs } from 'dayjs'
import { chinaTime } from './time'

export enum PostState {
  inReview = 1,
  visible,
  rejected,
  takenDown,
}

/** A comment on a post, or a reply to a comment. */
export interface NongyouCircleComment {
  /** created by the author's app */
  id: string
  /** the post's id */
  articleId: string
  /** the answered comment's id, or empty */
  replyId: string
  comment: string
  /** name and stored picture of the writer */
  commentator: string
  commentatorAvatar?: string | null
  /** in a request the user id of the person who is answered; in a reply of the server that of the author */
  replyPersonId: string
  /** name of the person answered, or empty */
  replyPerson: string
  /** 1: the current user likes it */
  commentLikeLogo: number
  createTime?: string
}

export interface PostForm {
  /** missing for a new post */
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
  /** number of likes */
  number: number
  /** names of the users who like the post, joined by "、" */
  realnames: string | null
  /** users who like the post; only sent with a single post, not in lists */
  userList?: { id: string; avatar?: string | null }[]
  /** 1: the current user likes the post, or has it among the favourites */
  likeLogo: number
  collectLogo: number
  commentList: NongyouCircleComment[]
}

/** What lists show of a post. */
export type BriefPost = Pick<NongyouCircle, 'id' | 'content' | 'images' | 'videos'>

/** One day in the list of the user's own posts. */
export interface PostGroup {
  createTime: string
  nongyouCircleList: BriefPost[]
}

export enum ApprovalState {
  waiting = 1,
  passed,
  rejected,
}

export const approvalStates: Record<ApprovalState, string> = { [ApprovalState.waiting]: '待审核', [ApprovalState.passed]: '通过', [ApprovalState.rejected]: '驳回' }
export const managedPostStates: Record<PostState, string> = {
  [PostState.inReview]: '待审核', [PostState.visible]: '审核通过', [PostState.rejected]: '已驳回', [PostState.takenDown]: '已下架',
}

/** One submission of a post, with the decision on it. An edited post needs a new approval and gets another record. */
export interface ApprovalRecord extends Pick<NongyouCircle, 'createBy' | 'content' | 'images' | 'videos' | 'createTime'> {
  id: string
  /** the post's id */
  dataId: string
  state: ApprovalState
  approvalOpinion: string
  /** empty until the post is approved or rejected */
  approverName: string
  approvalTime: string
  /** of the author */
  realname: string
  phone: string
}

export interface ManagedPost extends BriefPost, Pick<NongyouCircle, 'state' | 'createTime'> {
  /** of the author */
  phone: string
  /** of the last decision on it */
  approvalTime: string
}

/** Filter of the operators' lists of posts and approvals. Empty fields don't filter. */
export interface CircleFilter {
  createTimeBegin: string
  createTimeEnd: string
  state: ApprovalState | ''
  content: string
  /** the post's id */
  dataId: string
  createBy: string
  phone: string
}

export const emptyCircleFilter: CircleFilter = { createTimeBegin: '', createTimeEnd: '', state: '', content: '', dataId: '', createBy: '', phone: '' }

/** A post among the user's likes or favourites. */
export interface FavouritePost extends Pick<NongyouCircle, 'avatar' | 'realName' | 'position' | 'createTime' | 'content' | 'images' | 'videos'> {
  nongyouCircleId: string
}

const daysSince = (time: Dayjs, now: Dayjs) => now.endOf('day').diff(time, 'day')
const longAgo = (days: number) => {
  if (days < 30) return `${days}天前`
  return days < 365 ? `${Math.floor(days / 30)}月前` : `${Math.floor(days / 365)}年前`
}

/** Age of a post in words. */
export function releaseTime(text = '', now = chinaTime()): string {
  if (!text) return ''
  const days = daysSince(chinaTime(text), now)
  return ['今天', '昨天', '前天'][days] ?? longAgo(days)
}

/** Age of a comment in words. Started hours count as full hours. */
export function commentTime(text = '', now = chinaTime()): string {
  if (!text) return ''
  const time = chinaTime(text)
  const minutes = now.diff(time, 'minute')
  if (minutes < 1) return '刚刚'
  if (minutes < 60) return `${minutes}分钟前`
  const hours = now.diff(time, 'hour')
  // From 23 hours on a comment is counted in days, but one of today would be "0天前"
  return hours < 23 || !daysSince(time, now) ? `${hours + 1}小时前` : longAgo(daysSince(time, now))
}

/** Age of a comment on pages shared outside the app, where the first hour is always "1小时前". */
export const sharedCommentTime = (text = '', now = chinaTime()) => (text && now.diff(chinaTime(text), 'hour') < 1 ? '1小时前' : commentTime(text, now))

/** Keeps the first five names. */
export function truncateStringByCommas(names: unknown): string | null {
  if (typeof names !== 'string') return null
  const all = names.split('、')
  return all.length > 5 ? `${all.slice(0, 5).join('、')}...` : names
}

export const addName = (names: string | null, name: string) => (names ? `${names}、${name}` : name)

export function removeName(names: string | null, name: string): string | null {
  if (!names) return names
  // In a list cut to five names the last one ends with "..."
  const all = names.split('、')
  const index = all.findIndex(one => one === name || one === `${name}...`)
  if (index < 0) return names
  if (all[index] !== name) all[index - 1] += '...'
  return all.toSpliced(index, 1).join('、')
}
