import type { Person } from '../seed/users'
import { people } from '../seed/users'
import { signIn } from './session'
import { dropSockets } from './sockets'
import { db, resetVillage, type Village } from './village'

/** What a journey may ask of its server. It travels over the process's own channel, never over the network. */
export interface Questions {
  reset: () => void
  signIn: (who: Person) => ReturnType<typeof signIn>
  records: (name: keyof Village) => unknown
  dropSockets: () => void
}

const answers: Questions = {
  reset: resetVillage,
  signIn: who => signIn(people[who].id),
  records: name => db()[name],
  dropSockets,
}

export function serveDriver() {
  process.on('message', ({ id, name, args }: { id: number; name: keyof Questions; args: never[] }) => {
    const result = (answers[name] as (...args: never[]) => unknown)(...args)
    process.send?.({ id, result })
  })
  process.on('disconnect', () => process.exit())
}
