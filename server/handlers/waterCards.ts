import { noCard, type Recharge, RechargeState, type WaterCard } from '../../src/domain/waterCard'
import { on, onPublic, paged, refuse } from '../core/on'
import { newId, stamp, type Database } from '../core/database'
import { channelFlags, receiveReport } from '../rules/payments'
import { cardBalance, cardOf, isSum, ownRecharge, paidRecharges } from '../rules/waterCards'
import { isPaid, type StoredRecharge } from '../seed/waterCards'

const recharges = 'irrigation/waterCardRechargeOrder'

onPublic('GET irrigation/waterCardManagement/queryByUserId', ({ user, db }): WaterCard => {
  const card = user && cardOf(db, user.id)
  return card ? { cardNum: card.cardNum, areaKey: card.areaKey, balance: cardBalance(db, card.cardNum).toFixed(2) } : {}
})

on('GET payMerchantManagement/payMerchantManagement/queryIsEnterByAreaKey', ({ data, db }) =>
  channelFlags(db.irrigationAreas.find(one => one.areaKey === data.areaKey)?.channels))

/** Checks the recharge before the user pays. */
on(`POST ${recharges}/add`, ({ data, user, db }) => {
  const { money, adminCard = '', cziphone } = data
  const owner = cziphone ? db.users.find(one => one.phone === cziphone) : user
  const card = cardOf(db, owner?.id) ?? refuse(cziphone ? '这个手机号没有水卡，请核对' : noCard)
  if (!db.irrigationAreas.some(one => one.areaKey === adminCard)) refuse('没有这个区域号，请核对')
  if (!isSum(money)) refuse('请输入正确的充值金额')
  const recharge: StoredRecharge = {
    id: newId(), createBy: user.id, cardNum: card.cardNum, money: Number(money), adminCard, createTime: stamp(), orderStatus: RechargeState.underWay,
  }
  db.recharges.unshift(recharge)
  return recharge.id
})

on(`POST ${recharges}/PaymentCallback`, ({ data, user, db }) => {
  const recharge = ownRecharge(db, user, data.id)
  if (!isPaid(recharge)) receiveReport(db, user, 'WaterCard', recharge.id)
})

function toRecharge(db: Database) {
  const owners = new Map(db.waterCards.map(({ cardNum, userId }) => [cardNum, db.users.find(one => one.id === userId)]))
  return ({ id, cardNum, money, createTime, payWay, orderStatus, isPayout }: StoredRecharge): Recharge => {
    const { realname, username } = owners.get(cardNum) ?? { realname: isPayout ? '注销待退款' : '已注销用户', username: cardNum }
    return { id, money: money.toFixed(2), createTime, payWay, orderStatus, realname, username }
  }
}

// The water card of the logged-in user; the card number in the data is ignored
on(`GET ${recharges}/getBywaterCardNum`, ({ user, db }) =>
  paidRecharges(db, cardOf(db, user.id)?.cardNum ?? '').map(toRecharge(db)))

/** For the administrator of an area: its recharges of one day, below the money that has to be paid out. */
on(`GET ${recharges}/selectListByAdminCard`, ({ data, user, db }) => {
  const { areaKey } = db.irrigationAreas.find(one => one.admin === user.id) ?? refuse('只有区域管理员可以查看充值记录')
  const day = String(data.createTime ?? '').slice(0, 10)
  const own = db.recharges.filter(one => one.adminCard === areaKey)
  const found = [...own.filter(one => one.isPayout), ...own.filter(one => !one.isPayout && one.createTime.startsWith(day))]
  return paged(found, data).records.map(toRecharge(db))
})
