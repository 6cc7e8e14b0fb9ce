import { db, newId, seed } from '../core/village'
import { acceptCode } from './codes'
import type { User } from './users'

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
    password: '', sex: 0, birthday: '', userAddress: '', inviteCode: '', verified: false, recommendSwitch: 'Y',
    ...fields,
  }
  users.push(user)
  return user
}

/** The user of a number, for whoever proves by an SMS code that it is theirs; a new number gets a new user. */
export function userByCode(phone: string, code: string): User {
  acceptCode(phone, code)
  const user = db().users.find(one => one.phone === phone) ?? createUser(phone)
  if (db().unproved.delete(user.id)) {
    // Whoever registered the number before may have been somebody else: their password and logins end here
    user.password = ''
    for (const [token, id] of db().tokens) if (id === user.id) db().tokens.delete(token)
  }
  return user
}
