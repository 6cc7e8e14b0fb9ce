import { randomBytes } from 'node:crypto'
import { db } from './village'

/** Signs a user in: the reply that every login operation gives. */
export function signIn(userId: string) {
  const user = db().users.find(one => one.id === userId)
  if (!user) throw new Error(`No user ${userId}`)
  const token = randomBytes(24).toString('hex')
  db().tokens.set(token, user.id)
  const { id, realname, phone, avatar, userNum, username, recommendSwitch } = user
  return {
    token,
    userInfo: { id, realname, phone, avatar, userNum, username, recommendSwitch },
    passwordStatus: user.password !== '',
  }
}
