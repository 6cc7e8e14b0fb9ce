import { on, onPublic, paged, refuse } from '../core/on'
import { checkPictures } from '../rules/papers'
import { idCardOf } from '../seed/papers'

const tenMinutes = 600_000

/** The server doesn't trust the phone's data: it reads the identity card itself and checks the result of the face service. */
on('POST SysUserIdentity/sysUserIdentity/add', ({ data, user, db }) => {
  const { cardFront = '', cardOpposite = '', sex = '', birthDate = '', address = '', signIssuOrganization = '', validPeriod = '' } = data
  checkPictures(cardFront, cardOpposite)
  const { name, cardNumber, nation } = idCardOf(user)
  if (data.name !== name || data.cardNumber !== cardNumber) refuse('姓名与身份证不一致，请重新获取身份信息')

  const faceCheck = db.faceVerifications.find(one =>
    one.passed && one.time > Date.now() - tenMinutes && one.userId === user.id && one.name === name && one.idNo === cardNumber,
  ) ?? refuse('人脸识别未通过，请重试')
  // A passed face check can be used once
  faceCheck.passed = false

  db.identities = db.identities.filter(one => one.userId !== user.id)
  db.identities.push({ userId: user.id, name, cardNumber, nation, cardFront, cardOpposite, sex, birthDate, address, signIssuOrganization, validPeriod })
  user.verified = true
  user.realname = name
})

// Only the logged-in user's own identity; the id in the data is ignored
for (const path of ['SysUserIdentity/sysUserIdentity/list', 'jeecg-system/SysUserIdentity/sysUserIdentity/list'] as const) {
  on(`GET ${path}`, ({ user, db }) => paged(db.identities.filter(one => one.userId === user.id)))
}

// The assistant also sends this request for visitors, who get 0
onPublic('GET merchant/sysUserIdentity/queryByUserId', ({ user, db }) => Number(db.identities.some(one => one.userId === user?.id)))
