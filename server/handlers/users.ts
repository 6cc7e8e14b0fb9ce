import { userNameFault } from '../../src/domain/name'
import { nameIsFixed, type UserRecord } from '../../src/domain/user'
import { on, refuse } from '../core/on'
import { signOut } from '../core/session'

on('GET sys/user/getUserById', ({ user }): UserRecord => {
  const { realname, sex, birthday, userAddress, avatar, inviteCode } = user
  return { realname, sex, birthday, userAddress, avatar, inviteCode }
})

// The form sends region and avatar only if they were changed: empty ones keep the old value
on('POST sys/user/editBasicInformation', ({ data, user }) => {
  const { realname = user.realname, sex = 0, birthday = '', userAddress, avatar } = data
  if (realname !== user.realname) {
    if (user.verified) refuse(nameIsFixed)
    const fault = userNameFault(realname)
    if (fault) refuse(fault)
  }
  Object.assign(user, { realname, sex, birthday }, userAddress && { userAddress }, avatar && { avatar })
})

on('POST sys/sysUserPersonalization/editByUserId', ({ data, user }) => {
  user.recommendSwitch = data.recommendSwitch === 'N' ? 'N' : 'Y'
})

on('GET sys/logout', ({ request, db, client }) => {
  signOut(request.headers.get('X-Access-Token')!)
  // The next user of this phone has to prove their identity again
  db.tickets = db.tickets.filter(one => one.client !== client.id)
})
