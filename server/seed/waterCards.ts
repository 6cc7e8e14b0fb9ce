import dayjs from 'dayjs'
import { PaidBy } from '../../src/domain/payChannel'
import { rechargeState, RechargeState, RunState } from '../../src/domain/waterCard'
import { daysAgo, newId, seed, stamp } from '../core/database'
import { villageArea } from './irrigationDevices'
import { people } from './users'

interface StoredCard {
  cardNum: string
  userId: string
  areaKey: string | null
}

/** Amounts are in yuan. */
export interface StoredRecharge {
  id: string
  /** id of the user who pays, also for other users' cards */
  createBy: string
  cardNum: string
  money: number
  adminCard: string
  createTime: string
  payWay?: PaidBy
  orderStatus: RechargeState | null
  /** not a recharge, but what was left on the card of a closed account and has to be paid out */
  isPayout?: boolean
}

/** Irrigation that is paid with a water card. What the keeper of a well starts is a `StoredUse`. */
export interface StoredRun {
  id: string
  cardNum: string
  wellId: string
  createTime: string
  money: number
  /** the cost, set when the pump stops */
  usageAmount: number
  /** undefined until the pump has started */
  status?: RunState
  isPumping?: boolean
}

declare module '../core/database' {
  interface Database {
    waterCards: StoredCard[]
    /** the newest first */
    recharges: StoredRecharge[]
    /** the newest first */
    irrigationRuns: StoredRun[]
  }
}

const usersWithoutCard = [people.newcomer.id, people.expert.id]

seed('waterCards', ({ users }) => users.filter(one => !usersWithoutCard.includes(one.id)).map(({ id, userNum }) => ({
  cardNum: `37170200${userNum}`, userId: id, areaKey: id === people.driver.id ? null : villageArea,
})))

export const isPaid = (recharge: StoredRecharge) => rechargeState(recharge) === RechargeState.paid

const newestFirst = <T extends { createTime: string }>(records: T[]) => records.sort((a, b) => b.createTime.localeCompare(a.createTime))

seed('recharges', ({ waterCards }) => {
  const { paid, underWay, failed } = RechargeState
  const { wechat, alipay, bankCard, cash } = PaidBy
  const recharge = (userId: string, money: number, createTime: string, payWay: PaidBy, orderStatus: RechargeState | null = paid): StoredRecharge =>
    ({ id: newId(), createBy: userId, cardNum: waterCards.find(one => one.userId === userId)!.cardNum, money, adminCard: villageArea, createTime, payWay, orderStatus })

  const { farmer, worker, driver, shopkeeper, operator, neighbour } = people
  const own = ([
    [farmer, 500, 40, wechat], [farmer, 200, 12, alipay], [farmer, 100, 25, bankCard], [farmer, 50, 60, cash],
    [worker, 100, 30, wechat], [driver, 300, 20, alipay], [shopkeeper, 200, 15, wechat], [operator, 100, 33, wechat], [neighbour, 1200, 9, alipay],
  ] as const).map(([who, money, days, payWay]) => recharge(who.id, money, daysAgo(days, 2), payWay))

  // Enough recharges for the administrator's list: three pages for today, two for yesterday
  const neighbours = waterCards.filter(one => one.userId.startsWith('16000000000000001'))
  const midnight = dayjs().startOf('day')
  const recent = [26, 14, 6, 3].flatMap((count, days) => Array.from({ length: count }, (_, index) => {
    const day = days ? 20 * 60 : dayjs().diff(midnight, 'minute', true)
    const time = stamp(midnight.subtract(days, 'day').add((day * (index + 1)) / (count + 1), 'minute'))
    const state = [paid, paid, null, paid, underWay, paid, paid, failed][index % 8]
    return recharge(neighbours[(index * 5 + days) % neighbours.length]!.userId, [200, 300, 100, 500, 1000, 200, 2000][index % 7]!, time,
      [wechat, alipay, wechat, alipay, bankCard, cash][index % 6]!, state)
  }))
  const before = neighbours.map(one => recharge(one.userId, 1000, daysAgo(5, 2), wechat))
  return newestFirst([...own, ...before, ...recent])
})

seed('irrigationRuns', ({ waterCards, irrigationDevices }) => {
  const run = (userId: string, well: number, money: number, usageAmount: number, days: number): StoredRun => ({
    id: newId(), cardNum: waterCards.find(one => one.userId === userId)!.cardNum, wellId: irrigationDevices[well]!.id,
    createTime: daysAgo(days, 3), money, usageAmount, status: RunState.finished,
  })
  const { farmer, worker, driver, shopkeeper, neighbour } = people
  const finished = ([
    [farmer, 0, 200, 200, 38], [farmer, 0, 160, 152.35, 27], [farmer, 1, 130, 124.75, 17], [farmer, 0, 100, 86.4, 8],
    [worker, 1, 100, 91.7, 22], [driver, 4, 50, 42, 14], [shopkeeper, 0, 80, 79.55, 11],
  ] as const).map(([who, well, money, cost, days]) => run(who.id, well, money, cost, days))

  // Runs that are under way when the server starts
  const busy: [string, number][] = [[neighbour.id, 1], ...waterCards.slice(-3).map(({ userId }, index): [string, number] => [userId, 20 + 45 * index])]
  const running = busy.map(([userId, index]) => {
    const well = irrigationDevices[index]!
    Object.assign(well, { online: 1, isUse: 1, since: Date.now() - 1_800_000 })
    return { ...run(userId, index, 800, 0, 0), createTime: stamp(well.since), status: RunState.running, isPumping: true }
  })
  return newestFirst([...finished, ...running])
})
