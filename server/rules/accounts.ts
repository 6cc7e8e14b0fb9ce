import { ownershipUnproved } from '../../src/domain/security'
import { onClosing } from '../core/closing'
import { type OpenCall, refuse } from '../core/on'
import { signOut } from '../core/session'
import { db, newId, stamp } from '../core/village'
import type { User } from '../seed/users'
import { acceptCode } from './sms'

const unnamed = '新农友'

export function createUser(phone: string, fields: Partial<User> = {}): User {
  const { users } = db()
  const user: User = {
    id: newId(), phone, username: phone, realname: unnamed, avatar: '/people/someone.svg',
    userNum: String(1 + Math.max(10_000, ...users.map(one => Number(one.userNum)))),
    password: '', sex: 0, birthday: '', userAddress: '', inviteCode: '', verified: false, recommendSwitch: 'Y', createTime: stamp(),
    ...fields,
  }
  users.push(user)
  return user
}

/** Ends an account's logins, but for the one that is at work, and every proof that could still set its password. */
export function endLogins({ id }: User, atWork = '') {
  const village = db()
  for (const [token, userId] of village.tokens) if (userId === id && token !== atWork) signOut(token)
  village.tickets = village.tickets.filter(one => one.userId !== id)
  village.wrongPasswords = village.wrongPasswords.filter(one => one.userId !== id)
}

/** Nobody signs in to an account by WeChat or Alipay any more, until they have bound it again. */
export function unbindAccounts({ id }: User) {
  for (const account of db().outsideAccounts) if (account.userId === id) account.userId = ''
}

/** Takes every way into an account from whoever has had it. */
function closeWaysIn(user: User) {
  const village = db()
  endLogins(user)
  user.password = ''
  village.securityQuestions = village.securityQuestions.filter(one => one.userId !== user.id)
  unbindAccounts(user)
}

onClosing(({ user, db }) => {
  closeWaysIn(user)
  db.unproved.delete(user.id)
})

/** Hands an account to the owner of its number. What somebody else has proved there goes, so that the owner's money never reaches that person's bank. */
function giveToOwner(user: User) {
  const village = db()
  closeWaysIn(user)
  if (user.verified) Object.assign(user, { verified: false, realname: unnamed })
  village.identities = village.identities.filter(one => one.userId !== user.id)
  village.bankCards = village.bankCards.filter(one => one.userId !== user.id)
  village.settleIns = village.settleIns.filter(one => one.createBy !== user.id)
  village.licences = village.licences.filter(one => one.createBy !== user.id)
  village.idCards.delete(user.id)
}

/** The user of a number, if it has one, for whoever proves by an SMS code that it is theirs. */
export function knownUserByCode(phone: string, code: string, client: OpenCall['client']): User | undefined {
  acceptCode(phone, code)
  const user = db().users.find(one => one.phone === phone)
  // Whoever registered the number without a code may have been somebody else, unless the code comes from the phone that they use
  if (user && db().unproved.delete(user.id) && db().ownPhones.get(client.id) !== user.id) giveToOwner(user)
  return user
}

/** The same; a new number gets a new user. */
export const userByCode = (phone: string, code: string, client: OpenCall['client']): User => knownUserByCode(phone, code, client) ?? createUser(phone)

export const giveTicket = (client: OpenCall['client'], { id }: User, resets = false) =>
  void db().tickets.push({ client: client.id, userId: id, time: Date.now(), resets })

/** A ticket is good for ten minutes, and gone with the first new password. */
export const holdsTicket = (client: OpenCall['client'], user: User, resets = false) =>
  db().tickets.some(one => one.client === client.id && one.userId === user.id && one.time > Date.now() - 600_000 && (one.resets || !resets))

/** A phone that lies open somewhere is signed in, too: whoever changes the ways into an account has to have shown that it is theirs. */
export const checkTicket = (client: OpenCall['client'], user: User | undefined, resets = false): User =>
  (user && holdsTicket(client, user, resets) ? user : refuse(ownershipUnproved))
