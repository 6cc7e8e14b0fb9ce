import { randomId } from '@/domain/chat'
import { me } from '@/store/me'

/*
 * The server does what it is asked, and its answer gets lost: the person taps again. The key of a request tells the server
 * that it is the same errand, which it does once.
 */

/** Whoever asks for the same later than that has seen by then what has become of it, and means it anew. */
const patience = 600_000

/** errands without an answer, by who has asked for what */
const open = new Map<string, { key: string; ends: number }>()

/** The moment of a tap makes no new errand: in milliseconds, or as a clock shows it. Times that somebody has chosen have no seconds. */
const isMoment = (value: unknown) => (typeof value === 'number' ? value > 1e12 && value % 60_000 > 0 : /^\d\d:\d\d:(?!00)\d\d$/.test(String(value)))

/** The key for a request: the same until an answer has come. */
export function takeErrand(method: string, path: string, asked: unknown) {
  const name = `${me.id} ${method} ${path} ${JSON.stringify(asked, (_, value) => (isMoment(value) ? undefined : value))}`
  const now = Date.now()
  for (const [other, { ends }] of open) if (ends < now) open.delete(other)
  const key = open.get(name)?.key ?? randomId()
  open.set(name, { key, ends: now + patience })
  return {
    headers: { 'Idempotency-Key': key },
    /** An answer has come. */
    end: () => void open.delete(name),
  }
}
