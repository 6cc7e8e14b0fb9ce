import { createHmac, randomBytes } from 'node:crypto'
import { on, onPublic, onExternal, refuse } from '../core/on'
import { newId } from '../core/database'

onPublic('POST cloud/facialRecognition/getCertifyId', ({ data, db }) => {
  if (!data.realName || !/^\d{17}[\dX]$/i.test(data.idCard ?? '')) return { errcode: 1 }
  const certifyId = newId()
  db.faceChecks.set(certifyId, { realName: data.realName, idCard: data.idCard!, passed: false })
  return { errcode: 0, certifyId }
})

/** The face service's result, reported by the simulated phone. */
onPublic('POST cloud/facialRecognition/report', ({ data, db }) => {
  const check = db.faceChecks.get(data.certifyId ?? '') ?? refuse('认证已过期，请重新认证')
  check.passed = data.passed === true
})

onPublic('GET cloud/facialRecognition/getAuthResult', ({ data, db }) => ({
  errcode: db.faceChecks.get(data.certifyId ?? '')?.passed ? 0 : 1,
}))

/** Key that the app server shares with the face service, to which its signatures prove which user is logged in. */
const signingKey = randomBytes(32)
const signature = (type: string, userId: string, nonce: string) =>
  createHmac('sha256', signingKey).update([type, userId, nonce].join('\n')).digest('hex')

on('GET hierarchicalsystem/Tencent/getSign', ({ data, user }) => {
  if (!/^[a-zA-Z\d]{32}$/.test(data.nonce ?? '') || !['SIGN', 'NONCE'].includes(data.type ?? '')) refuse('认证请求有误，请重试')
  return signature(data.type!, user.id, data.nonce!)
})

interface FaceRequest {
  orderNo?: string
  name?: string
  idNo?: string
  userId?: string
  nonce?: string
  sign?: string
}

const failed = (msg: string) => ({ code: '400', msg })

// A nonce or order number that was used before is refused, as it may be a replayed request
onExternal<FaceRequest>('POST api/server/getAdvFaceId', ({ data, db }) => {
  const { orderNo = '', name = '', idNo = '', userId = '', nonce = '', sign } = data
  if (sign !== signature('SIGN', userId, nonce)) return failed('签名错误')
  if (db.faceVerifications.some(one => one.orderNo === orderNo || one.nonce === nonce)) return failed('订单号重复')
  if (!orderNo || !name || !idNo) return failed('参数不全')
  const faceId = newId()
  db.faceVerifications.push({ faceId, orderNo, nonce, userId, name, idNo, passed: false, time: Date.now() })
  return { code: '0', msg: '请求成功', result: { faceId, orderNo } }
})

/** The result of a verification, reported by the simulated phone. */
onExternal<{ faceId?: string; passed?: boolean } & FaceRequest>('POST api/server/report', ({ data, db }) => {
  const { userId = '', nonce = '', sign } = data
  const verification = db.faceVerifications.find(one => one.faceId === data.faceId && one.userId === userId && one.nonce === nonce && one.orderNo === data.orderNo)
  if (!verification || sign !== signature('NONCE', userId, nonce)) return failed('签名错误')
  verification.passed = data.passed === true
  return { code: '0', msg: '请求成功' }
})
