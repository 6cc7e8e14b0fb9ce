import { removedOnClosing } from '../core/closing'
import { seed } from '../core/village'

interface FaceVerification {
  faceId: string
  orderNo: string
  nonce: string
  userId: string
  name: string
  idNo: string
  passed: boolean
  time: number
}

declare module '../core/village' {
  interface Village {
    /** face verifications by their id: who is to be seen, and whether the phone has seen them */
    faceChecks: Map<string, { realName: string; idCard: string; passed: boolean }>
    /** what the face-verification service knows: who is to be seen, and whether a phone has seen them */
    faceVerifications: FaceVerification[]
  }
}

seed('faceChecks', () => new Map())

seed('faceVerifications', () => [])
removedOnClosing('faceVerifications', 'userId')
