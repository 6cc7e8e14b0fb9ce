import { getSign } from '@/api/interaction'
import { config } from '@/config'
import { fromShell } from '@/device/shell'
import { fetchJson } from '@/utils/request'

const apiVersion = '1.0.0'

/** Random hexadecimal digits. */
const randomText = (length: number) =>
  [...crypto.getRandomValues(new Uint8Array(length / 2))].map(byte => byte.toString(16).padStart(2, '0')).join('')

/** Registers the person at the face-verification service. This isn't the app server, so it gets no login token. */
async function requestFaceId(person: object): Promise<string | undefined> {
  try {
    const { result } = await fetchJson<{ result: { faceId?: string } }>(`${config.faceURL}/api/server/getAdvFaceId`, person)
    return result?.faceId
  } catch {
    return undefined
  }
}

/** Opens the camera and lets the face-verification service compare the user with the holder of the identity card. */
export async function checkFace({ userId, name, cardNumber }: { userId: string; name: string; cardNumber: string }): Promise<'passed' | 'failed' | 'unavailable'> {
  const startFaceVerification = fromShell('startFaceVerification')
  // New for each verification, so that nobody can reuse the requests of an earlier one
  const nonce = randomText(32)
  const orderNo = randomText(24)
  const appId = config.faceAppId

  const faceId = await requestFaceId({
    webankAppId: appId,
    orderNo,
    name,
    idNo: cardNumber,
    userId,
    sourcePhotoStr: '',
    sourcePhotoType: '',
    version: apiVersion,
    nonce,
    sign: await getSign({ nonce, type: 'SIGN' }),
  })
  if (!faceId) return 'unavailable'

  const passed = await startFaceVerification({
    userId,
    nonce,
    sign: await getSign({ nonce, type: 'NONCE' }),
    appId,
    orderNo,
    apiVersion,
    faceType: '1',
    compareType: '0',
    faceId,
    sdkConfig: {
      showSuccessPage: true,
      showFailurePage: true,
      recordVideo: true,
      playVoice: true,
      detectCloseEyes: true,
      theme: '1',
      isEnableLog: true,
      windowLevel: '1',
      manualCookie: true,
    },
  })
  return passed ? 'passed' : 'failed'
}
