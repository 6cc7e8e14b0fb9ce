import { onClosing, removedOnClosing } from '../core/closing'
import { seed } from '../core/village'

/** A phone has just proved that an account is its person's own: by the password, a code, or the security questions. */
interface Ticket {
  client: string
  userId: string
  time: number
  /** they have forgotten the password, and may set a new one */
  resets: boolean
}

export interface WrongPassword {
  /** empty when nobody has the number that was given */
  userId: string
  client: string
  address: string
  time: number
}

declare module '../core/village' {
  interface Village {
    /** ids of users who registered with a number that nobody has proved to be theirs */
    unproved: Set<string>
    /** push client id of a phone → the user who signed in there last */
    pushPhones: Map<string, string>
    tickets: Ticket[]
    /** mark of a phone → the user who registered or signed in there last */
    ownPhones: Map<string, string>
    /** newest first, until the person is in */
    wrongPasswords: WrongPassword[]
  }
}

seed('unproved', () => new Set())

seed('pushPhones', () => new Map())
seed('ownPhones', () => new Map())
onClosing(({ user, db }) => {
  for (const phones of [db.pushPhones, db.ownPhones]) {
    for (const [phone, userId] of phones) if (userId === user.id) phones.delete(phone)
  }
})

seed('tickets', () => [])

seed('wrongPasswords', () => [])
removedOnClosing('wrongPasswords', 'userId')
