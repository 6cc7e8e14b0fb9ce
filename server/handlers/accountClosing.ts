/*
 * Answers the requests around closing an account: the check, the reasons to choose from, the
 * feedback and the closing itself, which repeats the check and afterwards texts the user about
 * money left on a water card.
 */
import { closeAccount } from '../core/closing'
import { on } from '../core/on'
import { newId, stamp } from '../core/database'
import { checkClosing } from '../rules/accountClosing'
import { sendSms } from '../rules/sms'

on('GET sys/user/CancellationJudgment', checkClosing)

on('GET UserFeedback/userCancellationFeedback/getReasonByType', () =>
  ['暂时用不到了', '附近没有合适的服务', '操作太复杂，不会用', '消息打扰太多', '想换一个手机号注册', '担心个人信息安全']
    .map((reason, index) => ({ id: String(index + 1), reason, type: 'Y', userId: '' })))

on('POST UserFeedback/userCancellationFeedback/add', ({ data, user, db }) => {
  db.cancellationFeedback.push({ id: newId(), reason: String(data.reason ?? ''), createBy: user.id, createTime: stamp() })
})

// Closes the account of the logged-in user; the id in the data is ignored
on('GET sys/user/LogicalLogout', call => {
  const { user, db } = call
  // The result is ignored, so only an error thrown here keeps the account from being closed.
  checkClosing(call)
  closeAccount(user)
  const payout = db.recharges.find(one => one.isPayout && one.createBy === user.id)
  if (payout) sendSms(user.phone, `【青垄禾】您的账号已注销。水卡${payout.cardNum}里还有${payout.money.toFixed(2)}元，请凭这条短信找区域管理员领取。`)
})
