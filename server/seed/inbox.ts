import { seed, stamp, db } from '../core/village'

export interface Sms {
  phone: string
  text: string
  code: string
  time: string
}

declare module '../core/village' {
  interface Village {
    /** every SMS the village's phone numbers got, newest first */
    inbox: Sms[]
  }
}

seed('inbox', () => [])

export function sendSms(phone: string, text: string, code = '') {
  db().inbox.unshift({ phone, text, code, time: stamp() })
}
