import { seed } from '../core/village'

declare module '../core/village' {
  interface Village {
    inviteCodes: { inviteCode: string }[]
  }
}

seed('inviteCodes', () => ['QLH2026', 'MUDAN88'].map(inviteCode => ({ inviteCode })))
