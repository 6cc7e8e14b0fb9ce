import { EnrolmentState } from '../../src/domain/enrolment'
import { HireState } from '../../src/domain/hireOrder'
import { SupplyOrderState } from '../../src/domain/supplyOrder'
import { type Call, on, refuse } from '../core/on'
import { newId, seed, stamp } from '../core/village'
import { closeWaysIn } from '../seed/accounts'

declare module '../core/village' {
  interface Village {
    /** why people left, in their words */
    cancellationFeedback: { id: string; reason: string; createBy: string; createTime: string }[]
  }
}

seed('cancellationFeedback', () => [])

/** Refuses while somebody waits for the person, or they for somebody. */
function checkNothingIsOpen({ user, db }: Pick<Call, 'user' | 'db'>) {
  const { unpaid, paid, arrived, done, refundAsked, afterSales } = HireState
  const hires = db.hireOrders.some(one =>
    [one.createBy, one.sellerId].includes(user.id) && [unpaid, paid, arrived, done, refundAsked, afterSales].includes(one.orderStatus))
  const purchases = db.supplyOrders.some(one =>
    one.createBy === user.id && [SupplyOrderState.paid, SupplyOrderState.shipped, SupplyOrderState.refundAsked].includes(one.agriculturalOrderStatus))
  const jobs = db.enrolments.some(one =>
    [one.createBy, one.workerNumber].includes(user.id) && one.workingCondition >= EnrolmentState.paid && one.workingCondition <= EnrolmentState.finished)
  if (hires || purchases || jobs) refuse('您还有未完成的订单，完成后才能注销账号')
}

on('GET sys/user/CancellationJudgment', checkNothingIsOpen)

on('GET UserFeedback/userCancellationFeedback/getReasonByType', () =>
  ['暂时用不到了', '附近没有合适的服务', '操作太复杂，不会用', '消息打扰太多', '想换一个手机号注册', '担心个人信息安全']
    .map((reason, index) => ({ id: String(index + 1), reason, type: 'Y', userId: '' })))

on<{ reason?: string }>('POST UserFeedback/userCancellationFeedback/add', ({ data, user, db }) => {
  db.cancellationFeedback.push({ id: newId(), reason: String(data.reason ?? ''), createBy: user.id, createTime: stamp() })
})

// It is the account of whoever asks, whatever id comes with the call
on('GET sys/user/LogicalLogout', ({ user, db }) => {
  checkNothingIsOpen({ user, db })
  closeWaysIn(user)
  db.unproved.delete(user.id)
  db.idCards.delete(user.id)
  db.identities = db.identities.filter(one => one.userId !== user.id)
  db.bankCards = db.bankCards.filter(one => one.userId !== user.id)
  for (const [phone, userId] of db.pushPhones) if (userId === user.id) db.pushPhones.delete(phone)
  db.users.splice(db.users.indexOf(user), 1)
})
