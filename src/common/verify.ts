/*
 * Checks a person's face in three steps that depend on each other: the server issues a
 * `certifyId`, the app shell runs the face check with it, and the server then gives the result for
 * that same id.
 */
import { fromShell, shell } from '@/device/shell'
import { showToast } from '@/kit'
import { get, post } from '@/utils/operation'

const openVerification = post('cloud/facialRecognition/getCertifyId')
const verificationResult = get('cloud/facialRecognition/getAuthResult')

/** Compares the user's face with a name and identity number. Throws `{ code, msg }` if it doesn't match. */
export async function cloudVerifyFunction({ realName, idCard }: { realName: string; idCard: string }) {
  const verifyFace = fromShell('verifyFace')
  const { errcode, certifyId } = await openVerification({ realName, idCard, metaInfo: shell.faceMetaInfo?.() })
  if (errcode !== 0 || !certifyId) throw { code: 500, msg: '获取certifyid失败，请联系管理员处理!' }
  // A falsy answer stops here with its own code, 10013, so the server is asked for a result only
  // after the shell reports success.
  if (!await verifyFace(certifyId)) {
    showToast('认证失败')
    throw { code: 10013, msg: '人脸识别未通过' }
  }
  const result = await verificationResult({ certifyId })
  if (result.errcode !== 0) throw { code: 500, msg: '获取认证信息失败，请联系管理员处理!' }
  return result
}
