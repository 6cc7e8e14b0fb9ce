import type { Feedback } from '@/domain/feedback'
import type { AlipayProfile, LoginReply } from '@/domain/login'
import type { SecurityAnswer, SecurityQuestion } from '@/domain/security'
import type { UserRecord } from '@/domain/user'
import { asVisitor, get, getMany, getNumber, loginOptional, onlyByTap, post, postNumber, put, repeats } from '@/utils/operation'

export const SMSLogin = post<LoginReply, { phoneNumber: string; smsmode: string }>('sys/SMSLogin')
export const SecurityVerification = post<string, SecurityAnswer[]>('SecurityManagement/userSecurity/SecurityVerification')
export const addSecurity = post<unknown, SecurityAnswer[]>('SecurityManagement/userSecurity/addSecurity')
export const bindingVerification = postNumber<number, { openId?: string; wxOpenId?: string; phoneNumber: string }>('sys/bindingVerification')
export const certified = post('sys/user/register2')
export const changePassword = put<unknown, { username: string; password: string }>('sys/user/changePassword')
/** Checks an SMS code. A code is valid only once. */
export const codeComparison = get<unknown, { phone: string; code: string }>('sms/BaiduSMS/VerificationCodeComparison', onlyByTap)
export const editAliPayBinding = post<unknown, { username: string; openId: string; aliPayName: string; alipayAvatar: string }>('sys/user/editAliPayBinding')
export const editBasicInformation = post<unknown, Required<Omit<UserRecord, 'inviteCode'>> & { id: string }>('sys/user/editBasicInformation')
export const editByUserId = post<unknown, { userId: string; recommendSwitch: 'Y' | 'N' }>('sys/sysUserPersonalization/editByUserId')
export const getSecurityDetails = getMany<SecurityQuestion>('SecurityManagement/userSecurity/getSecurityDetails')
export const getSystemIssues = getMany<string>('SecurityManagement/userSecurity/getSystemIssues')
export { getUserById } from './user'
export const getUserByPhone = get<{ avatar?: string }, { phone: string }>('sys/user/getUserByPhone', asVisitor)
export const helpAndFeedback = post<unknown, Feedback>('feedback/helpAndFeedback/add')
export const logout = get('sys/logout', loginOptional)
/** 1: the Alipay account belongs to a user, 2: it doesn't */
export const openId = getNumber<number, { openId: string }>('sys/user/determinePhoneByOpenId')
export const privacy = getMany<{ content: string }>('system_settings/systemSettings/list')
export const randomQuery = get<{ puzzle: string; underlay: string }>('sys/sliderVerificationCode/RandomQuery')
export const selectSecurityIssues = getMany<SecurityQuestion, { phone: string }>('SecurityManagement/userSecurity/selectSecurityIssues')
/** Sends a new SMS code each time, so it has no idempotency key. */
export const sendingMessage = post<unknown, string>('sms/BaiduSMS/sendMessage', repeats)
export const sign = post<LoginReply | string, { phone?: string; username?: string; password: string }>('sys/login2')
export const userIsReceiveCoupon = get('marketingsubsidy/sysCouponReceiver/userIsReceiveCoupon')
export const wxLogin = post<LoginReply>('sys/wxLogin')
export const zfbLogin = post<LoginReply>('sys/zfbLogin')
export const zhiFuBao = post<AlipayProfile, { code: string }>('sys/alipay/notify')
