import type { BankCard } from '../bankCard'

declare module '../operation' {
  interface Operations {
    'POST userBankCard/sysUserBankCard/add': { takes: BankCard }
    'GET userBankCard/sysUserBankCard/queryByUserId': { answers: Partial<BankCard> }
    'DELETE userBankCard/sysUserBankCard/deleteByUserId': object
  }
}
