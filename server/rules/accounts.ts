// Accounts: creating them, logging out everywhere, and proving who owns one.
import { phoneNotVerified } from '../../src/domain/security'
import { onClosing } from '../core/closing'
import { type PublicCall, refuse } from '../core/on'
import { signOut } from '../core/session'
import { db, newId, stamp } from '../core/database'
import type { User } from '../seed/users'
import { acceptCode } from './sms'

/** Users are numbered from here. */
const firstNumber = 10_000

/** The number tells new users apart. It is short, because some lists cut long names, and in Chinese, because names can't have digits. */
const defaultName = (userNum: string) => `新农友${String(Number(userNum) - firstNumber).replace(/\d/g, digit => '〇一二三四五六七八九'[Number(digit)]!)}`

export function createUser(phone: string, fields: Partial<User> = {}): User {
  const { users } = db()
  let userNum = String(1 + Math.max(firstNumber, ...users.map(one => Number(one.userNum))))
  // "三八" and "二五〇" are insults
  while (/38|250/.test(userNum)) userNum = String(Number(userNum) + 1)
  const user: User = {
    id: newId(), phone, username: phone, realname: defaultName(userNum), avatar: '/people/someone.svg', userNum,
    password: '', sex: 0, birthday: '', userAddress: '', inviteCode: '', verified: false, recommendSwitch: 'Y', createTime: stamp(),
    ...fields,
  }
  users.push(user)
  return user
}

/** Logs a user out everywhere except for `keptToken`, and makes earlier proofs of ownership invalid. */
export function endLogins({ id }: User, keptToken = '') {
  const database = db()
  for (const [token, userId] of database.tokens) if (userId === id && token !== keptToken) signOut(token)
  database.tickets = database.tickets.filter(one => one.userId !== id)
  database.wrongPasswords = database.wrongPasswords.filter(one => one.userId !== id)
}

/** WeChat and Alipay no longer log in to this account until the user binds them again. */
export function unbindAccounts({ id }: User) {
  for (const account of db().outsideAccounts) if (account.userId === id) account.userId = ''
}

/** Removes everything with which the user could log in, except for the phone number. */
function revokeAccess(user: User) {
  const database = db()
  endLogins(user)
  user.password = ''
  database.securityQuestions = database.securityQuestions.filter(one => one.userId !== user.id)
  unbindAccounts(user)
}

onClosing(({ user, db }) => {
  revokeAccess(user)
  db.unproved.delete(user.id)
})

/** Hands an account to the owner of its phone number. The previous user's identity and bank card are deleted, so that the owner's money never reaches that user's bank. */
function giveToOwner(user: User) {
  const database = db()
  revokeAccess(user)
  if (user.verified) Object.assign(user, { verified: false, realname: defaultName(user.userNum) })
  database.identities = database.identities.filter(one => one.userId !== user.id)
  database.bankCards = database.bankCards.filter(one => one.userId !== user.id)
  database.settleIns = database.settleIns.filter(one => one.createBy !== user.id)
  database.licences = database.licences.filter(one => one.createBy !== user.id)
  database.idCards.delete(user.id)
}

/** Checks the SMS code of a phone number and returns the user with this number, if there is one. */
export function knownUserByCode(phone: string, code: string, client: PublicCall['client']): User | undefined {
  acceptCode(phone, code)
  const user = db().users.find(one => one.phone === phone)
  // An account that was registered without an SMS code may belong to somebody else, unless it was registered on this phone
  if (user && db().unproved.delete(user.id) && db().ownPhones.get(client.id) !== user.id) giveToOwner(user)
  return user
}

/** Like `knownUserByCode`, but creates a user for a new number. */
export const userByCode = (phone: string, code: string, client: PublicCall['client']): User => knownUserByCode(phone, code, client) ?? createUser(phone)

export const giveTicket = (client: PublicCall['client'], { id }: User, resets = false) =>
  void db().tickets.push({ client: client.id, userId: id, time: Date.now(), resets })

/** A ticket is valid for ten minutes, or until a new password is set. */
export const holdsTicket = (client: PublicCall['client'], user: User, resets = false) =>
  db().tickets.some(one => one.client === client.id && one.userId === user.id && one.time > Date.now() - 600_000 && (one.resets || !resets))

/** Being logged in is not enough to change a password or phone number, because anybody can pick up an unlocked phone. */
export const checkTicket = (client: PublicCall['client'], user: User | undefined, resets = false): User =>
  (user && holdsTicket(client, user, resets) ? user : refuse(phoneNotVerified))
