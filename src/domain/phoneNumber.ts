/** A mobile number of mainland China. */
export const isMobileNumber = (phone: string) => /^1[3-9]\d{9}$/.test(phone)

/** Hides the middle of a phone number: `138****0001`. */
export const maskPhone = (phone: string) => `${phone.slice(0, 3)}****${phone.slice(-4)}`

/** The same for the name of an account, which may be shorter than a phone number: only what follows the seventh digit shows again. */
export const maskAccountNumber = (phone: string) => phone && `${phone.slice(0, 3)}****${phone.slice(7)}`
