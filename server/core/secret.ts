import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'

// A low cost factor, because the server hashes the passwords of all demo users at every start
const hash = (password: string, salt: string) => scryptSync(password, salt, 32, { N: 1024 })

export function hashPassword(password: string): string {
  const salt = randomBytes(16).toString('hex')
  return `${salt}:${hash(password, salt).toString('hex')}`
}

export function passwordMatches(password: string, stored: string): boolean {
  const [salt = '', digest = ''] = stored.split(':')
  const expected = Buffer.from(digest, 'hex')
  const given = hash(password, salt)
  return expected.length === given.length && timingSafeEqual(expected, given)
}
