import { randomBytes } from 'node:crypto'
import type { Call } from './on'
import { dropSockets } from './sockets'
import { db } from './database'

/** Logs a user in and returns what every login operation answers. */
export function signIn(userId: string, client?: Call['client']) {
  const user = db().users.find(one => one.id === userId)
  if (!user) throw new Error(`No user ${userId}`)
  const token = randomBytes(24).toString('hex')
  db().tokens.set(token, user.id)
  if (client) db().ownPhones.set(client.id, user.id)
  db().wrongPasswords = db().wrongPasswords.filter(one => one.userId !== user.id)
  const { id, realname, phone, avatar, userNum, username, recommendSwitch } = user
  return {
    token,
    userInfo: { id, realname, phone, avatar, userNum, username, recommendSwitch },
    passwordStatus: user.password !== '',
  }
}

/** Ends a login and closes its sockets. */
export function signOut(token: string) {
  db().tokens.delete(token)
  dropSockets(token)
}
