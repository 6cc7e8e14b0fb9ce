import { type Call, refuse } from './on'
import { db, type Lists, type Village } from './village'

/*
 * What becomes of a person's things when they close their account. Every collection that holds some says so beside its seed, or beside the rule that it needs.
 */

export type Leaver = Pick<Call, 'user' | 'db'>

const blocks: ((leaver: Leaver) => void)[] = []
const acts: ((leaver: Leaver) => void)[] = []

/** Keeps the account open while somebody waits for the person, or they for somebody. */
export function blocksClosing(isOpen: (leaver: Leaver) => boolean, message = '您还有未完成的订单，完成后才能注销账号') {
  blocks.push(leaver => {
    if (isOpen(leaver)) refuse(message)
  })
}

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

export const checkClosing = (user: Call['user']) => blocks.forEach(check => check({ user, db: db() }))

export function closeAccount(user: Call['user']) {
  acts.forEach(act => act({ user, db: db() }))
  db().users.splice(db().users.indexOf(user), 1)
}
