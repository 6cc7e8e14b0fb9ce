import { config } from '@/config'
import { post } from '@/utils/operation'
import { fetchJson } from '@/utils/request'
import { simulate } from './phone'

/** What the phone tells a verification service about itself. */
export const faceMetaInfo = () => JSON.stringify({ app: 'qinglonghe', agent: navigator.userAgent })

const report = post<unknown, { certifyId: string; passed: boolean }>('cloud/facialRecognition/report')

const lookIntoCamera = (about: unknown) =>
  simulate('face', [about], '人脸识别：请正对摄像头', { 识别通过: 'pass', 识别失败: 'fail' })

/** Lets the person look into the camera, for a verification that the service has opened under this id. */
export async function verifyFace(certifyId: string): Promise<'pass' | 'fail'> {
  const outcome = await lookIntoCamera(certifyId)
  await report({ certifyId, passed: outcome === 'pass' })
  return outcome
}

/** With what the face-verification service starts its own screens. */
export interface FaceVerification {
  userId: string
  nonce: string
  sign: string
  appId: string
  orderNo: string
  apiVersion: string
  faceType: string
  compareType: string
  /** stands for the name and number that the face is compared with */
  faceId: string
  sdkConfig: Record<string, string | boolean>
}

/** Shows the screens of the face-verification service and says whether the person has passed. */
export async function startFaceVerification(parameters: FaceVerification): Promise<{ res: { success: boolean } }> {
  const outcome = await lookIntoCamera(parameters)
  const { userId, nonce, sign, orderNo, faceId } = parameters
  const seen = { userId, nonce, sign, orderNo, faceId, passed: outcome === 'pass' }
  // The service's word counts on the server, so a pass that it did not take is none
  const taken = await fetchJson<{ code: string }>(`${config.faceURL}/api/server/report`, seen).then(({ code }) => code === '0', () => false)
  return { res: { success: seen.passed && taken } }
}
