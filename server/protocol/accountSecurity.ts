/*
 * Declares the requests with which a user changes a phone number or password, sets and checks
 * security questions, and closes an account. Each call gives a method and path, then the request's
 * field names in `takes` and the reply's in `answers`, separated by spaces. The module exports
 * nothing, so it has its effect just by being imported.
 */
import { protocol } from '../core/protocol'

// The answers to the questions are as secret as a password, so the server never sends them
const question = 'id problem'

protocol('GET sys/user/getAuthenticationInformation', { answers: 'person identity password Confidentiality bankCard alipay' })
protocol('POST sys/user/editPhoneNumber', { takes: 'phone code' })
protocol('PUT sys/user/changePassword', { takes: 'username password' })
protocol('PUT sys/user/ChangePasswordByOrdPassword', { takes: 'ordPassword NewPassword' })

protocol('GET SecurityManagement/userSecurity/getSystemIssues', {})
protocol('GET SecurityManagement/userSecurity/getSecurityDetails', { answers: question })
protocol('GET SecurityManagement/userSecurity/selectSecurityIssues', { takes: 'phone', answers: question })
// Expands to `id problem answer`; the replies above use `question` alone, without the third name.
protocol('POST SecurityManagement/userSecurity/addSecurity', { takes: `${question} answer` })
protocol('POST SecurityManagement/userSecurity/SecurityVerification', { takes: `${question} answer` })

protocol('GET sys/user/CancellationJudgment', {})
protocol('GET UserFeedback/userCancellationFeedback/getReasonByType', { answers: 'id reason' })
protocol('POST UserFeedback/userCancellationFeedback/add', { takes: 'reason' })
protocol('GET sys/user/LogicalLogout', { takes: 'userId' })
