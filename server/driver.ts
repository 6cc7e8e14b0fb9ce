import { setUnread } from './rules/chats'
import { people, type Person } from './seed/users'
import { withstand } from './core/faults'
import { signIn } from './core/session'
import { dropSockets } from './core/sockets'
import { db, hurryVillage, resetVillage, type Village } from './core/village'

/** What a journey may ask of its server. It travels over the process's own channel, never over the network. */
export interface Questions {
  reset: () => void
  /** does at once what the village does after a while, such as a review */
  hurry: () => void
  signIn: (who: Person) => ReturnType<typeof signIn>
  records: (name: keyof Village) => unknown
  setUnread: (who: Person, count: number) => void
  dropSockets: () => void
}

const answers: Questions = {
  reset: resetVillage,
  hurry: hurryVillage,
  signIn: who => signIn(people[who].id),
  records: name => db()[name],
  setUnread: (who, count) => setUnread(people[who].id, count),
  dropSockets,
}

export function serveDriver() {
  process.on('message', ({ id, name, args }: { id: number; name: keyof Questions; args: never[] }) => {
    withstand(name, () => {
      const result = (answers[name] as (...args: never[]) => unknown)(...args)
      process.send?.({ id, result })
    })
  })
  process.on('disconnect', () => process.exit())
}
