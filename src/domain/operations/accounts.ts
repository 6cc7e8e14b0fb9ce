import type { AlipayLogin, AlipayProfile, LoginReply, OutsideLoginReply, Registration, WechatLogin } from '../login'

declare module '../operation' {
  interface Operations {
    'GET sys/user/getUserByPhone': { takes: { phone: string | number }; answers: { avatar?: string } }
    'POST sys/SMSLogin': { takes: { phoneNumber: string; smsmode: string }; answers: LoginReply }
    'POST sys/bindingVerification': { takes: { openId?: string; wxOpenId?: string; phoneNumber: string }; answers: number }
    'POST sys/user/register2': { takes: Registration }
    'GET sms/BaiduSMS/VerificationCodeComparison': { takes: { phone: string; code: string } }
    'POST sys/user/editAliPayBinding': { takes: { username: string; openId: string; aliPayName: string; alipayAvatar: string } }
    'GET sys/logout': object
    'GET sys/user/determinePhoneByOpenId': { takes: { openId: string }; answers: number }
    'GET sys/sliderVerificationCode/RandomQuery': { answers: { puzzle: string; underlay: string } }
    'POST sms/BaiduSMS/sendMessage': { takes: string }
    'POST sys/login2': { takes: { phone?: string; username?: string; password: string }; answers: LoginReply | string }
    'GET marketingsubsidy/sysCouponReceiver/userIsReceiveCoupon': object
    'POST sys/wxLogin': { takes: WechatLogin; answers: OutsideLoginReply }
    'POST sys/zfbLogin': { takes: AlipayLogin; answers: OutsideLoginReply }
    'POST sys/alipay/notify': { takes: { code: string }; answers: AlipayProfile }
    'POST sysJpush/sysJpushManagement/removeToAdd': { takes: { createBy: string; registrationId: string } }
    'GET sys/user/getUserByWxOpenId': { takes: { wxOpenId: string }; answers: number }
    'GET wechat/miniProgram/getWxAccessToken': { takes: { code: string }; answers: string }
  }
}
