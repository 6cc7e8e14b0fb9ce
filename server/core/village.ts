import { randomInt } from 'node:crypto'
import dayjs from 'dayjs'
import { withstand } from './faults'

// Its people's clocks, wherever the server runs
process.env.TZ = 'Asia/Shanghai'

/**
 * The records of the made-up village. Every seed file adds its collection to this interface
 * and says with `seed` what is in it when the server starts.
 */
export interface Village {
  /** login token → id of the user who holds it */
  tokens: Map<string, string>
}

/** Collections that are lists of records with such a field. */
export type Lists<F extends string> = { [K in keyof Village]: Village[K] extends Record<F, string>[] ? K : never }[keyof Village]

type Builder<K extends keyof Village> = (village: Village) => Village[K]

const builders = new Map<keyof Village, Builder<keyof Village>>()

/** Says what a collection holds at the start. Collections may read one another, in any order. */
export function seed<K extends keyof Village>(name: K, build: Builder<K>) {
  if (builders.has(name)) throw new Error(`Two seeds fill "${name}"`)
  builders.set(name, build as Builder<keyof Village>)
}

seed('tokens', () => new Map())

/** A fresh village: each collection is built when it is first read. */
function buildVillage(): Village {
  const village = {} as Village
  const underWay = new Set<keyof Village>()
  for (const [name, build] of builders) {
    const fill = (value: unknown) => Object.defineProperty(village, name, { value, writable: true, enumerable: true, configurable: true })
    Object.defineProperty(village, name, {
      configurable: true,
      enumerable: true,
      get() {
        if (underWay.has(name)) throw new Error(`The seeds of "${name}" need themselves`)
        underWay.add(name)
        fill(build(village))
        return village[name]
      },
      set: fill,
    })
  }
  return village
}

/** What time brings about by itself: a work is over, an order closes. It is seen to when somebody asks for something, once a minute. */
export const asTimePasses = (act: (village: Village) => void) => void clocks.push(act)
const clocks: ((village: Village) => void)[] = []
let lastMinute = 0

let village: Village | undefined
/** no time passes before */
let isBuilt = false
/** what the outside world is about to do */
const timers = new Map<NodeJS.Timeout, () => void>()

/** The village as it stands. Before its first day begins every collection is there: some tell of the others as they were then. */
export function db() {
  if (!village) {
    village = buildVillage()
    for (const name of builders.keys()) void village[name]
    isBuilt = true
  }
  const minute = Math.floor(Date.now() / 60_000)
  if (isBuilt && minute !== lastMinute) {
    lastMinute = minute
    for (const act of clocks) withstand('As time passes', () => act(village!))
  }
  return village
}

/** Puts the village back to its first day. */
export function resetVillage() {
  for (const timer of timers.keys()) clearTimeout(timer)
  timers.clear()
  lastMinute = 0
  isBuilt = false
  village = undefined
}

/** Lets the outside world act a while later: an operator approves, a pump starts. */
export function after(milliseconds: number, act: (db: Village) => void) {
  const happen = () => {
    timers.delete(timer)
    act(db())
  }
  const timer = setTimeout(() => withstand('A while later', happen), milliseconds)
  timers.set(timer, happen)
}

/** Lets all that is to come from the outside world come now. */
export function hurryVillage() {
  for (const [timer, happen] of [...timers]) {
    clearTimeout(timer)
    happen()
  }
}

let lastId = 0n

/** A new record's id: 19 digits, later ones larger. */
export function newId(): string {
  const next = BigInt(Date.now()) * 1_000_000n + BigInt(randomInt(1_000_000))
  lastId = next > lastId ? next : lastId + 1n
  return String(lastId)
}

/** Whether a record has a past before the village's first day. Only seeds have round ids: what people publish starts from nothing. */
export const hasPast = (id: string) => id.includes('00000000')

/** A time as the records hold it. */
export function stamp(time: dayjs.ConfigType = undefined): string {
  return dayjs(time).format('YYYY-MM-DD HH:mm:ss')
}

/** The time so many days (and hours) before now; seeds use it so that the village never ages. */
export function daysAgo(days: number, hours = 0): string {
  return stamp(dayjs().subtract(days, 'day').subtract(hours, 'hour'))
}
