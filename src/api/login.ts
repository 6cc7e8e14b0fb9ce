import { asVisitor, get, getMany, getNumber, loginOptional, onlyByTap, post, postNumber, put, repeats } from '@/utils/operation'

export const SMSLogin = post('sys/SMSLogin')
export const SecurityVerification = post('SecurityManagement/userSecurity/SecurityVerification')
export const addSecurity = post('SecurityManagement/userSecurity/addSecurity')
export const bindingVerification = postNumber('sys/bindingVerification')
/** Registers a new user with a password. */
export const certified = post('sys/user/register2')
export const changePassword = put('sys/user/changePassword')
/** Checks an SMS code. A code is valid only once. */
export const codeComparison = get('sms/BaiduSMS/VerificationCodeComparison', onlyByTap)
export const editAliPayBinding = post('sys/user/editAliPayBinding')
export const editBasicInformation = post('sys/user/editBasicInformation')
/** Turns personal recommendations on or off. */
export const editByUserId = post('sys/sysUserPersonalization/editByUserId')
export const getSecurityDetails = getMany('SecurityManagement/userSecurity/getSecurityDetails')
export const getSystemIssues = getMany('SecurityManagement/userSecurity/getSystemIssues')
export { getUserById } from './user'
export const getUserByPhone = get('sys/user/getUserByPhone', asVisitor)
export const helpAndFeedback = post('feedback/helpAndFeedback/add')
export const logout = get('sys/logout', loginOptional)
/** 1: the Alipay account belongs to a user, 2: it doesn't */
export const openId = getNumber('sys/user/determinePhoneByOpenId')
/** The agreements of a category, not only the privacy policy. */
export const privacy = getMany('system_settings/systemSettings/list')
export const randomQuery = get('sys/sliderVerificationCode/RandomQuery')
export const selectSecurityIssues = getMany('SecurityManagement/userSecurity/selectSecurityIssues')
/** Sends a new SMS code each time, so it has no idempotency key. */
export const sendingMessage = post('sms/BaiduSMS/sendMessage', repeats)
/** Logs in with a password. */
export const sign = post('sys/login2')
export const userIsReceiveCoupon = get('marketingsubsidy/sysCouponReceiver/userIsReceiveCoupon')
export const wxLogin = post('sys/wxLogin')
export const zfbLogin = post('sys/zfbLogin')
/** Returns the Alipay account for a login code. Pays nothing. */
export const zhiFuBao = post('sys/alipay/notify')
