import { type Call, refuse } from '../core/on'
import { passwordMatches } from '../core/secret'
import { db } from '../core/village'
import type { WrongPassword } from '../seed/logins'
import type { User } from '../seed/users'

const minute = 60_000
const hour = 60 * minute

/** When somebody may try again: the first wait is a minute, and every further wrong try doubles it. */
const waitsUntil = (wrong: WrongPassword[], free: number) =>
  wrong.length < free ? 0 : wrong[0]!.time + Math.min(hour, minute * 2 ** (wrong.length - free))

/**
 * Lets on whoever knows the user's password. Wrong ones are counted for the user and for the network address, behind which
 * a whole village may sit: so a phone on which the person has signed in before counts for itself, and no stranger locks it out.
 */
export function checkPassword(user: User | undefined, password: unknown, client: Call['client'], refusal: string): User {
  const wrong = db().wrongPasswords.filter(one => one.time > Date.now() - 24 * hour)
  const own = wrong.filter(one => one.userId === user?.id)
  const until = user && db().ownPhones.get(client.id) === user.id
    ? waitsUntil(own.filter(one => one.client === client.id), 5)
    : Math.max(waitsUntil(own, 5), waitsUntil(wrong.filter(one => one.address === client.address && one.time > Date.now() - hour), 30))
  if (until > Date.now()) refuse(`密码错误次数太多，请${Math.ceil((until - Date.now()) / minute)}分钟后再试`)

  if (user && passwordMatches(String(password ?? ''), user.password)) return user
  db().wrongPasswords = [{ userId: user?.id ?? '', client: client.id, address: client.address, time: Date.now() }, ...wrong]
  refuse(refusal)
}
