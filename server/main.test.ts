/*
 * Starts the server as a child process, closes the reading ends of its output, and then checks
 * that requests are still answered while errors are being provoked.
 */
import { fork } from 'node:child_process'
import { once } from 'node:events'
import { expect, it } from 'vitest'

it('the server still answers after errors that nobody can read, because its output is closed', async () => {
  const server = fork('server/main.ts', { execArgv: ['--import', 'tsx'], env: { ...process.env, PORT: '0' }, stdio: ['ignore', 'pipe', 'pipe', 'ipc'] })
  try {
    // With `PORT` 0 the system picks a free port, which the server reports in this message.
    const [{ port }] = await once(server, 'message')
    server.stdout!.destroy()
    server.stderr!.destroy()
    for (let error = 0; error < 3; error++) {
      server.send({ name: 'unknown' })
      const reply = await fetch(`http://localhost:${port}/sys/nowhere`, { signal: AbortSignal.timeout(5000) })
      expect(await reply.json()).toMatchObject({ code: 404 })
    }
  } finally {
    server.kill('SIGKILL')
  }
}, 60_000)
