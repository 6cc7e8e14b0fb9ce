/** A mobile number of mainland China. */
export const isMobileNumber = (phone: string) => /^1[3-9]\d{9}$/.test(phone)

/** As the account pages show it: the middle four digits are hidden. */
export const maskAccountNumber = (phone: string) => phone && `${phone.slice(0, 3)}****${phone.slice(7)}`
