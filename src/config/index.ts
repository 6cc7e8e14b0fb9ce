/** Settings of a deployment. By default the app talks to the server that it was loaded from. All addresses stand here. */
const origin = location.origin

export const config = {
  /** the app server; operations and sockets hang below it */
  baseURL: `${origin}/`,
  /** the bucket of pictures and videos; stored paths begin with "/" */
  baseURL1: `${origin}/files`,
  /** the bucket of voice recordings */
  recordUrl: `${origin}/voices`,

  /** the map provider's web service and the app's key for it */
  amapURL: `${origin}/map/`,
  amapKey: '00000000000000000000000000000000',
  /** the key for searching places */
  placeSearchKey: '00000000000000000000000000000000',
  /** the pictures of which maps are made, in GCJ-02; `style` is road, satellite or dark */
  mapTiles: `${origin}/map/tiles/{style}/{z}/{x}/{y}`,

  /** warnings of heavy weather; the app server adds the account there and its secret */
  weatherWarningURL: `${origin}/weather-warning`,

  /** where shared links lead */
  shareHost: origin,
  /** the picture on a shared conversation's card */
  shareLogo: `${origin}/logo.svg`,
  /** opens the installed app from a web page */
  appScheme: 'qinglonghe',
  downloadPage: `${origin}/app/download`,

  /** our merchant number at WeChat Pay, and where the two payment services hear of a payment */
  weChatMerchantId: '1600000000',
  cashierURL: `${origin}/cashier/`,
  /** the app at Alipay, and at the instant-messaging service */
  alipayAppId: '2021000000000000',
  SDKAppID: 1400000000,

  /** the face-verification service, and the app's id there */
  faceURL: origin,
  faceAppId: 'QLHENONG',

  miniProgramId: 'gh_000000000000',
  /** the code with which the test page signs in to the mini-program */
  miniProgramCode: '',

  flagshipShop: { latitude: 35.230522, longitude: 115.502182, address: '山东省菏泽市牡丹区中华路青垄禾旗舰店', phone: '05300000000' },
  /** where the bank's agreements lie as web pages */
  agreementPages: `${origin}/agreements/`,
  activityPage: `${origin}/files/splash.svg`,

  /** this app, as it is installed; the code grows with every version */
  version: { name: '1.5.3', code: 153 },
  /** the service that publishes new versions, and the app's id there */
  releaseURL: `${origin}/releases/`,
  releaseAppId: 'qinglonghe',

  servicePhone: '4000000000',
  /** the customer service's account, with which people chat */
  serviceUserId: '1600000000000000009',
  /** an article that nobody comments on, such as a notice of the platform */
  noticeArticleId: '5f2c8e0b7d9a41f6b3e4a1c7d8025e96',
  /** the language model behind the assistant, as it is filed with the authorities */
  algorithm: { model: '穗灵儿农业大模型', name: '穗灵儿农事问答生成合成算法', number: '371702000000240010017' },

  push: { channelId: 'qinglonghe', channelDescription: '订单、消息和灌溉提醒' },

  /** a simulated phone answers where the browser lacks a capability */
  simulatedPhone: true,
}
