import { randomInt } from 'node:crypto'
import dayjs from 'dayjs'
import { logErrors } from './logErrors'

// The village lies in China, wherever the server runs
process.env.TZ = 'Asia/Shanghai'

/**
 * The server's data, all in memory: the records of a made-up village. Each seed file adds its collection
 * to this interface and fills it with `seed`.
 */
export interface Village {
  /** login token → id of the user who holds it */
  tokens: Map<string, string>
}

/** Names of the collections that are lists of records with the field `F`. */
export type Lists<F extends string> = { [K in keyof Village]: Village[K] extends Record<F, string>[] ? K : never }[keyof Village]

type Builder<K extends keyof Village> = (village: Village) => Village[K]

const builders = new Map<keyof Village, Builder<keyof Village>>()

/** Registers the first records of a collection. A builder may read other collections. */
export function seed<K extends keyof Village>(name: K, build: Builder<K>) {
  if (builders.has(name)) throw new Error(`Two seeds fill "${name}"`)
  builders.set(name, build as Builder<keyof Village>)
}

seed('tokens', () => new Map())

/** Each collection is built when it is first read, so builders can run in any order. */
function buildVillage(): Village {
  const village = {} as Village
  const beingBuilt = new Set<keyof Village>()
  for (const [name, build] of builders) {
    const fill = (value: unknown) => Object.defineProperty(village, name, { value, writable: true, enumerable: true, configurable: true })
    Object.defineProperty(village, name, {
      configurable: true,
      enumerable: true,
      get() {
        if (beingBuilt.has(name)) throw new Error(`The seeds of "${name}" need themselves`)
        beingBuilt.add(name)
        fill(build(village))
        return village[name]
      },
      set: fill,
    })
  }
  return village
}

/** Runs `act` at the first request of every minute: it closes late orders, for example. */
export const everyMinute = (act: (village: Village) => void) => void minuteTasks.push(act)
const minuteTasks: ((village: Village) => void)[] = []
let lastMinute = 0

let village: Village | undefined
let isBuilt = false
/** with what each timer will do */
const timers = new Map<NodeJS.Timeout, () => void>()

/** The server's data. The first call builds all collections at once, because some are made from the first state of others. */
export function db() {
  if (!village) {
    village = buildVillage()
    for (const name of builders.keys()) void village[name]
    isBuilt = true
  }
  const minute = Math.floor(Date.now() / 60_000)
  if (isBuilt && minute !== lastMinute) {
    lastMinute = minute
    for (const act of minuteTasks) logErrors('Every minute', () => act(village!))
  }
  return village
}

/** Back to the seeds. */
export function resetVillage() {
  for (const timer of timers.keys()) clearTimeout(timer)
  timers.clear()
  lastMinute = 0
  isBuilt = false
  village = undefined
}

/** Plays the outside world, which acts a while later: an operator approves, a pump starts. */
export function after(milliseconds: number, act: (db: Village) => void) {
  const happen = () => {
    timers.delete(timer)
    act(db())
  }
  const timer = setTimeout(() => logErrors('A timer', happen), milliseconds)
  timers.set(timer, happen)
}

/** Runs everything that `after` has planned, without the wait. */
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

/** Whether a record is demo data, which comes with made-up views and reviews. Only seeds have round ids. */
export const isDemoRecord = (id: string) => id.includes('00000000')

/** A time in the format of the records. */
export function stamp(time: dayjs.ConfigType = undefined): string {
  return dayjs(time).format('YYYY-MM-DD HH:mm:ss')
}

/** A time before now. Seeds use it, so that demo data is always recent. */
export function daysAgo(days: number, hours = 0): string {
  return stamp(dayjs().subtract(days, 'day').subtract(hours, 'hour'))
}
