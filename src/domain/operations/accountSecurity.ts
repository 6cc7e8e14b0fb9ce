import type { SecurityAnswer, SecurityQuestion, SecuritySummary } from '../security'

declare module '../operation' {
  interface Operations {
    'GET sys/user/CancellationJudgment': object
    'GET sys/user/LogicalLogout': { takes: { userId: string } }
    'POST sys/user/editPhoneNumber': { takes: { phone: string; code: string }; answers: string }
    'GET sys/user/getAuthenticationInformation': { answers: SecuritySummary }
    'GET UserFeedback/userCancellationFeedback/getReasonByType': { answers: { id: string; reason: string }[] }
    'POST UserFeedback/userCancellationFeedback/add': { takes: { reason: string } }
    'POST SecurityManagement/userSecurity/SecurityVerification': { takes: SecurityAnswer[]; answers: string }
    'POST SecurityManagement/userSecurity/addSecurity': { takes: SecurityAnswer[] }
    'PUT sys/user/changePassword': { takes: { username: string; password: string } }
    'GET SecurityManagement/userSecurity/getSecurityDetails': { answers: SecurityQuestion[] }
    'GET SecurityManagement/userSecurity/getSystemIssues': { answers: string[] }
    'GET SecurityManagement/userSecurity/selectSecurityIssues': { takes: { phone: string }; answers: SecurityQuestion[] }
    'PUT sys/user/ChangePasswordByOrdPassword': { takes: { ordPassword: string; NewPassword: string } }
  }
}
