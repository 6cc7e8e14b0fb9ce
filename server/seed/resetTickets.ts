import type { OpenCall } from '../core/on'
import { db, seed } from '../core/village'
import type { User } from './users'

/** A phone has just proved that an account is its person's own, and may set a new password. */
interface ResetTicket {
  client: string
  userId: string
  time: number
}

declare module '../core/village' {
  interface Village {
    resetTickets: ResetTicket[]
  }
}

seed('resetTickets', () => [])

export const giveTicket = (client: OpenCall['client'], user: User) =>
  void db().resetTickets.push({ client: client.id, userId: user.id, time: Date.now() })

/** A ticket is good for ten minutes, and gone with the first new password. */
export const holdsTicket = (client: OpenCall['client'], user: User) =>
  db().resetTickets.some(one => one.client === client.id && one.userId === user.id && one.time > Date.now() - 600_000)
