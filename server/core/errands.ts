import { onClosing } from './closing'
import type { OpenCall } from './on'
import { asTimePasses, seed, type Village } from './village'

/** What somebody has asked for under a key of their own, and its answer. */
interface Errand {
  /** empty for whoever was not signed in */
  userId: string
  clientId: string
  time: number
  answer: Promise<unknown>
}

declare module './village' {
  interface Village {
    /** by operation and key */
    errands: Map<string, Errand>
  }
}

const day = 86_400_000
/** Answers lie in memory: above this number the oldest go. */
const most = 10_000

seed('errands', () => new Map())

function forget({ errands }: Village, isOver: (errand: Errand) => boolean) {
  for (const [name, errand] of errands) if (isOver(errand)) errands.delete(name)
}
asTimePasses(db => forget(db, one => one.time < Date.now() - day))
onClosing(({ user, db }) => forget(db, one => one.userId === user.id))

/**
 * Does an errand once. Its answer can get lost on the way, and a second tap can come before it: whoever asks again under the
 * same key gets the first answer. What was refused has changed nothing, and is tried anew.
 */
export async function doOnce(operation: string, { user, client, db: { errands }, request }: OpenCall, act: () => unknown) {
  const key = request.headers.get('Idempotency-Key')
  if (!key) return act()
  const name = `${operation} ${key}`
  const known = errands.get(name)
  // An errand may have ended its own login: then the phone tells who asks
  const isTheirs = known && (user ? known.userId === user.id : known.clientId === client.id)
  const answer = isTheirs ? known.answer : (async () => act())()
  if (!isTheirs) errands.set(name, { userId: user?.id ?? '', clientId: client.id, time: Date.now(), answer })
  if (errands.size > most) errands.delete(errands.keys().next().value!)
  try {
    const given = await answer
    // A response can be read only once
    return given instanceof Response ? given.clone() : given
  } catch (error) {
    if (errands.get(name)?.answer === answer) errands.delete(name)
    throw error
  }
}
