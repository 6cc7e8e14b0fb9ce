import { isOffline } from '../../src/domain/irrigationDevice'
import { multiply } from '../../src/domain/money'
import { RunState } from '../../src/domain/waterCard'
import { refuse } from '../core/on'
import { asTimePasses, type Village } from '../core/village'
import type { KeptWell } from '../seed/irrigationDevices'
import type { KeptRun } from '../seed/waterCards'

/** What a running pump adds to its well's meters each second, and takes from a card in yuan: 20 yuan last some minutes. */
const perSecond = { water: 2, electricity: 1, money: 0.05 }

const seconds = ({ isUse, since }: KeptWell) => (isUse && since ? (Date.now() - since) / 1000 : 0)

export const readMeters = (well: KeptWell) => ({
  sumWater: well.sumWater + Math.round(perSecond.water * seconds(well)),
  sumEle: well.sumEle + Math.round(perSecond.electricity * seconds(well)),
})

export const startPump = (well: KeptWell) => void Object.assign(well, { isUse: 1, since: Date.now() })
export const stopPump = (well: KeptWell) => void Object.assign(well, readMeters(well), { isUse: 0, since: undefined })

export const wellOf = (db: Village, run: KeptRun) => db.irrigationDevices.find(one => one.id === run.wellId)!
/** The run that a well's pump works for at this moment. */
export const runAt = (db: Village, well: KeptWell) => db.irrigationRuns.find(one => one.wellId === well.id && one.isPumping)

/** What a run has cost up to now. */
export const costOf = (db: Village, run: KeptRun) =>
  (run.isPumping ? Math.min(run.money, multiply(perSecond.money, seconds(wellOf(db, run)))) : run.usageAmount)

/** The pump of a run stands still, with its money used up or before; the run itself stays open. */
function endPumping(db: Village, run: KeptRun) {
  if (!run.isPumping) return
  const usageAmount = costOf(db, run)
  stopPump(wellOf(db, run))
  Object.assign(run, { usageAmount, isPumping: false })
}

/** What was not used stays on the card. */
export function finishRun(db: Village, run: KeptRun) {
  endPumping(db, run)
  run.status = RunState.finished
}

export const isOpen = ({ status }: KeptRun) => status !== RunState.finished

/** Frees a well for whoever irrigates next, or says why it is not free. A run that was left open there is over by now. */
export function takeWell(db: Village, well: KeptWell) {
  const left = db.irrigationRuns.filter(one => one.wellId === well.id && isOpen(one))
  if (isOffline(well)) refuse('设备离线，暂时不能灌溉')
  if (well.isUse || left.some(one => !one.status)) refuse('这口机井正在使用，请稍后再试')
  for (const run of left) finishRun(db, run)
}

/** how long an advance lasts, in milliseconds */
export const lasts = (run: KeptRun) => (run.money / perSecond.money) * 1000

/** Stops the pumps whose money is used up. */
export function endPaidPumping(db: Village) {
  for (const run of db.irrigationRuns) if (run.isPumping && costOf(db, run) >= run.money) endPumping(db, run)
}
asTimePasses(endPaidPumping)
