import { randomInt } from 'node:crypto'
import { isMobileNumber } from '../../src/domain/phoneNumber'
import { type PublicCall, refuse } from '../core/on'
import { db, stamp } from '../core/database'

export function sendSms(phone: string, text: string, code = '') {
  db().inbox.unshift({ phone, text, code, time: stamp() })
}

const minute = 60_000
const day = 1440 * minute

/**
 * Sends an SMS code. The captcha in front of it runs on the phone and can be skipped, so the number of codes is limited:
 * for each phone number, and for each network address as far as the numbers have no account yet. Numbers with an account don't
 * count there, because a whole village may share one address.
 */
export function sendCode(phone: string, { address }: PublicCall['client']) {
  if (!isMobileNumber(phone)) refuse('手机号格式不正确')
  const recent = db().codes.filter(one => one.sent > Date.now() - 10 * minute)
  const isNew = (number: string) => !db().users.some(one => one.phone === number)
  if (recent.filter(one => one.phone === phone).length >= 5
    || (isNew(phone) && recent.filter(one => one.address === address && isNew(one.phone)).length >= 30)) {
    refuse('验证码发送太频繁，请稍后再试')
  }
  if (db().codes.filter(one => one.phone === phone && one.sent > Date.now() - day).length >= 10) refuse('该手机号今天的验证码已用完，请明天再试')
  const code = String(randomInt(1_000_000)).padStart(6, '0')
  db().codes.unshift({ phone, code, address, sent: Date.now(), tries: 0, used: false })
  sendSms(phone, `【青垄禾】您的验证码是${code}，5分钟内有效，请勿告诉他人。`, code)
}

/** Checks the newest code of a phone number. It works once, and not after five tries. */
export function acceptCode(phone: string, code: string) {
  const newest = db().codes.find(one => one.phone === phone)
  if (!newest || newest.used || newest.sent < Date.now() - 5 * minute) refuse('验证码已失效，请重新获取')
  if (newest.tries >= 5) refuse('错误次数太多，请重新获取验证码')
  newest.tries++
  if (newest.code !== code) refuse('验证码错误')
  newest.used = true
}
