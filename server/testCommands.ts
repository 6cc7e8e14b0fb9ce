import { setUnread } from './rules/chats'
import { people, type Person } from './seed/users'
import { logErrors } from './core/logErrors'
import { signIn } from './core/session'
import { dropSockets } from './core/sockets'
import { db, runPendingTimers, resetDatabase, type Database } from './core/database'

/** Commands with which browser tests and other tools control the server. They arrive as process messages, never over the network. */
export interface TestCommands {
  reset: () => void
  /** runs everything at once that is planned for later, such as an approval */
  hurry: () => void
  signIn: (who: Person) => ReturnType<typeof signIn>
  records: (name: keyof Database) => unknown
  setUnread: (who: Person, count: number) => void
  dropSockets: () => void
}

const commands: TestCommands = {
  reset: resetDatabase,
  hurry: runPendingTimers,
  signIn: who => signIn(people[who].id),
  records: name => db()[name],
  setUnread: (who, count) => setUnread(people[who].id, count),
  dropSockets,
}

export function serveTestCommands() {
  process.on('message', ({ id, name, args }: { id: number; name: keyof TestCommands; args: never[] }) => {
    logErrors(name, () => {
      const result = (commands[name] as (...args: never[]) => unknown)(...args)
      process.send?.({ id, result })
    })
  })
  process.on('disconnect', () => process.exit())
}
