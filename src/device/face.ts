import { post } from '@/utils/operation'
import { simulate } from './phone'

/** What the phone tells a verification service about itself. */
export const faceMetaInfo = () => JSON.stringify({ app: 'qinglonghe', agent: navigator.userAgent })

const report = post<unknown, { certifyId: string; passed: boolean }>('cloud/facialRecognition/report')

/** Lets the person look into the camera, for a verification that the service has opened under this id. */
export async function verifyFace(certifyId: string): Promise<'pass' | 'fail'> {
  const outcome = await simulate('face', [certifyId], '人脸识别：请正对摄像头', { 识别通过: 'pass', 识别失败: 'fail' })
  await report({ certifyId, passed: outcome === 'pass' })
  return outcome
}
