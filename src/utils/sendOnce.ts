import { chinaTime } from '@/domain/time'
import { me } from '@/store/me'
import { Failed, Refused } from './outcome'

/** When each of these was first sent, by user and name. Only those without an answer. */
const unanswered = new Map<string, { firstSent: number } & Pick<Failed, 'endRequest'>>()

/** A phone's clock may differ from the server's by this much, in minutes. */
const clockError = 5

/** Whether a record was created after the first attempt: an older one with the same text doesn't count, one without a time does. */
export type IsNew = (record: { createTime?: string }) => boolean

/**
 * Creates a record on the server. If the answer gets lost, the user tries again, and the record may be there already; `idempotencyKey.ts` tells
 * why its key is not enough. So `find` looks for the record first, and returns what stands for the lost answer, or nothing. `name` tells this
 * record from others, for example by its text.
 */
export async function sendOnce<T>(name: string, send: () => Promise<T>, find: (isNew: IsNew) => Promise<T | false | undefined>): Promise<T> {
  const key = `${me.id} ${name}`
  const earlier = unanswered.get(key)
  const isNew: IsNew = ({ createTime }) => chinaTime(createTime).isAfter(chinaTime(earlier?.firstSent).subtract(clockError, 'minute'))
  const found = earlier && await find(isNew)
  if (found) {
    unanswered.delete(key)
    earlier.endRequest?.()
    return found
  }
  const attempt = earlier ?? { firstSent: Date.now() }
  unanswered.set(key, attempt)
  try {
    const answer = await send()
    unanswered.delete(key)
    return answer
  } catch (error) {
    if (error instanceof Refused) unanswered.delete(key)
    if (error instanceof Failed) attempt.endRequest = error.endRequest
    throw error
  }
}
