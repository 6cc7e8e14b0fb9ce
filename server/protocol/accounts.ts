/*
 * Declares the requests for verification codes, login, registration and logout, and for linking
 * WeChat and Alipay accounts. The field lists build on each other: `userInfo` goes into `login`,
 * and `login` into `outsideLogin`. A name added to `userInfo` therefore reaches the replies of all
 * four login requests at once.
 */
import { protocol } from '../core/protocol'

const userInfo = 'id realname phone avatar userNum username recommendSwitch'
/**
 * `as const` keeps the exact text as the type. Without it, a template with a placeholder has the
 * type `string`, and the field names are lost to the compiler.
 */
const login = `token userInfo ${userInfo} passwordStatus` as const
/**
 * Twelve names: the ten of `login`, which include the seven of `userInfo`, and two for Alipay.
 */
const outsideLogin = `${login} alipayName alipayAvatar` as const

protocol('GET sys/sliderVerificationCode/RandomQuery', { answers: 'puzzle underlay' })
// The body is the phone number itself
protocol('POST sms/BaiduSMS/sendMessage', { takes: 'text' })
protocol('GET sms/BaiduSMS/VerificationCodeComparison', { takes: 'phone code' })
protocol('POST sys/SMSLogin', { takes: 'phoneNumber smsmode', answers: login })
protocol('POST sys/login2', { takes: 'phone username password', answers: login })
protocol('GET sys/user/getUserByPhone', { takes: 'phone', answers: 'avatar' })
protocol('POST sys/user/register2', { takes: 'realname username password avatar birthday sex phone status userAddress' })
protocol('GET sys/logout', {})
protocol('POST sysJpush/sysJpushManagement/removeToAdd', { takes: 'createBy registrationId' })
protocol('GET marketingsubsidy/sysCouponReceiver/userIsReceiveCoupon', {})

protocol('GET wechat/miniProgram/getWxAccessToken', { takes: 'code' })
protocol('GET sys/user/getUserByWxOpenId', { takes: 'wxOpenId' })
protocol('POST sys/wxLogin', { takes: 'phoneNumber phoneCode openId nickName headImgUrl unionId', answers: outsideLogin })
protocol('POST sys/alipay/notify', { takes: 'code', answers: 'openId nickName avatar province city gender' })
protocol('GET sys/user/determinePhoneByOpenId', { takes: 'openId' })
protocol('POST sys/zfbLogin', { takes: 'phoneNumber phoneCode openId province city gender alipayName alipayAvatar', answers: outsideLogin })
protocol('POST sys/bindingVerification', { takes: 'openId wxOpenId phoneNumber' })
protocol('POST sys/user/editAliPayBinding', { takes: 'username openId aliPayName alipayAvatar' })
