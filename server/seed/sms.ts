import { seed } from '../core/database'

interface Sms {
  phone: string
  text: string
  code: string
  time: string
}

interface Code {
  phone: string
  code: string
  /** network address that asked for it */
  address: string
  sent: number
  tries: number
  used: boolean
}

declare module '../core/database' {
  interface Database {
    /** all SMS that the server has "sent", newest first */
    inbox: Sms[]
    /** SMS codes, newest first */
    codes: Code[]
  }
}

seed('inbox', () => [])

seed('codes', () => [])
