import { protocol } from '../core/protocol'

// The answers to the questions are as secret as a password, so the server never sends them
const question = 'id problem'

protocol({
  'GET sys/user/getAuthenticationInformation': { answers: 'person identity password Confidentiality bankCard alipay' },
  'POST sys/user/editPhoneNumber': { takes: 'phone code' },
  'PUT sys/user/changePassword': { takes: 'username password' },
  'PUT sys/user/ChangePasswordByOrdPassword': { takes: 'ordPassword NewPassword' },

  'GET SecurityManagement/userSecurity/getSystemIssues': {},
  'GET SecurityManagement/userSecurity/getSecurityDetails': { answers: question },
  'GET SecurityManagement/userSecurity/selectSecurityIssues': { takes: 'phone', answers: question },
  'POST SecurityManagement/userSecurity/addSecurity': { takes: `${question} answer` },
  'POST SecurityManagement/userSecurity/SecurityVerification': { takes: `${question} answer` },

  'GET sys/user/CancellationJudgment': {},
  'GET UserFeedback/userCancellationFeedback/getReasonByType': { answers: 'id reason type userId' },
  'POST UserFeedback/userCancellationFeedback/add': { takes: 'reason' },
  'GET sys/user/LogicalLogout': { takes: 'userId' },
})
