// Irrigation without a water card: the user who is responsible for a well runs its pump for a villager.
import { addUp, multiply } from '../../src/domain/money'
import { FeeState, type KeeperCommand } from '../../src/domain/wellUse'
import type { Received } from '../core/data'
import { type Call, refuse } from '../core/on'
import { hashPassword, passwordMatches } from '../core/secret'
import { newId, stamp, type Database } from '../core/database'
import type { User } from '../seed/users'
import type { StoredUse } from '../seed/wellUses'
import { readMeters, startPump, stopPump, takeWell } from './pumps'

/** The use that is running at a well at the moment. */
export const runningUseAt = (uses: StoredUse[], wellId: string) => uses.find(one => one.wellId === wellId && !one.closureTime)

/** A well by its number, if the user is responsible for it. */
export function wellOfKeeper(db: Database, user: User | undefined, devSn: unknown) {
  const well = db.irrigationDevices.find(one => one.devSn === String(devSn))
  const keeper = well && db.wellKeepers.find(one => one.wellId === well.id && one.userId === user?.id)
  return keeper && { well, keeper }
}

export const ownWell = (db: Database, user: User, devSn: unknown) => wellOfKeeper(db, user, devSn) ?? refuse('只有这口机井的负责人可以操作')

/** Starts or stops the pump of the user's own well. The use is recorded under the villager's name. */
export function switchAsKeeper({ data, user, db }: Call<Received<KeeperCommand>>) {
  const { well, keeper } = ownWell(db, user, data.snCode)
  // The app never gets the stored password, so it sends the keeper's id in its place
  const password = String(data.password ?? '')
  if (keeper.password && password !== keeper.responsibleId && !passwordMatches(password, keeper.password)) refuse('设备密码不正确')
  const running = runningUseAt(db.wellUses, well.id)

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
    // While the pump runs, these fields hold the meter readings at the start
    electricity: sumEle / 100, water: sumWater / 100, totalPrice: 0, payFees: FeeState.due,
  })
  startPump(well)
}
