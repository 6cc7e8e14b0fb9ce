import { randomInt } from 'node:crypto'
import { noPasswordYet } from '../../src/domain/login'
import { userNameFault } from '../../src/domain/name'
import { isMobileNumber } from '../../src/domain/phoneNumber'
import { on, onPublic, refuse } from '../core/on'
import { hashPassword } from '../core/secret'
import { signIn } from '../core/session'
import { createUser, giveTicket, userByCode } from '../rules/accounts'
import { checkPassword } from '../rules/passwords'
import { sendCode } from '../rules/sms'

const puzzles = ['orchard', 'pond', 'yard', 'wheat']

onPublic('GET sys/sliderVerificationCode/RandomQuery', () => {
  const puzzle = puzzles[randomInt(puzzles.length)]
  return { puzzle: `/puzzles/${puzzle}-piece.svg`, underlay: `/puzzles/${puzzle}.svg` }
})

// The request body is the phone number as plain text
onPublic('POST sms/BaiduSMS/sendMessage', ({ data, client }) => sendCode(data.text ?? '', client))

onPublic('POST sys/SMSLogin', ({ data, client }) => {
  const user = userByCode(String(data.phoneNumber ?? ''), String(data.smsmode ?? ''), client)
  giveTicket(client, user)
  return signIn(user.id, client)
})

onPublic('POST sys/login2', ({ data, db, client }) => {
  const named = db.users.find(one => one.phone === (data.phone ?? data.username))
  if (named && !named.password) return noPasswordYet
  const user = checkPassword(named, data.password, client, '手机号或密码错误')
  giveTicket(client, user)
  return signIn(user.id, client)
})

// The login page shows the picture of the last user
onPublic('GET sys/user/getUserByPhone', ({ data, db }) => ({ avatar: db.users.find(one => one.phone === data.phone)?.avatar }))

// The form also sends whether the identity is checked; the server ignores that
onPublic('POST sys/user/register2', ({ data, db, client }) => {
  const phone = String(data.phone ?? '')
  if (!isMobileNumber(phone)) refuse('手机号格式不正确')
  if (db.users.some(one => one.phone === phone)) refuse('该手机号已注册，请直接登录')
  if (!data.password) refuse('请输入密码')
  const { birthday = '', sex = '', userAddress = '' } = data
  const realname = String(data.realname ?? '').trim()
  const fault = userNameFault(realname)
  if (fault) refuse(fault)
  const user = createUser(phone, {
    password: hashPassword(String(data.password)), birthday, sex: sex === '' ? 0 : Number(sex) + 1, userAddress, ...(realname && { realname }),
  })
  db.unproved.add(user.id)
  db.ownPhones.set(client.id, user.id)
})

on('POST sysJpush/sysJpushManagement/removeToAdd', ({ data, user, db }) => {
  if (data.registrationId) db.pushPhones.set(data.registrationId, user.id)
})

on('GET marketingsubsidy/sysCouponReceiver/userIsReceiveCoupon', () => false)
