import { getSign } from '@/api/interaction'
import { config } from '@/config'
import { startFaceVerification } from '@/device/face'
import { fetchJson } from '@/utils/request'

const apiVersion = '1.0.0'

/** Hexadecimal digits, two for each byte of chance. */
const randomText = (length: number) =>
  [...crypto.getRandomValues(new Uint8Array(length / 2))].map(byte => byte.toString(16).padStart(2, '0')).join('')

/** Tells the service who is to be seen. It does not belong to the app server, and gets no login. */
async function askForFaceId(person: object): Promise<string | undefined> {
  try {
    const { result } = await fetchJson<{ result: { faceId?: string } }>(`${config.faceURL}/api/server/getAdvFaceId`, person)
    return result?.faceId
  } catch {
    return undefined
  }
}

/**
 * Lets the face-verification service compare the person before the camera with an identity card.
 * Answers whether they have passed, or nothing when the service did not take the case.
 */
export async function checkFace({ userId, name, cardNumber }: { userId: string; name: string; cardNumber: string }): Promise<boolean | undefined> {
  // Both belong to this one verification, so that nobody can use a step of an earlier one again
  const nonce = randomText(32)
  const orderNo = randomText(24)
  const appId = config.faceAppId

  const faceId = await askForFaceId({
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
  if (!faceId) return undefined

  const { res } = await startFaceVerification({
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
  return res.success
}
