import type { Amount } from './money'

/** What the phone knows of the logged-in user. */
export interface Me {
  /** empty for a visitor */
  id: string
  /** Sent with every request. After it has expired, it is empty until the user has logged in again; the other fields stay. */
  token: string
  phone: string
  realname: string
  /** the account's name, which only the old registration asks for */
  username: string
  /** stored path */
  avatar: string
  userNum: string
  /** "1": real name verified, "0": not verified, empty: not known yet */
  auth: '1' | '0' | ''
  /** personalised recommendations are switched on */
  recommended: boolean
  /** the linked Alipay or WeChat account */
  alipay: { alipayName?: string; alipayAvatar?: string } | ''
}

/** Data for the head of a profile page. */
export interface UserProfile {
  sysUser?: {
    identity?: '已认证' | '未认证'
    realname?: string
    avatar?: string
    authStatus?: string
  }
  /** the user is an operator */
  permission?: boolean
  /** the user manages an irrigation area */
  deviceManage?: boolean
  /** one element with the total size of the user's plots in mu, and the number of their crops */
  mySmartFarmland?: { totalPlotSize?: Amount; totalCropType?: number }[]
  /** number of the user's likes, favourites, viewed items, follows and coupons */
  statistics?: Partial<Record<'like' | 'collect' | 'footprint' | 'followWithInterest' | 'couponNumber', number>>
}

/** The part of a user's data that everybody can see. */
export interface PublicProfile {
  id: string
  /** stored path */
  avatar?: string
  /** name of the user's shop; shown instead of `realname` if there is one */
  operatingName?: string
  realname?: string
  /** number of published tasks */
  totalNumber?: number
  /** empty if the user currently offers nothing */
  phone?: string
}

export enum Sex {
  man = 1,
  woman = 2,
}

/** Personal data that the user can edit. */
export interface UserRecord {
  realname?: string
  /** 0: not given */
  sex?: Sex | 0
  /** such as "1968-01-10" */
  birthday?: string
  /** province, city and district joined by "-" */
  userAddress?: string
  /** stored path */
  avatar?: string
  /** invitation code that the user entered */
  inviteCode?: string
}

/** Error text when a user with a verified identity tries to change the name. */
export const nameIsFixed = '您已实名认证，姓名以身份证为准'
