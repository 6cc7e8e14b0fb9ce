/*
 * Types identity checks: recognising scanned papers, storing and listing identities, and face
 * verification. Face verification has a fixed order, since getCertifyId supplies the certifyId
 * that getAuthResult and report both require.
 */
import type { IdentityRecord, Recognition, ScannedPapers, VerifiedIdentity } from '../identity'

declare module '../operation' {
  // certifyId is optional in the getCertifyId answer, so make sure it is there before moving on.
  // The two identity lists share their types and differ only in path, so the compiler will not
  // notice if one is used for the other.
  interface Operations {
    'POST sys/common/AuthenticatedIdCard': { takes: ScannedPapers; answers: Recognition }
    'POST SysUserIdentity/sysUserIdentity/add': { takes: IdentityRecord }
    'GET merchant/sysUserIdentity/queryByUserId': { takes: { userId: string } }
    'GET hierarchicalsystem/Tencent/getSign': { takes: { nonce: string; type: 'SIGN' | 'NONCE' }; answers: string }
    'GET jeecg-system/SysUserIdentity/sysUserIdentity/list': { takes: { userId: string }; answers: PageResult<VerifiedIdentity> }
    'GET SysUserIdentity/sysUserIdentity/list': { takes: { userId: string }; answers: PageResult<VerifiedIdentity> }
    'POST cloud/facialRecognition/getCertifyId': { takes: { realName: string; idCard: string; metaInfo?: string }; answers: { errcode: number; certifyId?: string } }
    'POST cloud/facialRecognition/report': { takes: { certifyId: string; passed: boolean } }
    'GET cloud/facialRecognition/getAuthResult': { takes: { certifyId: string }; answers: { errcode: number } }
  }
}
