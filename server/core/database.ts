import { randomInt } from 'node:crypto'
import dayjs from 'dayjs'
import { logErrors } from './logErrors'

// All times are in China's time zone, wherever the server runs
process.env.TZ = 'Asia/Shanghai'

/**
 * The server's data, all in memory. Each seed file adds its collection to this interface and fills it with `seed`.
 */
export interface Database {
  /** login token → id of the user who holds it */
  tokens: Map<string, string>
}

/** Names of the collections that are lists of records with the field `F`. */
export type Lists<F extends string> = { [K in keyof Database]: Database[K] extends Record<F, string>[] ? K : never }[keyof Database]

type Builder<K extends keyof Database> = (database: Database) => Database[K]

const builders = new Map<keyof Database, Builder<keyof Database>>()

/** Registers the first records of a collection. A builder may read other collections. */
export function seed<K extends keyof Database>(name: K, build: Builder<K>) {
  if (builders.has(name)) throw new Error(`Two seeds fill "${name}"`)
  builders.set(name, build as Builder<keyof Database>)
}

seed('tokens', () => new Map())

/** Each collection is built when it is first read, so builders can run in any order. */
function buildDatabase(): Database {
  const database = {} as Database
  const beingBuilt = new Set<keyof Database>()
  for (const [name, build] of builders) {
    const fill = (value: unknown) => Object.defineProperty(database, name, { value, writable: true, enumerable: true, configurable: true })
    Object.defineProperty(database, name, {
      configurable: true,
      enumerable: true,
      get() {
        if (beingBuilt.has(name)) throw new Error(`The seeds of "${name}" need themselves`)
        beingBuilt.add(name)
        fill(build(database))
        return database[name]
      },
      set: fill,
    })
  }
  return database
}

/** Runs `act` once a minute as long as there are requests, for example to cancel unpaid orders. */
export const everyMinute = (act: (database: Database) => void) => void minuteTasks.push(act)
const minuteTasks: ((database: Database) => void)[] = []
let lastMinute = 0

let database: Database | undefined
let isBuilt = false
/** the running timers of `after`, with their functions */
const timers = new Map<NodeJS.Timeout, () => void>()

/** The server's data. The first call builds all collections at once, because some are made from the first state of others. */
export function db() {
  if (!database) {
    database = buildDatabase()
    for (const name of builders.keys()) void database[name]
    isBuilt = true
  }
  const minute = Math.floor(Date.now() / 60_000)
  if (isBuilt && minute !== lastMinute) {
    lastMinute = minute
    for (const act of minuteTasks) logErrors('Every minute', () => act(database!))
  }
  return database
}

/** Deletes all data. The next call of `db` builds the demo data again. */
export function resetDatabase() {
  for (const timer of timers.keys()) clearTimeout(timer)
  timers.clear()
  lastMinute = 0
  isBuilt = false
  database = undefined
}

/** Runs `act` later, to simulate other people and devices: an operator approves, a pump starts. */
export function after(milliseconds: number, act: (db: Database) => void) {
  const happen = () => {
    timers.delete(timer)
    act(db())
  }
  const timer = setTimeout(() => logErrors('A timer', happen), milliseconds)
  timers.set(timer, happen)
}

/** Runs all functions that `after` has planned, without waiting for their time. */
export function runPendingTimers() {
  for (const [timer, happen] of [...timers]) {
    clearTimeout(timer)
    happen()
  }
}

let lastId = 0n

/** An id for a new record: 19 digits, larger than all earlier ids. */
export function newId(): string {
  const next = BigInt(Date.now()) * 1_000_000n + BigInt(randomInt(1_000_000))
  lastId = next > lastId ? next : lastId + 1n
  return String(lastId)
}

/** Whether a record is demo data, which comes with made-up views and ratings. Only seeds have round ids. */
export const isDemoRecord = (id: string) => id.includes('00000000')

/** A time in the format of the records. */
export function stamp(time: dayjs.ConfigType = undefined): string {
  return dayjs(time).format('YYYY-MM-DD HH:mm:ss')
}

/** A time before now. Seeds use it, so that demo data is always recent. */
export function daysAgo(days: number, hours = 0): string {
  return stamp(dayjs().subtract(days, 'day').subtract(hours, 'hour'))
}
