import type { Sex } from './user'

/** The server's answer to every kind of login. What a new user hasn't entered yet is missing. */
export interface LoginReply {
  token: string
  userInfo: {
    id: string
    realname?: string
    phone?: string
    /** stored path */
    avatar?: string
    userNum?: string
    username?: string
    recommendSwitch?: 'Y' | 'N'
  }
  passwordStatus?: boolean
}

/** The answer to a login with WeChat or Alipay. */
export interface OutsideLoginReply extends LoginReply {
  userInfo: LoginReply['userInfo'] & {
    /** name and picture of the linked Alipay account */
    alipayName?: string
    alipayAvatar?: string
  }
}

/** Request of a new user with a password. */
export interface Registration {
  realname: string
  /** both hold the phone number */
  username: string
  phone: string
  password: string
  avatar: string
  birthday: string
  sex: Sex | 0 | ''
  /** 3: with a verified identity, 4: without */
  status: number | ''
  userAddress: string
}

/** Login of a WeChat user. A new one also sends a phone number with its SMS code. */
export interface WechatLogin {
  openId?: string
  nickName?: string
  headImgUrl?: string
  unionId?: string
  phoneNumber?: string
  phoneCode?: string
}

/** The same for an Alipay user. */
export interface AlipayLogin {
  openId?: string
  alipayName?: string
  alipayAvatar?: string
  province?: string
  city?: string
  gender?: string
  phoneNumber?: string
  phoneCode?: string
}

/** The server's answer to a login by password if the user has never set one. */
export const noPasswordYet = '暂未设置密码。请使用手机号验证码登录。'

/** User data from WeChat, after the user has allowed access. */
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

/** The server's answer whether a phone number can be linked to a WeChat or Alipay account. */
export const BindingAnswer = {
  /** the number is already verified */
  atOnce: 0,
  /** the number's user is already linked to another account */
  taken: 2,
  /** the number belongs to a user, who would be merged with the new account */
  merge: 3,
  codeNeeded: 4,
} as const

/** The user's profile at Alipay or WeChat. */
export interface OutsideProfile {
  openId?: string
  province?: string
  city?: string
  gender?: string
  alipayName?: string
  avatar?: string
  /** "1" for WeChat, missing for Alipay */
  weixin?: string
  unionid?: string
}
