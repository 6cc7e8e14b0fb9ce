/*
 * Runs the start-up scripts in child Node.js processes and compares their exit code and whole
 * error text.
 */
import { spawnSync } from 'node:child_process'
import { createServer, type AddressInfo } from 'node:net'
import { expect, it } from 'vitest'

const run = (type: 'commonjs' | 'module', code: string, env = {}) =>
  spawnSync('node', [`--input-type=${type}`, '-e', code], { encoding: 'utf8', env: { ...process.env, ...env } })

// The rows sit on both sides of each limit: 20.18.3 fails and 20.19.0 passes, yet the higher
// 22.11.0 and 23.11.1 fail again.
it.each([
  ['12.22.12', 1], ['18.20.8', 1], ['20.18.3', 1], ['20.19.0', 0], ['22.11.0', 1], ['22.13.0', 0], ['23.11.1', 1], ['24.0.0', 0], ['26.1.0', 0],
])('Node.js %s: exit code %i', (node, code) => {
  // The version is replaced before `require`, because the script checks it while loading.
  const { status, stderr } = run('commonjs', `Object.defineProperty(process, 'versions', { value: { node: '${node}' } }); require('./scripts/checkNode.cjs')`)
  expect(stderr).toBe(code ? `This needs Node.js 20.19, 22.13, 24 or newer, but ${node} is installed.\n` : '')
  expect(status).toBe(code)
})

it.each(['0.0.0.0', '127.0.0.1'])('a port that another program uses at %s is reported', async host => {
  const other = createServer()
  await new Promise<void>(resolve => other.listen(0, host, resolve))
  const { port } = other.address() as AddressInfo
  // `spawnSync` blocks this process, but the operating system keeps the port of `other` occupied
  // until `close`.
  const { status, stderr } = run('module', 'import { choosePort } from \'./scripts/prepare.mjs\'; await choosePort(\'npm start\')', { PORT: String(port) })
  other.close()
  expect(stderr).toBe(`Port ${port} is taken. Stop the program that uses it, or choose another: PORT=${port + 1} npm start\n`)
  expect(status).toBe(1)
})
