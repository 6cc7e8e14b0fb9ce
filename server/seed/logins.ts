import { onClosing } from '../core/closing'
import { seed } from '../core/village'

/** A phone has just proved that an account is its person's own, and may set a new password. */
interface ResetTicket {
  client: string
  userId: string
  time: number
}

declare module '../core/village' {
  interface Village {
    /** ids of users who registered with a number that nobody has proved to be theirs */
    unproved: Set<string>
    /** push client id of a phone → the user who signed in there last */
    pushPhones: Map<string, string>
    resetTickets: ResetTicket[]
  }
}

seed('unproved', () => new Set())

seed('pushPhones', () => new Map())
onClosing(({ user, db }) => {
  for (const [phone, userId] of db.pushPhones) if (userId === user.id) db.pushPhones.delete(phone)
})

seed('resetTickets', () => [])
