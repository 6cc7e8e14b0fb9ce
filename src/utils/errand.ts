import { randomId } from '@/domain/chat'
import { me } from '@/store/me'

/*
 * The server does what it is asked, and its answer gets lost: the person taps again. The key of a request tells the server
 * that it is the same errand, which it does once.
 */

interface Errand {
  operation: string
  key: string
  isAnswered: boolean
  /** when the same request means something new, in milliseconds */
  ends: number
}

/** by who has asked for what */
const errands = new Map<string, Errand>()

/** Whoever asks for the same an hour later has seen by then what has become of it. */
const patience = 3_600_000
/** Pages stay that long after a success, and some buttons can be tapped all the while. */
const secondTap = 2000

/** The moment of a tap makes no new errand: in milliseconds, or as a clock shows it. Times that somebody has chosen have no seconds. */
const isMoment = (value: unknown) => (typeof value === 'number' ? value > 1e12 && value % 60_000 > 0 : /^\d\d:\d\d:(?!00)\d\d$/.test(String(value)))

/** The key for a request: the same until an answer has come. */
export function takeErrand(method: string, path: string, asked: unknown) {
  const operation = `${method} ${path}`
  const name = me.id + operation + JSON.stringify(asked, (_, value) => (isMoment(value) ? undefined : value))
  const now = Date.now()
  for (const [other, one] of errands) {
    // Whoever has done something else there since, such as taking it back, means it anew
    const isPast = one.isAnswered && one.operation === operation && other !== name
    if (isPast || one.ends < now) errands.delete(other)
  }
  const errand = errands.get(name) ?? { operation, key: randomId(), isAnswered: false, ends: 0 }
  errands.set(name, Object.assign(errand, { isAnswered: false, ends: now + patience }))
  return {
    headers: { 'Idempotency-Key': errand.key },
    /** An answer has come. */
    end: () => void Object.assign(errand, { isAnswered: true, ends: Date.now() + secondTap }),
  }
}
