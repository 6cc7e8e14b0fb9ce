import { setUnread } from './rules/chats'
import { people, type Person } from './seed/users'
import { logErrors } from './core/logErrors'
import { signIn } from './core/session'
import { dropSockets } from './core/sockets'
import { db, runPendingTimers, resetDatabase, type Database } from './core/database'

/** Commands of the browser tests to their server. They come as process messages, never over the network. */
export interface TestCommands {
  reset: () => void
  /** runs everything at once that is planned for later, such as a review */
  runPendingTimers: () => void
  signIn: (who: Person) => ReturnType<typeof signIn>
  records: (name: keyof Database) => unknown
  setUnread: (who: Person, count: number) => void
  dropSockets: () => void
}

const answers: TestCommands = {
  reset: resetDatabase,
  runPendingTimers: runPendingTimers,
  signIn: who => signIn(people[who].id),
  records: name => db()[name],
  setUnread: (who, count) => setUnread(people[who].id, count),
  dropSockets,
}

export function serveDriver() {
  process.on('message', ({ id, name, args }: { id: number; name: keyof TestCommands; args: never[] }) => {
    logErrors(name, () => {
      const result = (answers[name] as (...args: never[]) => unknown)(...args)
      process.send?.({ id, result })
    })
  })
  process.on('disconnect', () => process.exit())
}
