import { addUp } from '../../src/domain/money'
import { FeeState, type WellKeeper, type WellUse, type WellUser } from '../../src/domain/wellUse'
import { type Call, on, onPublic, refuse } from '../core/on'
import { stamp } from '../core/database'
import { wellOfKeeper, ownWell, runningUseAt } from '../rules/wellUses'
import type { StoredUse } from '../seed/wellUses'

const uses = 'irrigationUseRecordHydropower/irrigationUseRecordHydropower'

// The device password never leaves the server. The app gets `responsibleId` in its place, which opens the well only for this user
onPublic('GET responsible/irrigationResponsible/queryByPhone', ({ data, user, db }): WellKeeper | '' => {
  const found = user?.phone === data.phone && wellOfKeeper(db, user, data.snCode)
  if (!found) return ''
  const { responsibleId, password, electricityPrices, wellId } = found.keeper
  return { responsibleId, password: password && responsibleId, electricityPrices, isUse: runningUseAt(db.wellUses, wellId) ? 1 : 0 }
})

function durationOf(some: StoredUse[]) {
  const seconds = some.reduce((sum, { openTime, closureTime }) => sum + (Date.parse(closureTime) - Date.parse(openTime)) / 1000, 0)
  const [hours, minutes] = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60]
  if (hours) return `${hours}小时${minutes}分钟`
  return minutes ? `${minutes}分钟` : `${seconds}秒`
}

/** The finished uses of a well, only for the person responsible for it. */
function endedUses({ data, user, db }: Call<{ snCode?: string }>) {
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
  if (use.payFees === FeeState.due) Object.assign(use, { payFees: FeeState.paid, payFeesTime: stamp() })
})
