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
