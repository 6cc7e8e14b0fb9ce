/*
 * Issues login signatures: the claims as base64url, a dot, and their HMAC-SHA256 made with
 * signingKey.
 */
import { createHmac, randomBytes } from 'node:crypto'
import { on } from '../core/on'

/** Signs the users' logins at the instant-messaging service. */
const signingKey = process.env.IM_SIGNING_KEY ?? randomBytes(32).toString('hex')

/**
 * In seconds, like `expires`, whereas Date.now() counts milliseconds.
 */
const aDay = 86_400

on('GET hierarchicalsystem/Tencent/getUserSig', ({ user }) => {
  const claims = Buffer.from(JSON.stringify({ user: user.id, expires: Math.floor(Date.now() / 1000) + aDay })).toString('base64url')
  return `${claims}.${createHmac('sha256', signingKey).update(claims).digest('base64url')}`
})
