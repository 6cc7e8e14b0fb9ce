import { config } from '@/config'
import { post } from '@/utils/operation'
import { fetchJson } from '@/utils/request'
import { simulate } from './phone'

/** Data about the phone that the verification service asks for. */
export const faceMetaInfo = () => JSON.stringify({ app: 'qinglonghe', agent: navigator.userAgent })

const report = post<unknown, { certifyId: string; passed: boolean }>('cloud/facialRecognition/report')

const lookIntoCamera = (about: unknown) =>
  simulate('face', [about], '人脸识别：请正对摄像头', { 识别通过: 'pass', 识别失败: 'fail' })

/** Starts a face check that the service has prepared under this id. */
export async function verifyFace(certifyId: string): Promise<'pass' | 'fail'> {
  const outcome = await lookIntoCamera(certifyId)
  await report({ certifyId, passed: outcome === 'pass' })
  return outcome
}

/** Parameters of the face verification service. */
export interface FaceVerification {
  userId: string
  nonce: string
  sign: string
  appId: string
  orderNo: string
  apiVersion: string
  faceType: string
  compareType: string
  /** id of the name and identity number that the face is compared with */
  faceId: string
  sdkConfig: Record<string, string | boolean>
}

/** Opens the screens of the face verification service. */
export async function startFaceVerification(parameters: FaceVerification): Promise<{ res: { success: boolean } }> {
  const outcome = await lookIntoCamera(parameters)
  const { userId, nonce, sign, orderNo, faceId } = parameters
  const seen = { userId, nonce, sign, orderNo, faceId, passed: outcome === 'pass' }
  // The server asks the service for the result, so a result that the service didn't get doesn't count
  const isReceived = await fetchJson<{ code: string }>(`${config.faceURL}/api/server/report`, seen).then(({ code }) => code === '0', () => false)
  return { res: { success: seen.passed && isReceived } }
}
