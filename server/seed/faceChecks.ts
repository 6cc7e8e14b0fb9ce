import { deletedWithAccount } from '../core/closing'
import { seed } from '../core/database'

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

declare module '../core/database' {
  interface Database {
    /** id of a face check → whose face is expected, and whether the phone has recognised it */
    faceChecks: Map<string, { realName: string; idCard: string; passed: boolean }>
    /** verifications at the outside face-verification service */
    faceVerifications: FaceVerification[]
  }
}

seed('faceChecks', () => new Map())

seed('faceVerifications', () => [])
deletedWithAccount('faceVerifications', 'userId')
