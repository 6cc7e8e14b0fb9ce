// Pumps and irrigation runs. The meters and costs of a running pump are computed from its running time.
import { isOffline } from '../../src/domain/irrigationDevice'
import { multiply } from '../../src/domain/money'
import { RunState } from '../../src/domain/waterCard'
import { refuse } from '../core/on'
import { everyMinute, type Database } from '../core/database'
import type { StoredWell } from '../seed/irrigationDevices'
import type { StoredRun } from '../seed/waterCards'

/** What a running pump adds to the well's meters each second, and what it costs in yuan. */
const perSecond = { water: 2, electricity: 1, money: 0.05 }

const runningSeconds = ({ isUse, since }: StoredWell) => (isUse && since ? (Date.now() - since) / 1000 : 0)

export const readMeters = (well: StoredWell) => ({
  sumWater: well.sumWater + Math.round(perSecond.water * runningSeconds(well)),
  sumEle: well.sumEle + Math.round(perSecond.electricity * runningSeconds(well)),
})

export const startPump = (well: StoredWell) => void Object.assign(well, { isUse: 1, since: Date.now() })
export const stopPump = (well: StoredWell) => void Object.assign(well, readMeters(well), { isUse: 0, since: undefined })

export const wellOf = (db: Database, run: StoredRun) => db.irrigationDevices.find(one => one.id === run.wellId)!
/** The irrigation run for which the well's pump is running at the moment. */
export const runAt = (db: Database, well: StoredWell) => db.irrigationRuns.find(one => one.wellId === well.id && one.isPumping)

/** What a run has cost until now, in yuan. */
export const costOf = (db: Database, run: StoredRun) =>
  (run.isPumping ? Math.min(run.money, multiply(perSecond.money, runningSeconds(wellOf(db, run)))) : run.usageAmount)

/** Stops the pump of a run, but leaves the run open. */
function stopPumpOf(db: Database, run: StoredRun) {
  if (!run.isPumping) return
  const usageAmount = costOf(db, run)
  stopPump(wellOf(db, run))
  Object.assign(run, { usageAmount, isPumping: false })
}

/** Ends a run. Unused money stays on the water card. */
export function finishRun(db: Database, run: StoredRun) {
  stopPumpOf(db, run)
  run.status = RunState.finished
}

const isRunOpen = ({ status }: StoredRun) => status !== RunState.finished

/** Whether the pump of a run works or is about to start. A run stays open after that, but costs no more. */
export const isIrrigating = ({ status, isPumping }: StoredRun) => !status || Boolean(isPumping)

/** Refuses a well that is in use or offline. An earlier run that was left open there is finished. */
export function takeWell(db: Database, well: StoredWell) {
  const openRuns = db.irrigationRuns.filter(one => one.wellId === well.id && isRunOpen(one))
  if (isOffline(well)) refuse('设备离线，暂时不能灌溉')
  if (well.isUse || openRuns.some(one => !one.status)) refuse('这口机井正在使用，请稍后再试')
  for (const run of openRuns) finishRun(db, run)
}

/** How long the pump can run for the money of a run, in milliseconds. */
export const paidDuration = (run: StoredRun) => (run.money / perSecond.money) * 1000

/** Stops the pumps whose money is used up. */
export function stopPumpsWithoutMoney(db: Database) {
  for (const run of db.irrigationRuns) if (run.isPumping && costOf(db, run) >= run.money) stopPumpOf(db, run)
}
everyMinute(stopPumpsWithoutMoney)
