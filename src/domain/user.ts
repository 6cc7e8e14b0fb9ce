/** What the app shows of a person, to themselves and to others. */
export interface UserProfile {
  sysUser?: {
    identity?: '已认证' | '未认证'
    realname?: string
    avatar?: string
    authStatus?: string
  }
  permission?: unknown
  deviceManage?: unknown
  mySmartFarmland?: unknown
  statistics?: Record<string, number>
}

/** What people keep about themselves. */
export interface UserRecord {
  id: string
  realname?: string
  /** 1 male, 2 female, 0 not given */
  sex?: number
  /** such as "1968-01-10" */
  birthday?: string
  /** province, city and district joined by "-" */
  userAddress?: string
  /** stored path */
  avatar?: string
  /** the invitation code that they once entered */
  inviteCode?: string
}

/** Chinese characters and letters; an empty name is none, but no wrong one. */
export const isRightName = (name: string) => /^[\u4e00-\u9fa5a-zA-Z]{0,15}$/.test(name)
