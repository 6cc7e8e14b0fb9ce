import type { BankCard } from '@/domain/bankCard'
import type { IdentityRecord, Recognition } from '@/domain/identity'
import type { SecuritySummary } from '@/domain/security'
import { get, getMany, onlyByTap, post, postText } from '@/utils/operation'
import { myRequest } from '@/utils/request'

export const AuthenticatedIdCard = post<Recognition>('sys/common/AuthenticatedIdCard')
export const CancellationJudgment = get('sys/user/CancellationJudgment')
export const ChangePasswordByOrdPassword = (data: { ordPassword: string; NewPassword: string }, options?: { silent: boolean }) =>
  myRequest({ url: 'sys/user/ChangePasswordByOrdPassword', method: 'PUT', data, ...options })
export const LogicalLogout = get<unknown, { userId: string }>('sys/user/LogicalLogout', onlyByTap)
export const addBank = post<unknown, BankCard>('userBankCard/sysUserBankCard/add')
export const addIdCard = post<unknown, IdentityRecord>('SysUserIdentity/sysUserIdentity/add')
// Unlike other DELETE requests this one sends JSON
export const deleteByUserId = () => myRequest({ url: 'userBankCard/sysUserBankCard/deleteByUserId', method: 'Delete' })
/** Returns the new token. */
export const editPhoneNumber = postText<{ phone: string; code: string }>('sys/user/editPhoneNumber', { otherwise: '' })
export const getAuthenticationInformation = get<SecuritySummary>('sys/user/getAuthenticationInformation')
export const getReasonByType = getMany<{ id: string; reason: string }>('UserFeedback/userCancellationFeedback/getReasonByType')
export const quersonAdd = post<unknown, { reason: string }>('UserFeedback/userCancellationFeedback/add')
export const queryByUserId = get<Partial<BankCard>>('userBankCard/sysUserBankCard/queryByUserId')
