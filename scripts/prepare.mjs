import { execFileSync, spawn } from 'node:child_process'
import { createHash } from 'node:crypto'
import { once } from 'node:events'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:net'
import { fileURLToPath } from 'node:url'

const root = fileURLToPath(new URL('..', import.meta.url))
process.chdir(root)
process.env.PATH = `${root}node_modules/.bin${process.platform === 'win32' ? ';' : ':'}${process.env.PATH}`

/**
 * Installs the packages if `package-lock.json` has changed, or what npm has installed: with an old Node.js, `npm install` removes packages
 * that the build needs.
 */
export function installPackages() {
  const mark = 'node_modules/.installed'
  const state = () => {
    const lists = ['package-lock.json', 'node_modules/.package-lock.json'].filter(file => existsSync(file))
    return createHash('sha256').update(lists.map(file => readFileSync(file, 'utf8')).join()).digest('hex')
  }
  if (existsSync(mark) && readFileSync(mark, 'utf8') === state()) return
  console.log('Installing the packages …')
  execFileSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], { stdio: 'inherit', shell: process.platform === 'win32' })
  writeFileSync(mark, state())
}

/** Sets the port, and ends with a message if another program uses it. */
export async function choosePort(command) {
  process.env.PORT ??= '9999'
  const port = Number(process.env.PORT)
  const server = createServer().listen(port)
  try {
    await once(server, 'listening')
  } catch (error) {
    if (error.code !== 'EADDRINUSE') throw error
    console.error(`Port ${port} is taken. Stop the program that uses it, or choose another: PORT=${port + 1} ${command}`)
    process.exit(1)
  }
  server.close()
}

/** Runs a command and returns its exit code. With `quiet` its output is only shown if it fails. */
export function run(command, args, { quiet = false, env = {} } = {}) {
  return new Promise(resolve => {
    const child = spawn(command, args, {
      stdio: quiet ? ['ignore', 'pipe', 'pipe'] : 'inherit',
      env: { ...process.env, ...env },
      shell: process.platform === 'win32',
    })
    let output = ''
    child.stdout?.on('data', data => (output += data))
    child.stderr?.on('data', data => (output += data))
    // There is no such command
    child.on('error', () => resolve(1))
    child.on('close', code => {
      if (quiet && code) console.log(output)
      resolve(code ?? 1)
    })
  })
}

/** Starts a program that runs until the user stops it. */
export function stay(command, args) {
  const child = spawn(command, args, { stdio: 'inherit', shell: process.platform === 'win32' })
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => child.kill(signal))
  // npm ends without passing the signal on to this process
  const npm = process.ppid
  setInterval(() => process.ppid !== npm && child.kill(), 500)
  child.on('close', code => process.exit(code ?? 0))
}
