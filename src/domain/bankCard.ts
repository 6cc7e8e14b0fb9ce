/** The one bank card of an account. */
export interface BankCard {
  bankName: string
  /** the branch that keeps the account */
  bank: string
  /** a person or a company */
  accountHolder: string
  cardNumber: string
  /** such as "28-7" */
  validDate: string
  /** the card's kind, as the recognition gave it */
  bankCardType: number | ''
  /** stored path of the picture of the card's front */
  cardPath: string
}

/** "6299802742232250" → "6299********50" */
export const maskCardNumber = (cardNumber: string) => `${cardNumber.slice(0, 4)}********${cardNumber.slice(14)}`

/** "07/28" → "28-7"; an empty text if the card shows no such date. */
export function cardValidDate(printed = ''): string {
  const [, month, year] = /^\s*(\d+)\s*\/\s*(\d+)\s*$/.exec(printed) ?? []
  return month && year ? `${Number(year)}-${Number(month)}` : ''
}
