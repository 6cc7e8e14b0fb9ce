import { seed } from '../core/database'

declare module '../core/database' {
  interface Database {
    inviteCodes: { inviteCode: string }[]
  }
}

seed('inviteCodes', () => ['QLH2026', 'MUDAN88'].map(inviteCode => ({ inviteCode })))
