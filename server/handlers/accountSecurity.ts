/*
 * Tells users which parts of their account are set, verified or bound, and lets them change their
 * phone number. The summary is worked out from the user record and the related tables at each
 * request. The phone change writes the new number to the user and to matching contact fields, then
 * answers with the token of a new login.
 */
import type { SecuritySummary } from '../../src/domain/security'
import { isMobileNumber } from '../../src/domain/phoneNumber'
import { on, refuse } from '../core/on'
import type { Database } from '../core/database'
import { signIn } from '../core/session'
import { checkTicket, endLogins } from '../rules/accounts'
import { acceptCode } from '../rules/sms'
import type { User } from '../seed/users'

on('GET sys/user/getAuthenticationInformation', ({ user, db }): SecuritySummary => {
  const isSet = (there: boolean) => (there ? '已设置' : '未设置')
  const isBound = (there: boolean) => (there ? '已绑定' : '未绑定')
  return {
    person: user.phone,
    identity: user.verified ? '已认证' : '未认证',
    password: isSet(user.password !== ''),
    Confidentiality: isSet(db.securityQuestions.some(one => one.userId === user.id)),
    bankCard: isBound(db.bankCards.some(one => one.userId === user.id)),
    alipay: isBound(db.outsideAccounts.some(one => one.service === 'alipay' && one.userId === user.id)),
  }
})

/** Records that show the number under which others call their user. It may also be another number, such as that of a relative. */
const contactFields = { works: 'contactPhone', supplies: 'telephoneContact', enterprises: 'telephoneContact', experts: 'phone', hireOrders: 'orderTelephone' } as const

/**
 * Needs the user while it still holds the old number, because a contact field is overwritten only
 * where it equals that number. Records with another number stay as they are.
 */
function changeContacts(db: Database, { id, phone }: User, newPhone: string) {
  for (const [name, field] of Object.entries(contactFields)) {
    const records = db[name as keyof typeof contactFields] as ({ createBy: string } & Record<string, unknown>)[]
    for (const one of records) if (one.createBy === id && one[field] === phone) one[field] = newPhone
  }
}

on('POST sys/user/editPhoneNumber', ({ data, user, db, client }) => {
  const phone = String(data.phone ?? '')
  if (!isMobileNumber(phone)) refuse('手机号格式不正确')
  // The user's own current number is also in this list, so changing to the same number is refused
  // too.
  if (db.users.some(one => one.phone === phone)) refuse('该手机号已被使用，请更换其他手机号')
  checkTicket(client, user)
  acceptCode(phone, String(data.code ?? ''))
  changeContacts(db, user, phone)
  user.phone = user.username = phone
  db.unproved.delete(user.id)
  // Must come before signIn, so that the token in the answer belongs to a login made after the old
  // ones were ended.
  endLogins(user)
  return signIn(user.id, client).token
})
