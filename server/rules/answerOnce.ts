import type { Village } from '../core/village'
import type { User } from '../seed/users'

/** What somebody orders twice within seconds comes from a second tap, or from a phone that has lost the answer: it is ordered once. */
export function answerOnce<T>(db: Village, user: User, data: unknown, order: () => T): T {
  const asked = JSON.stringify(data)
  const last = db.lastCheckouts.get(user.id)
  if (last?.asked === asked && last.time > Date.now() - 10_000) return last.answer as T
  const answer = order()
  db.lastCheckouts.set(user.id, { asked, time: Date.now(), answer })
  return answer
}
