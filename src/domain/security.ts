/** State of the user's security settings, as texts such as "已设置". */
export interface SecuritySummary {
  /** the account's phone number */
  person: string
  /** "已认证" if the user's identity is verified */
  identity: string
  password: string
  /** the security questions */
  Confidentiality: string
  bankCard: string
  alipay: string
}

/** The server's answer to a change of security settings, until the user has entered a code sent to the account's phone number. */
export const phoneNotVerified = '请先验证手机号'

/** One of the three security questions of an account. */
export interface SecurityQuestion {
  /** empty until the question is stored */
  id: string
  problem: string
}

export interface SecurityAnswer extends SecurityQuestion {
  answer: string
}
