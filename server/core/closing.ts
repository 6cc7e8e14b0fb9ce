import type { Call } from './on'
import { db, type Lists, type Village } from './village'

/*
 * What becomes of a person's things when they close their account. Every collection that holds some says so beside its seed, or beside the rule that it needs.
 */

export type Leaver = Pick<Call, 'user' | 'db'>

const acts: ((leaver: Leaver) => void)[] = []

/** Does what a collection needs when a person leaves. */
export const onClosing = (act: (leaver: Leaver) => void) => void acts.push(act)

/** The person's records go with them. The field holds whose they are. */
export function removedOnClosing<F extends string = 'createBy'>(name: Lists<F>, field = 'createBy' as F) {
  onClosing(({ user, db }) => {
    const records = db[name] as Record<F, string>[]
    Object.assign(db, { [name]: records.filter(one => one[field] !== user.id) })
  })
}

/** The person's records stay, changed so: taken off the lists, or without a word of whose they were. */
export function changedOnClosing<K extends Lists<F>, F extends string = 'createBy'>(name: K, changes: Partial<Village[K][number]>, field = 'createBy' as F) {
  onClosing(({ user, db }) => {
    for (const one of db[name] as Record<F, string>[]) if (one[field] === user.id) Object.assign(one, changes)
  })
}

export function closeAccount(user: Call['user']) {
  acts.forEach(act => act({ user, db: db() }))
  db().users.splice(db().users.indexOf(user), 1)
}
