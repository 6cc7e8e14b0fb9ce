/** Hides the middle of a phone number. */
export function maskPhoneNumber(phone: string): string {
  return phone.length === 11 ? `${phone.slice(0, 3)}****${phone.slice(-4)}` : `${phone.slice(0, 5)}****${phone.slice(9)}`
}
