import { deviceId } from '@/device/platform'
import { randomId } from '@/domain/chat'
import { me } from '@/store/me'

/*
 * If an answer gets lost, the user taps again although the server has already done the work. Two ways prevent that it's done twice:
 * - All attempts have the same idempotency key, by which the server recognises the request and sends the first answer again. Only our own
 *   server knows this key so far.
 * - The platform's server doesn't. So what must not exist twice is looked up before it is sent again: records by `sendOnce`, payments in
 *   `openPayments.ts`.
 */

/**
 * All keys begin with the id of the phone. By this the server recognises a phone without a login, such as the one that has just entered
 * an SMS code for a forgotten password. Cookies don't reach a server on another host.
 */
const phone = deviceId()

/** After this time, in ms, the same request counts as a new one. */
const keyLifetime = 600_000

/** Keys of the requests without an answer, by user and content of the request. `records` is the path without its last part. */
const unanswered = new Map<string, { key: string; records: string; ends: number }>()

/** Fields that hold the time of the tap, which differs between attempts. */
const tapTimes = new Set(['finishTime', 'completeTime', 'evaluationTime', 'evaluationTimeWork', 'evaluationTimePeople', 'orderDate', 'orderTime'])

/** Returns the headers with the key for a request. The key stays the same until `end` is called. */
export function startIdempotentRequest(method: string, path: string, asked: unknown) {
  const name = `${me.id} ${method} ${path} ${JSON.stringify(asked, (field, value) => (tapTimes.has(field) ? undefined : value))}`
  const now = Date.now()
  for (const [other, { ends }] of unanswered) if (ends < now) unanswered.delete(other)
  const key = unanswered.get(name)?.key ?? `${phone}-${randomId()}`
  const records = path.slice(0, path.lastIndexOf('/'))
  unanswered.set(name, { key, records, ends: now + keyLifetime })
  return {
    headers: { 'Idempotency-Key': key },
    /**
     * Call this when it's known what has become of the request. Earlier requests that changed the same records end, too: if an answer to
     * "stop" was lost and the user has started again since, the next "stop" is a new one.
     */
    end() {
      for (const [other, one] of unanswered) if (one.records === records) unanswered.delete(other)
    },
  }
}
