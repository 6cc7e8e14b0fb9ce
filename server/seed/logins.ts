import { onClosing, deletedWithAccount } from '../core/closing'
import { seed } from '../core/database'

/** Proof that the user of a phone owns an account, by password, SMS code or security questions. Passwords and phone numbers can only be changed with it. */
interface Ticket {
  client: string
  userId: string
  time: number
  /** allows a new password without the old one */
  resets: boolean
}

export interface WrongPassword {
  /** empty if no user has the phone number */
  userId: string
  client: string
  address: string
  time: number
}

declare module '../core/database' {
  interface Database {
    /** ids of users who registered without an SMS code, so that the phone number may not be theirs */
    unproved: Set<string>
    /** push client id of a phone → the user who logged in there last */
    pushPhones: Map<string, string>
    tickets: Ticket[]
    /** client id of a phone → the user who registered or logged in there last */
    ownPhones: Map<string, string>
    /** newest first; deleted when the user logs in */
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
deletedWithAccount('wrongPasswords', 'userId')
