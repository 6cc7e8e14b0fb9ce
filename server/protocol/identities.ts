/*
 * Declares the requests for identity papers: storing and listing them, reading photos of cards and
 * licences, and checking a face. The face check runs over three requests, which `certifyId` ties
 * together: the first answers it, and the other two take it.
 */
import { protocol } from '../core/protocol'

/**
 * Shared by adding and by both lists; adding takes five more names, which the lists don't return.
 */
const identity = 'name cardNumber cardFront cardOpposite validPeriod address'

protocol('POST SysUserIdentity/sysUserIdentity/add', { takes: `${identity} signIssuOrganization sex nation birthDate userId` })
protocol('GET SysUserIdentity/sysUserIdentity/list', { takes: 'userId', answers: identity })
// The same request as the one above under a longer path, with equal fields; keep the two alike.
protocol('GET jeecg-system/SysUserIdentity/sysUserIdentity/list', { takes: 'userId', answers: identity })
protocol('GET merchant/sysUserIdentity/queryByUserId', { takes: 'userId' })

// Each line of the reply begins with the name of a document, followed by the names that belong to
// it. The last document has none.
protocol('POST sys/common/AuthenticatedIdCard', {
  takes: 'frontIDCardPath oppositeIDCardPath BankCard businessLicense frontDriversLicense backDriversLicense',
  answers: `frontIDCard name sex nation birthDate address cardNumber
    oppositeIDCard signIssuOrganization releaseTime validPeriod
    BankCard bank_name bank_card_number valid_date bank_card_type
    businessLicense businessLicenseName businessLicenseCode registeredAddress businessScope
    frontDriversLicense gender nationality idNumber vehicleModel issueUnit dateBirth endTime
    backDriversLicense`,
})

protocol('GET hierarchicalsystem/Tencent/getSign', { takes: 'nonce type' })
protocol('POST cloud/facialRecognition/getCertifyId', { takes: 'realName idCard metaInfo', answers: 'errcode certifyId' })
// Sent by the simulated phone, in place of the face service
protocol('POST cloud/facialRecognition/report', { takes: 'certifyId passed' })
protocol('GET cloud/facialRecognition/getAuthResult', { takes: 'certifyId', answers: 'errcode' })
