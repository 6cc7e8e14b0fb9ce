import { onClosing } from '../core/closing'
import { db, newId, seed, stamp } from '../core/village'
import { acceptCode } from '../seed/codes'
import type { User } from '../seed/users'

declare module '../core/village' {
  interface Village {
    /** ids of users who registered with a number that nobody has proved to be theirs */
    unproved: Set<string>
  }
}

seed('unproved', () => new Set())

export function createUser(phone: string, fields: Partial<User> = {}): User {
  const { users } = db()
  const user: User = {
    id: newId(), phone, username: phone, realname: '新农友', avatar: '/people/someone.svg',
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
  for (const [token, userId] of village.tokens) if (userId === id && token !== atWork) village.tokens.delete(token)
  village.resetTickets = village.resetTickets.filter(one => one.userId !== id)
}

/** Takes every way into an account from whoever has had it. */
export function closeWaysIn(user: User) {
  const village = db()
  endLogins(user)
  user.password = ''
  village.securityQuestions = village.securityQuestions.filter(one => one.userId !== user.id)
  for (const account of village.outsideAccounts) if (account.userId === user.id) account.userId = ''
}

onClosing(({ user, db }) => {
  closeWaysIn(user)
  db.unproved.delete(user.id)
})

/** The user of a number, if it has one, for whoever proves by an SMS code that it is theirs. */
export function knownUserByCode(phone: string, code: string): User | undefined {
  acceptCode(phone, code)
  const user = db().users.find(one => one.phone === phone)
  // Whoever registered the number before may have been somebody else
  if (user && db().unproved.delete(user.id)) closeWaysIn(user)
  return user
}

/** The same; a new number gets a new user. */
export const userByCode = (phone: string, code: string): User => knownUserByCode(phone, code) ?? createUser(phone)
