import { protocol } from '../core/protocol'

const userInfo = 'id realname phone avatar userNum username recommendSwitch'
const login = `token userInfo ${userInfo} passwordStatus`
const outsideLogin = `${login} alipayName alipayAvatar`

protocol({
  'GET sys/sliderVerificationCode/RandomQuery': { answers: 'puzzle underlay' },
  // The body is the phone number itself
  'POST sms/BaiduSMS/sendMessage': { takes: 'text' },
  'GET sms/BaiduSMS/VerificationCodeComparison': { takes: 'phone code' },
  'POST sys/SMSLogin': { takes: 'phoneNumber smsmode', answers: login },
  'POST sys/login2': { takes: 'phone username password', answers: login },
  'GET sys/user/getUserByPhone': { takes: 'phone', answers: 'avatar' },
  'POST sys/user/register2': { takes: 'realname username password avatar birthday sex phone status userAddress' },
  'GET sys/logout': {},
  'POST sysJpush/sysJpushManagement/removeToAdd': { takes: 'createBy registrationId' },
  'GET marketingsubsidy/sysCouponReceiver/userIsReceiveCoupon': {},

  'GET wechat/miniProgram/getWxAccessToken': { takes: 'code' },
  'GET sys/user/getUserByWxOpenId': { takes: 'wxOpenId' },
  'POST sys/wxLogin': { takes: 'phoneNumber phoneCode openId nickName headImgUrl unionId', answers: outsideLogin },
  'POST sys/alipay/notify': { takes: 'code', answers: 'openId nickName avatar province city gender' },
  'GET sys/user/determinePhoneByOpenId': { takes: 'openId' },
  'POST sys/zfbLogin': { takes: 'phoneNumber phoneCode openId province city gender alipayName alipayAvatar', answers: outsideLogin },
  'POST sys/bindingVerification': { takes: 'openId wxOpenId phoneNumber' },
  'POST sys/user/editAliPayBinding': { takes: 'username openId aliPayName alipayAvatar' },
})
