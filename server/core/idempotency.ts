import { onClosing } from './closing'
import type { PublicCall } from './on'
import { everyMinute, seed, type Database } from './database'

/** A request that came with an `Idempotency-Key`, and its answer. */
interface KeyedRequest {
  /** empty for a visitor */
  userId: string
  clientId: string
  time: number
  answer: Promise<unknown>
}

declare module './database' {
  interface Database {
    /** by operation and key */
    keyedRequests: Map<string, KeyedRequest>
  }
}

const day = 86_400_000
/** Above this number the oldest answers are dropped, to save memory. */
const maxAnswers = 10_000

seed('keyedRequests', () => new Map())

function forget({ keyedRequests }: Database, isOver: (request: KeyedRequest) => boolean) {
  for (const [name, request] of keyedRequests) if (isOver(request)) keyedRequests.delete(name)
}
everyMinute(db => forget(db, one => one.time < Date.now() - day))
onClosing(({ user, db }) => forget(db, one => one.userId === user.id))

/**
 * Runs a request once per `Idempotency-Key`: a retry or a double tap gets the first answer.
 * A refused request has changed nothing, so its retry runs again.
 */
export async function doOnce(operation: string, { user, client, db: { keyedRequests }, request }: PublicCall, act: () => unknown) {
  const key = request.headers.get('Idempotency-Key')
  if (!key) return act()
  const name = `${operation} ${key}`
  const known = keyedRequests.get(name)
  // A change of the phone number ends the login, so its retry comes without a user and is recognised by the client id
  const isRepeated = known && (user ? known.userId === user.id : known.clientId === client.id)
  const answer = isRepeated ? known.answer : (async () => act())()
  if (!isRepeated) keyedRequests.set(name, { userId: user?.id ?? '', clientId: client.id, time: Date.now(), answer })
  if (keyedRequests.size > maxAnswers) keyedRequests.delete(keyedRequests.keys().next().value!)
  try {
    const given = await answer
    // A `Response` can be read only once, so each request gets a copy
    return given instanceof Response ? given.clone() : given
  } catch (error) {
    if (keyedRequests.get(name)?.answer === answer) keyedRequests.delete(name)
    throw error
  }
}
