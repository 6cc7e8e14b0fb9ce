import { type Call, refuse } from '../core/on'
import { passwordMatches } from '../core/secret'
import { db } from '../core/database'
import type { WrongPassword } from '../seed/logins'
import type { User } from '../seed/users'

const minute = 60_000
const hour = 60 * minute

const triesPerUser = 5
/** More than for a user, because a whole village may share one network address. */
const triesPerAddress = 30

/** When the next try is allowed. After `tries` wrong passwords the user waits a minute, and twice as long after each further one. */
const blockedUntil = (wrong: WrongPassword[], tries: number) =>
  wrong.length < tries ? 0 : wrong[0]!.time + Math.min(hour, minute * 2 ** (wrong.length - tries))

/**
 * Returns the user if the password is right. Too many wrong ones block the user and the network address for a while.
 * A phone on which the user has logged in before is counted separately, so that no stranger can lock the user out.
 */
export function checkPassword(user: User | undefined, password: unknown, client: Call['client'], refusal: string): User {
  const wrong = db().wrongPasswords.filter(one => one.time > Date.now() - 24 * hour)
  const own = wrong.filter(one => one.userId === user?.id)
  const until = user && db().ownPhones.get(client.id) === user.id
    ? blockedUntil(own.filter(one => one.client === client.id), triesPerUser)
    : Math.max(
        blockedUntil(own, triesPerUser),
        blockedUntil(wrong.filter(one => one.address === client.address && one.time > Date.now() - hour), triesPerAddress),
      )
  if (until > Date.now()) refuse(`密码错误次数太多，请${Math.ceil((until - Date.now()) / minute)}分钟后再试`)

  if (user && passwordMatches(String(password ?? ''), user.password)) return user
  db().wrongPasswords = [{ userId: user?.id ?? '', client: client.id, address: client.address, time: Date.now() }, ...wrong]
  refuse(refusal)
}
