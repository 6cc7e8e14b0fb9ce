import { addUp, multiply } from '../../src/domain/money'
import type { WellKeeper, WellUse, WellUser } from '../../src/domain/wellUse'
import { type Call, on, onOpen, refuse } from '../core/on'
import { hashPassword, passwordMatches } from '../core/secret'
import { newId, stamp, type Village } from '../core/village'
import { readMeters, startPump, stopPump, takeWell } from '../rules/pumps'
import type { User } from '../seed/users'
import { type KeptUse, useAt } from '../seed/wellUses'

const uses = 'irrigationUseRecordHydropower/irrigationUseRecordHydropower'

/** The well of this number and the person's part in it; nothing for whoever is not responsible for it. */
function keptBy(db: Village, user: User | undefined, devSn: unknown) {
  const well = db.irrigationDevices.find(one => one.devSn === String(devSn))
  const keeper = well && db.wellKeepers.find(one => one.wellId === well.id && one.userId === user?.id)
  return keeper && { well, keeper }
}

const ownWell = (db: Village, user: User, devSn: unknown) => keptBy(db, user, devSn) ?? refuse('只有这口机井的负责人可以操作')

// The device password never leaves the server: once it is set, the record's own id opens the well in its place, to this person alone
onOpen('GET responsible/irrigationResponsible/queryByPhone', ({ data, user, db }): WellKeeper | '' => {
  const found = user?.phone === data.phone && keptBy(db, user, data.snCode)
  if (!found) return ''
  const { responsibleId, password, electricityPrices, wellId } = found.keeper
  return { responsibleId, password: password && responsibleId, electricityPrices, isUse: useAt(db.wellUses, wellId) ? 1 : 0 }
})

/** Runs the pump for a villager, on their name. */
export function switchAsKeeper({ data, user, db }: Call) {
  const { well, keeper } = ownWell(db, user, data.snCode)
  const password = String(data.password ?? '')
  if (keeper.password && password !== keeper.responsibleId && !passwordMatches(password, keeper.password)) refuse('设备密码不正确')
  const running = useAt(db.wellUses, well.id)

  if (data.cmdCode === 'CLOSE_PUMP') {
    if (!running) return
    stopPump(well)
    const electricity = addUp(well.sumEle / 100, -running.electricity)
    const water = addUp(well.sumWater / 100, -running.water)
    return void Object.assign(running, { closureTime: stamp(), electricity, water, totalPrice: multiply(electricity, running.electricityPrices) })
  }

  const userName = String(data.userName ?? '').trim()
  const electricityPrices = Number(data.electricityPrices)
  if (!password) refuse('请输入设备密码')
  if (!(electricityPrices > 0)) refuse('请输入正确的电费单价')
  if (!userName) refuse('请输入使用者姓名')
  takeWell(db, well)
  keeper.electricityPrices = String(data.electricityPrices)
  keeper.password ||= hashPassword(password)
  const { sumWater, sumEle } = readMeters(well)
  db.wellUses.unshift({
    id: newId(), wellId: well.id, userName, openTime: stamp(), closureTime: '', electricityPrices,
    // As the meters stand when it begins
    electricity: sumEle / 100, water: sumWater / 100, totalPrice: 0, payFees: 2,
  })
  startPump(well)
}

function durationOf(some: KeptUse[]) {
  const seconds = some.reduce((sum, { openTime, closureTime }) => sum + (Date.parse(closureTime) - Date.parse(openTime)) / 1000, 0)
  const [hours, minutes] = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60]
  if (hours) return `${hours}小时${minutes}分钟`
  return minutes ? `${minutes}分钟` : `${seconds}秒`
}

/** What has ended on a well, for whoever is responsible for it. */
function endedUses({ data, user, db }: Call) {
  const { well } = ownWell(db, user, data.snCode)
  return db.wellUses.filter(one => one.wellId === well.id && one.closureTime)
}

on(`GET ${uses}/queryBySnCode`, (call): WellUser[] => {
  const ended = endedUses(call)
  return [...new Set(ended.map(one => one.userName))].map(userName => {
    const own = ended.filter(one => one.userName === userName)
    const sum = (of: 'electricity' | 'water' | 'totalPrice') => addUp(...own.map(one => one[of]))
    return {
      userName, electricityPrices: own[0]!.electricityPrices, electricity: sum('electricity'), water: sum('water'), totalPrice: sum('totalPrice'), durationString: durationOf(own),
    }
  })
})

on(`GET ${uses}/queryBySnCodeUser`, (call): WellUse[] =>
  endedUses(call).filter(one => one.userName === String(call.data.userName)).map(one => ({ ...one, durationString: durationOf([one]) })))

on(`GET ${uses}/payFess`, ({ data, user, db }) => {
  const use = db.wellUses.find(one => one.id === String(data.id) && one.closureTime)
  if (!use || !db.wellKeepers.some(one => one.wellId === use.wellId && one.userId === user.id)) refuse('没有找到这条用水记录')
  if (use.payFees === 2) Object.assign(use, { payFees: 1, payFeesTime: stamp() })
})
