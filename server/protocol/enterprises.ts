/*
 * Declares the requests that read a company's profile and the grades with their requirements.
 * `enterprise` is the common part of both profile replies.
 */
import { protocol } from '../core/protocol'

const enterprise = `id companyId businessLicenseName enterpriseLogo numberFollowers createBy enterpriseType registeredAddress wechatContact
  telephoneContact businessLicense companyProfile establishmentDate tasksNumber registeredCapital registrationStatus legalRepresentative
  registrationAuthority businessLicenseCode`

// Puts `FollowState` and `enterpriseInformation` in front of the company's names, and takes
// `userId` besides the company's `id`.
protocol('GET enterpriseinformation/enterpriseInformation/getEnterpriseById', { takes: 'id userId', answers: `FollowState enterpriseInformation ${enterprise}` })
// Has three more names than `enterprise`, at the end, and no follow state.
protocol('GET enterpriseinformation/enterpriseInformation/queryById', { takes: 'id', answers: `${enterprise} businessTerm businessScope verificationStatus` })
protocol('GET hierarchicalsystem/hierarchicalSystem/list', { takes: 'gradeType', answers: 'gradeName levelBadge minimumRequirements maximumRequirements' })
protocol('GET hierarchicalsystem/hierarchicalSystem/queryGradeByCount', { takes: 'count gradeType', answers: 'gradeName' })
