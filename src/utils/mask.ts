import { maskPhone } from '@/domain/phoneNumber'

/** Hides the middle of a phone number, with or without an area code. Every page may count on it, though none calls it at present. */
export const maskPhoneNumber = (phone: string) => (phone.length === 11 ? maskPhone(phone) : `${phone.slice(0, 5)}****${phone.slice(9)}`)
