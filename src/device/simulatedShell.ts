import { config } from '@/config'
import { showToast } from '@/kit/toast'
import { post } from '@/utils/operation'
import { fetchJson } from '@/utils/request'
import { record, simulate } from './phone'
import type { Shell, Simulated } from './shell'

/* The shell of the simulated phone. It asks the user for the results, and reports them to the local server, which plays the services. */

async function pay(service: 'wxpay' | 'alipay', title: string, order: unknown): Promise<boolean | undefined> {
  const outcome = await simulate(service, [order], title, { 支付成功: 'success', 支付失败: 'fail', 取消支付: 'cancel' })
  if (outcome !== 'success') return false
  return fetchJson<{ paid: boolean }>(config.cashierURL + service, { order }).then(({ paid }) => paid, () => undefined)
}

const codeOf = (answer: string) => (answer === 'cancel' ? undefined : answer)

const hasPassed = async (about: unknown) =>
  (await simulate('face', [about], '人脸识别：请正对摄像头', { 识别通过: 'pass', 识别失败: 'fail' })) === 'pass'
const reportFace = post('cloud/facialRecognition/report')

export const simulatedShell: Pick<Shell, Simulated> = {
  payByWechat: order => pay('wxpay', '微信支付：请确认付款', order),
  payByAlipay: order => pay('alipay', '支付宝：请确认付款', order),

  loginByWechat: async () => codeOf(await simulate('wxlogin', [], '微信：允许“青垄禾”使用您的微信账号登录？', {
    '允许（微信号“有田”，已绑定手机号）': 'wx-youtian',
    '允许（微信号“麦田守望”，第一次登录）': 'wx-maitian',
    拒绝: 'cancel',
  })),
  loginByAlipay: async app => codeOf(await simulate('alipaylogin', [app], '支付宝：允许“青垄禾”使用您的支付宝账号登录？', {
    '允许（支付宝账号“桂芳”，已绑定手机号）': 'ali-guifang',
    '允许（支付宝账号“秋生”，第一次登录）': 'ali-qiusheng',
    拒绝: 'cancel',
  })),

  shareToWechat: (scene, page) => simulate(
    'wxshare', [scene, page], `微信：${scene === 'friend' ? '发送给朋友' : '分享到朋友圈'}“${'title' in page ? page.title : page.summary}”`,
    { 分享成功: 'success', 分享失败: 'fail' },
  ),
  openMiniProgram: async program =>
    (await simulate('miniprogram', [program], `微信小程序：${program.path}`, { 办理完成后返回: 'success', 直接返回: 'fail' })) === 'success',

  async verifyFace(certifyId) {
    const passed = await hasPassed(certifyId)
    await reportFace({ certifyId, passed })
    return passed
  },
  async startFaceVerification(parameters) {
    const { userId, nonce, sign, orderNo, faceId } = parameters
    const seen = { userId, nonce, sign, orderNo, faceId, passed: await hasPassed(parameters) }
    // The app server asks the service for the result, so a result that the service didn't get doesn't count
    const isReceived = await fetchJson<{ code: string }>(`${config.faceURL}/api/server/report`, seen).then(({ code }) => code === '0', () => false)
    return seen.passed && isReceived
  },

  async openMessagingChat(conversationID) {
    record('im', { switchConversation: conversationID, page: `/TUIKit/components/TUIChat/index?conversationID=${encodeURIComponent(conversationID)}` })
    showToast('模拟手机：打开即时通讯的聊天页面')
  },
}
