/** Settings of a deployment. By default the app talks to the server that it was loaded from. All addresses stand here. */
const origin = location.origin
/** the folder with the files of this app, without "/" at the end */
const folder = new URL('.', location.href).href.slice(0, -1)

export const config = {
  /** address of the app server, for requests and WebSockets */
  baseURL: `${origin}/`,
  /** where pictures and videos are stored; stored paths begin with "/" */
  baseURL1: `${origin}/files`,
  /** where voice recordings are stored */
  recordUrl: `${origin}/voices`,

  /** the map service, and the app's key for it */
  amapURL: `${origin}/map/`,
  amapKey: '00000000000000000000000000000000',
  /** key for searching places */
  placeSearchKey: '00000000000000000000000000000000',
  /** map tiles in GCJ-02; `style` is road, satellite or dark */
  mapTiles: `${origin}/map/tiles/{style}/{z}/{x}/{y}`,

  /** weather warnings; the app server adds the account and password of that service */
  weatherWarningURL: `${origin}/weather-warning`,

  /** beginning of shared links */
  shareHost: folder,
  /** picture of the card for a shared conversation */
  shareLogo: `${folder}/logo.svg`,
  /** scheme of addresses that open the installed app */
  appScheme: 'qinglonghe',
  downloadPage: `${folder}/app/download`,

  /** our merchant number at WeChat Pay, and the address that the payment services notify */
  weChatMerchantId: '1600000000',
  cashierURL: `${origin}/cashier/`,
  /** the app's ids at Alipay and at the instant-messaging service */
  alipayAppId: '2021000000000000',
  SDKAppID: 1400000000,

  /** the face verification service, and the app's id there */
  faceURL: origin,
  faceAppId: 'QLHENONG',

  miniProgramId: 'gh_000000000000',
  /** with which the test page logs in to the mini program */
  miniProgramCode: '',

  flagshipShop: {
    latitude: 35.230522, longitude: 115.502182, address: '山东省菏泽市牡丹区中华路青垄禾旗舰店', phone: '05300000000', picture: `${origin}/files/places/shop.svg`,
  },
  /** web pages with the bank's agreements */
  agreementPages: `${origin}/agreements/`,
  activityPage: `${origin}/files/splash.svg`,

  /** version of this app; `code` increases with every version */
  version: { name: '1.5.3', code: 153 },
  /** the service that publishes new versions, and the app's id there */
  releaseURL: `${origin}/releases/`,
  releaseAppId: 'qinglonghe',

  servicePhone: '4000000000',
  /** user id of the customer service in the chat */
  serviceUserId: '1600000000000000009',
  /** an article without comments, such as a notice of the platform */
  noticeArticleId: '5f2c8e0b7d9a41f6b3e4a1c7d8025e96',
  /** the language model behind the assistant, as registered with the authorities */
  algorithm: { model: '穗灵儿农业大模型', name: '穗灵儿农事问答生成合成算法', number: '371702000000240010017' },

  push: { channelId: 'qinglonghe', channelDescription: '订单、消息和灌溉提醒' },

  /** answers where the browser lacks a feature of a phone */
  simulatedPhone: true,
}
