/** A mobile number of mainland China. */
export const isMobileNumber = (phone: string) => /^1[3-9]\d{9}$/.test(phone)

/** "13800000001" → "138****0001" */
export const maskPhone = (phone: string) => `${phone.slice(0, 3)}****${phone.slice(-4)}`

/** Like `maskPhone`, but for account names, which may be shorter: shows the first three characters and those after the seventh. */
export const maskAccountNumber = (phone: string) => phone && `${phone.slice(0, 3)}****${phone.slice(7)}`
