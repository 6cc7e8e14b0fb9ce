import type { Taken } from '@/domain/operation'
import { get, getMany, onlyByTap, post, postText } from '@/utils/operation'
import { myRequest } from '@/utils/request'

/** Reads the texts in photos of identity cards, bank cards, driving licences and business licences. */
export const AuthenticatedIdCard = post('sys/common/AuthenticatedIdCard')
/** Fails with the reason if the user can't close the account yet. */
export const CancellationJudgment = get('sys/user/CancellationJudgment')
export const ChangePasswordByOrdPassword = (data: Taken<'PUT sys/user/ChangePasswordByOrdPassword'>, options?: { silent: boolean }) =>
  myRequest({ url: 'sys/user/ChangePasswordByOrdPassword', method: 'PUT', data, ...options })
/** Closes the user's account. */
export const LogicalLogout = get('sys/user/LogicalLogout', onlyByTap)
export const addBank = post('userBankCard/sysUserBankCard/add')
export const addIdCard = post('SysUserIdentity/sysUserIdentity/add')
// Unlike other DELETE requests this one sends JSON
export const deleteByUserId = () => myRequest({ url: 'userBankCard/sysUserBankCard/deleteByUserId', method: 'Delete' })
/** Returns the new token. */
export const editPhoneNumber = postText('sys/user/editPhoneNumber', { otherwise: '' })
export const getAuthenticationInformation = get('sys/user/getAuthenticationInformation')
export const getReasonByType = getMany('UserFeedback/userCancellationFeedback/getReasonByType')
/** Tells why the user closes the account. */
export const quersonAdd = post('UserFeedback/userCancellationFeedback/add')
/** The user's bank card. */
export const queryByUserId = get('userBankCard/sysUserBankCard/queryByUserId')
