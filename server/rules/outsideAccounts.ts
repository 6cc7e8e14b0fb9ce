// Logging in with WeChat or Alipay.
import { type PublicCall, refuse } from '../core/on'
import { db } from '../core/database'
import type { OutsideAccount } from '../seed/outsideAccounts'

/** Exchanges an authorisation code for the account at WeChat or Alipay. The phone that sent the code may then log in with this account. */
export function exchangeCode(service: OutsideAccount['service'], code: string, client: PublicCall['client']): OutsideAccount {
  const account = db().outsideAccounts.find(one => one.service === service && one.code === code) ?? refuse('登录已过期，请重新登录')
  db().authorisations.push({ client: client.id, openId: account.openId, time: Date.now() })
  return account
}

/** An open id is no secret, so it is only accepted from the phone that has just sent the account's authorisation code. */
export function authorisedAccount(service: OutsideAccount['service'], openId: string, client: PublicCall['client']): OutsideAccount {
  const tenMinutesAgo = Date.now() - 600_000
  const fresh = db().authorisations.some(one => one.client === client.id && one.openId === openId && one.time > tenMinutesAgo)
  const account = fresh && db().outsideAccounts.find(one => one.service === service && one.openId === openId)
  return account || refuse('登录已过期，请返回重新登录')
}

export const holderOf = ({ userId }: OutsideAccount) => db().users.find(one => one.id === userId)
