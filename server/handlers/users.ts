import { isRightName, nameIsFixed, type UserRecord } from '../../src/domain/user'
import { on, refuse } from '../core/on'
import { signOut } from '../core/session'
import { isServiceName } from '../rules/accounts'

on('GET sys/user/getUserById', ({ user }): UserRecord => {
  const { id, realname, sex, birthday, userAddress, avatar, inviteCode } = user
  return { id, realname, sex, birthday, userAddress, avatar, inviteCode }
})

// The form sends only a region and an avatar that were chosen just now: an empty one leaves what is there
on<Partial<UserRecord>>('POST sys/user/editBasicInformation', ({ data, user }) => {
  const { realname = user.realname, sex = 0, birthday = '', userAddress, avatar } = data
  if (realname !== user.realname) {
    if (user.verified) refuse(nameIsFixed)
    if (!isRightName(realname)) refuse('姓名只能由汉字和字母组成，最多15个字')
    if (isServiceName(realname)) refuse('这个名字只能由客服使用，请换一个')
  }
  Object.assign(user, { realname, sex, birthday }, userAddress && { userAddress }, avatar && { avatar })
})

on<{ recommendSwitch?: string }>('POST sys/sysUserPersonalization/editByUserId', ({ data, user }) => {
  user.recommendSwitch = data.recommendSwitch === 'N' ? 'N' : 'Y'
})

on('GET sys/logout', ({ request, db, client }) => {
  signOut(request.headers.get('X-Access-Token')!)
  // Whoever takes the phone next proves who they are themselves
  db.tickets = db.tickets.filter(one => one.client !== client.id)
})
