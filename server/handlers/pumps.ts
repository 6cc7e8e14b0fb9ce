import { addUp } from '../../src/domain/money'
import { type IrrigationRun, noCard, RunState } from '../../src/domain/waterCard'
import { type Call, on, refuse } from '../core/on'
import { after, newId, stamp, type Database } from '../core/database'
import { costOf, stopPumpsWithoutMoney, finishRun, isIrrigating, paidDuration, runAt, startPump, takeWell, wellOf } from '../rules/pumps'
import { cardBalance, cardOf, isSum } from '../rules/waterCards'
import { switchAsKeeper } from '../rules/wellUses'
import type { StoredWell } from '../seed/irrigationDevices'
import type { StoredRun } from '../seed/waterCards'

/** in milliseconds: a pump starts after `startDelay`; a stuck one is given up after `giveUpDelay` */
const [startDelay, giveUpDelay] = [2500, 12_000]

function openPump({ data, user, db }: Call<{ preDepositAmount?: string }>, well: StoredWell) {
  const { cardNum } = cardOf(db, user.id) ?? refuse(noCard)
  if (!isSum(data.preDepositAmount)) refuse('请输入正确的预存金额')

  const money = Number(data.preDepositAmount)
  const reserved = addUp(...db.irrigationRuns.filter(one => one.cardNum === cardNum && isIrrigating(one)).map(one => one.money))
  const free = addUp(cardBalance(db, cardNum), -reserved)
  if (money > free) refuse(reserved ? `正在进行的灌溉已预存${reserved}元，最多还可预存${free}元` : `余额不足，最多可预存${free}元`)

  takeWell(db, well)
  const run: StoredRun = { id: newId(), cardNum, wellId: well.id, createTime: stamp(), money, usageAmount: 0 }
  db.irrigationRuns.unshift(run)
  after(well.isStuck ? giveUpDelay : startDelay, () => {
    if (!db.irrigationRuns.includes(run)) return
    if (well.isStuck) return void db.irrigationRuns.splice(db.irrigationRuns.indexOf(run), 1)
    startPump(well)
    Object.assign(run, { status: RunState.running, isPumping: true })
    after(paidDuration(run), stopPumpsWithoutMoney)
  })
}

function closePump({ user, db }: Call, well: StoredWell) {
  const run = runAt(db, well)
  if (well.isUse && (!run || run.cardNum !== cardOf(db, user.id)?.cardNum)) refuse('这口机井正在为别人供水，您不能关闭')
  if (run) after(startDelay, () => finishRun(db, run))
}

// Used by holders of water cards, and (with `responsibleId`) by the person responsible for a well
on('POST irrigationUseRecordHydropower/irrigationUseRecordHydropower/remoteSwitchEquipment', call => {
  const { data, db } = call
  if (data.cmdCode !== 'OPEN_PUMP' && data.cmdCode !== 'CLOSE_PUMP') refuse('不支持的操作')
  if (data.responsibleId) return switchAsKeeper(call)
  const well = db.irrigationDevices.find(one => one.mcuId === String(data.mcuId)) ?? refuse('没有找到这台设备，请扫机井控制器上的码')
  if (data.cmdCode === 'OPEN_PUMP') openPump(call, well)
  else closePump(call, well)
})

function toRun(db: Database, run: StoredRun): IrrigationRun {
  const { mcuId, devSn, siteName } = wellOf(db, run)
  const cost = costOf(db, run)
  return {
    id: run.id, mcuId, devSn, siteName, createTime: run.createTime, status: run.status!, money: run.money.toFixed(2),
    ramainingBalance: addUp(run.money, -cost).toFixed(2), usageAmount: cost.toFixed(2),
  }
}

// The water card of the logged-in user; the card number in the data is ignored
on('GET irrigation/irrigationUseRecord/queryByWaterCardNum', ({ data, user, db }) => {
  const own = cardOf(db, user.id)?.cardNum
  return db.irrigationRuns.filter(one => one.cardNum === own && one.status === data.status).map(one => toRun(db, one))
})

on('PUT irrigation/irrigationUseRecord/closeOrder', ({ data, user, db }) => {
  const own = cardOf(db, user.id)?.cardNum
  const run = db.irrigationRuns.find(one => one.id === String(data.id) && one.cardNum === own) ?? refuse('没有找到这次灌溉')
  if (isIrrigating(run)) refuse('水泵还在运行，请先停止灌溉')
  finishRun(db, run)
})
