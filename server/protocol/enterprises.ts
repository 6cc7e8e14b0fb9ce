import { protocol } from '../core/protocol'

const enterprise = `id companyId businessLicenseName enterpriseLogo numberFollowers createBy enterpriseType registeredAddress wechatContact
  telephoneContact businessLicense companyProfile establishmentDate tasksNumber registeredCapital registrationStatus legalRepresentative
  registrationAuthority businessLicenseCode`

protocol({
  'GET enterpriseinformation/enterpriseInformation/getEnterpriseById': { takes: 'id userId', answers: `FollowState enterpriseInformation ${enterprise}` },
  'GET enterpriseinformation/enterpriseInformation/queryById': { takes: 'id', answers: `${enterprise} businessTerm businessScope verificationStatus` },
  'GET hierarchicalsystem/hierarchicalSystem/list': { takes: 'gradeType', answers: 'gradeName levelBadge minimumRequirements maximumRequirements' },
  'GET hierarchicalsystem/hierarchicalSystem/queryGradeByCount': { takes: 'count gradeType', answers: 'gradeName' },
})
