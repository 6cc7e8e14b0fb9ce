import type { Amount } from './money'

/** What the app shows of a person, to themselves and to others. */
export interface UserProfile {
  sysUser?: {
    identity?: '已认证' | '未认证'
    realname?: string
    avatar?: string
    authStatus?: string
  }
  /** runs the platform */
  permission?: boolean
  /** looks after an irrigation area */
  deviceManage?: boolean
  /** a single element: what the plots come to in mu, and how many crops grow there */
  mySmartFarmland?: { totalPlotSize?: Amount; totalCropType?: number }[]
  /** how many likes, favourites, footprints, follows and coupons they have */
  statistics?: Partial<Record<'like' | 'collect' | 'footprint' | 'followWithInterest' | 'couponNumber', number>>
}

/** What everybody sees of a person who publishes something. */
export interface PublicProfile {
  id: string
  /** stored path */
  avatar?: string
  /** goes before the person's own name, where there is one */
  operatingName?: string
  realname?: string
  /** how many tasks they have published */
  totalNumber?: number
  /** empty when they offer nothing that somebody could call about */
  phone?: string
}

export enum Sex {
  man = 1,
  woman = 2,
}

/** What people keep about themselves. */
export interface UserRecord {
  id: string
  realname?: string
  /** 0 not given */
  sex?: Sex | 0
  /** such as "1968-01-10" */
  birthday?: string
  /** province, city and district joined by "-" */
  userAddress?: string
  /** stored path */
  avatar?: string
  /** the invitation code that they once entered */
  inviteCode?: string
}

/** What whoever has proved who they are reads when they want another name. */
export const nameIsFixed = '您已实名认证，姓名以身份证为准'
