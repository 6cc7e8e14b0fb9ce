import { onOpen, refuse } from '../core/on'
import { newId } from '../core/village'

onOpen<{ realName?: string; idCard?: string }>('POST cloud/facialRecognition/getCertifyId', ({ data, db }) => {
  if (!data.realName || !/^\d{17}[\dX]$/i.test(data.idCard ?? '')) return { errcode: 1 }
  const certifyId = newId()
  db.faceChecks.set(certifyId, { realName: data.realName, idCard: data.idCard!, passed: false })
  return { errcode: 0, certifyId }
})

/** The phone tells the service what its camera has seen. */
onOpen<{ certifyId: string; passed: boolean }>('POST cloud/facialRecognition/report', ({ data, db }) => {
  const check = db.faceChecks.get(data.certifyId) ?? refuse('认证已失效')
  check.passed = data.passed
})

onOpen<{ certifyId: string }>('GET cloud/facialRecognition/getAuthResult', ({ data, db }) => ({
  errcode: db.faceChecks.get(data.certifyId)?.passed ? 0 : 1,
}))
