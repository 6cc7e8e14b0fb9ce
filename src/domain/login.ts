/** What every login answers. */
export interface LoginReply {
  token: string
  userInfo: {
    id: string
    realname: string
    phone: string
    /** stored path */
    avatar: string
    userNum: string
    username: string
    recommendSwitch: 'Y' | 'N'
    /** name and picture of the account of another service that is bound to the user */
    alipayName?: string
    alipayAvatar?: string
  }
  passwordStatus: boolean
}

/** What the login by password answers to somebody who never set one. */
export const noPasswordYet = '暂未设置密码。请使用手机号验证码登录。'

/** What WeChat tells of a person who lets the app know them. */
export interface WeChatProfile {
  openid: string
  nickname: string
  headimgurl: string
  unionid: string
  province: string
  city: string
}

export interface AlipayProfile {
  openId: string
  nickName: string
  avatar: string
  province: string
  city: string
  gender: string
}

/** What comes of the question whether a phone number can be bound to an outside account. */
export const BindingAnswer = {
  /** the number is proved already */
  atOnce: 0,
  /** another outside account holds the number's user */
  taken: 2,
  /** the number has a user, who would be merged with the outside account */
  merge: 3,
  codeNeeded: 4,
} as const
