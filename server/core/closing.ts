import type { Call } from './on'
import { db, type Lists, type Database } from './database'

/*
 * Clean-up when a user closes the account. Each collection registers what happens to its records, in the file of its seed or rules.
 */

export type ClosingAccount = Pick<Call, 'user' | 'db'>

const cleanups: ((leaver: ClosingAccount) => void)[] = []

export const onClosing = (act: (leaver: ClosingAccount) => void) => void cleanups.push(act)

/** Deletes the user's records of a collection. `field` holds the id of their owner. */
export function deletedWithAccount<F extends string = 'createBy'>(name: Lists<F>, field = 'createBy' as F) {
  onClosing(({ user, db }) => {
    const records = db[name] as Record<F, string>[]
    Object.assign(db, { [name]: records.filter(one => one[field] !== user.id) })
  })
}

/** Keeps the user's records, with these changes: hidden from the lists, for example, or without personal data. */
export function changedOnClosing<K extends Lists<F>, F extends string = 'createBy'>(name: K, changes: Partial<Database[K][number]>, field = 'createBy' as F) {
  onClosing(({ user, db }) => {
    for (const one of db[name] as Record<F, string>[]) if (one[field] === user.id) Object.assign(one, changes)
  })
}

export function closeAccount(user: Call['user']) {
  cleanups.forEach(act => act({ user, db: db() }))
  db().users.splice(db().users.indexOf(user), 1)
}
