import type { BankCard } from '../../src/domain/bankCard'
import { removedOnClosing } from '../core/closing'
import { seed } from '../core/village'

declare module '../core/village' {
  interface Village {
    /** one per user at most */
    bankCards: (BankCard & { userId: string })[]
  }
}

seed('bankCards', () => [])
removedOnClosing('bankCards', 'userId')
