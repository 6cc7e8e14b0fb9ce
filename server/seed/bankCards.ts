/*
 * Starts the table of bank cards empty and ties it to account closing through `userId`, the
 * owner's field.
 */
import type { BankCard } from '../../src/domain/bankCard'
import { deletedWithAccount } from '../core/closing'
import { seed } from '../core/database'

declare module '../core/database' {
  interface Database {
    /** one per user at most */
    bankCards: (BankCard & { userId: string })[]
  }
}

seed('bankCards', () => [])
deletedWithAccount('bankCards', 'userId')
