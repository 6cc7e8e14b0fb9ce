/** How well an account is secured, in the server's words. */
export interface SecuritySummary {
  /** the account's phone number */
  person: string
  /** "已认证" once the person has proved who they are */
  identity: string
  password: string
  /** the security questions */
  Confidentiality: string
  bankCard: string
  alipay: string
}

/** What the server says to a change that is for the account's owner alone, until the phone has proved by a code that it is theirs. */
export const ownershipUnproved = '请先验证手机号'

/** One of the three questions whose answers prove that an account is one's own. */
export interface SecurityQuestion {
  /** empty until the question is stored */
  id: string
  problem: string
}

export interface SecurityAnswer extends SecurityQuestion {
  answer: string
}
